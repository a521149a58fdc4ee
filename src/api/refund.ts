/*
 * Endpoints for after-sales: they list refunds, pass or reject them, create free ones and return
 * money. Passing a refund and returning a balance take a `PaidBack`, which can carry a
 * `requestId`; a rejection moves no money and takes a reason instead.
 */
import type { Code } from '../records/codes'
import type { Refund, RefundDetail, RefundReply } from '../records/refund'
import { changeByGet, get, type Paged, post } from './endpoint'

/** The after-sales of one order, or those that pass the filters; -1 lets any `status` and `sameDay` through. */
interface RefundListQuery {
  page?: number
  orderSn?: string
  /**
   * -1 stands for all here, whereas `PurchaseListQuery` uses 0, so a value can't be carried over
   * from one to the other.
   */
  status?: number
  sameDay?: number
  customId?: Code
  useDefaultLast30?: number
  refundSearchTime?: string
  startTime?: string
  endTime?: string
}

/**
 * Stands apart from any order: it has no `orderSn`, just the customer, the price and the lines.
 */
interface FreeRefund {
  customId: Code
  price: Code
  remark: string
  payWay: Code
  returnWay: Code
  refundType: Code
  /** A JSON text of lines. */
  product: string
  requestId?: string
}

type RefundId = { id: Code }
/** Money that goes back, and must not go twice. */
type PaidBack = RefundId & { requestId?: string }

/**
 * `passRefund` and `createFreeRefund` answer with the same `RefundReply`, so one handler can serve
 * both. `markHasReturn` and `returnBalance` give back a few fields to merge into a refund that is
 * already loaded.
 */
export const refundApi = {
  refundAmount: get('/refund/refund-amount'),
  allRefund: changeByGet('/refund/all-refund'),
  refundDetail: get<RefundId, RefundDetail>('/refund/detail', { shows: ['orders'] }),
  refundList: get<RefundListQuery, Paged<Refund> & { totalRefundPrice: number }>('/refund/list', { shows: ['orders'] }),
  passRefund: post<PaidBack, RefundReply>('/refund/pass'),
  rejectRefund: post<RefundId & { rejectReason: string }, void>('/refund/reject'),
  createFreeRefund: post<FreeRefund, RefundReply>('/refund/create-free-refund'),
  markHasReturn: post<RefundId, Pick<Refund, 'hasReturn' | 'returnBalance'>>('/refund/mark-has-return'),
  returnBalance: post<PaidBack, Pick<RefundReply, 'hasReturn' | 'returnBalance' | 'customBalance'>>(
    '/refund/return-balance',
  ),
  checkNextDayEligible: get<{ orderId: Code }, { ok: boolean; orderCleared: number }>(
    '/refund/check-next-day-eligible',
  ),
}
