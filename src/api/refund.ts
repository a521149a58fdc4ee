import { get, post } from './endpoint'

export const refundApi = {
  refundAmount: get('/refund/refund-amount'),
  allRefund: get('/refund/all-refund'),
  refundDetail: get('/refund/detail'),
  refundList: get('/refund/list'),
  passRefund: post('/refund/pass'),
  rejectRefund: post('/refund/reject'),
  createFreeRefund: post('/refund/create-free-refund'),
  markHasReturn: post('/refund/mark-has-return'),
  returnBalance: post('/refund/return-balance'),
  checkNextDayEligible: get('/refund/check-next-day-eligible'),
}
