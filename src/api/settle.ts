import { get, post } from './endpoint'

export const settleApi = {
  confirmSettle: post('/settle/confirm-settle'),
  getList: get('/settle/get-list'),
  getSettleDetail: get('/settle/get-detail'),
  cancelSettle: post('/settle/cancel-settle'),
  confirmClearSettle: post('/settle/confirm-clear'),
  refundSettleMoney: post('/settle/refund-money'),
}
