import type { Code } from '../records/codes'
import { get, post } from './endpoint'

export const settleApi = {
  /** `id` is a JSON text: [{"id":1024}]. */
  confirmSettle: post<{ id: string; payWay: Code; customId: Code }, { id: number; settleSn: string; payWay: number }>(
    '/settle/confirm-settle',
  ),
  getList: get('/settle/get-list'),
  getSettleDetail: get('/settle/get-detail'),
  cancelSettle: post('/settle/cancel-settle'),
  confirmClearSettle: post('/settle/confirm-clear'),
  refundSettleMoney: post('/settle/refund-money'),
}
