import { changeByGet, get, post } from './endpoint'

export const cgRefundApi = {
  cancelRefund: changeByGet('/cg-refund/cancel-refund'),
  createRefund: post('/cg-refund/create-refund'),
  refundDetail: get('/refund/detail'),
  cgRefundList: get('/cg-refund/list'),
}
