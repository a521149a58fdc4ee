import type { Code } from '../records/codes'
import type { Refund } from '../records/refund'
import { changeByGet, get, type Paged, post } from './endpoint'

/** The after-sales of one order, or those that pass the filters; -1 lets any `status` and `sameDay` through. */
interface RefundListQuery {
  page?: number
  orderSn?: string
  status?: number
  sameDay?: number
  customId?: Code
  useDefaultLast30?: number
  refundSearchTime?: string
  startTime?: string
  endTime?: string
}

export const refundApi = {
  refundAmount: get('/refund/refund-amount'),
  allRefund: changeByGet('/refund/all-refund'),
  refundDetail: get('/refund/detail'),
  refundList: get<RefundListQuery, Paged<Refund> & { totalRefundPrice: number }>('/refund/list'),
  passRefund: post('/refund/pass'),
  rejectRefund: post('/refund/reject'),
  createFreeRefund: post('/refund/create-free-refund'),
  markHasReturn: post('/refund/mark-has-return'),
  returnBalance: post('/refund/return-balance'),
  checkNextDayEligible: get('/refund/check-next-day-eligible'),
}
