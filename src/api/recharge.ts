/*
 * Moves money on two sides: the balances that customers have with the florist, and the shop's own
 * dealings with a supplier, where the calls carry a `ghsId`. For the latter, `getGhsHb` gives the
 * tiers to choose from before `rechargeBalance` pays one.
 */
import type { Code } from '../records/codes'
import type { RechargeQuery, RechargeRow } from '../records/customerMoney'
import type { RechargeStat, ReportQuery } from '../records/report'
import type { SupplierTier } from '../records/shopMoney'
import type { TestPayment } from './cashier'
import { changeByGet, get, type Paged, post } from './endpoint'

/** Money that moves between a customer's balance and the florist, by hand. */
export interface BalanceMove {
  customId: Code
  /**
   * Text rather than a number, so the decimals go out as the caller wrote them.
   */
  amount: string
  remark: string
  /**
   * Meant to stay the same when an attempt is repeated, as in `CashMove`.
   */
  requestId?: string
}

/**
 * `toManRecharge` and `deductBalance` share `BalanceMove`, which has no field for the direction:
 * the endpoint that is called decides it. A recharge also needs a `payWay`.
 */
export const rechargeApi = {
  getRechargeCode: get<void, { imgUrl: string; posterUrl: string }>('/recharge/get-recharge-code'),
  toManRecharge: post<BalanceMove & { payWay: Code }, void>('/recharge/man-recharge'),
  /** Pays one of a supplier's tiers in there. */
  rechargeBalance: changeByGet<{ id: Code; ghsId: Code }, { testPayment?: TestPayment }>('/recharge/balance'),
  deductBalance: post<BalanceMove, void>('/deduct/deduct-amount'),
  rechargeList: get<RechargeQuery, Paged<RechargeRow>>('/recharge/list', { shows: ['money'] }),
  rechargeStat: get<ReportQuery, RechargeStat>('/recharge/stat'),
  refundRecharge: post<{ id: Code; requestId?: string }, void>('/recharge/refund'),
  rechargeRenew: get<void, { renew: string; recharge: string; userNum: string }>('/recharge/renew'),
  rechargeRenewPay: changeByGet<{ ghsId: Code }, Record<string, unknown>>('/recharge/renew-pay'),
  rechargeRenewSuccess: changeByGet('/recharge/renew-success'),
  getGhsHb: get<{ ghsId: Code }, { list: SupplierTier[] }>('/recharge-hb/get-ghs-hb'),
  getMallRechargeShortLink: get('/recharge/get-mall-recharge-short-link'),
}
