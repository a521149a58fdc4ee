import type { Code } from '../records/codes'
import { post, readByPost } from './endpoint'

interface RechargeForm {
  actPrice: string
  /** 0 by the messaging platform, 1 by Alipay. */
  payWay: Code
  /** 1 asks for the address of a cashier. */
  cashier: 1
  ghsId: Code
  salt: string
}

/** What the shop pays in at its suppliers. */
export const customRechargeApi = {
  rechargeFn: post<RechargeForm, { url?: string; orderSn?: string }>('/custom-recharge/recharge'),
  rechargePayStatus: readByPost<{ orderSn: string }, { payStatus: number }>('/custom-recharge/pay-status'),
}
