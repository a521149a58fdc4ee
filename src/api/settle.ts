/*
 * Settles a customer's orders with a payment, and lists, reads and cancels settlements.
 * `confirmSettle` answers with the numeric `id` under which `getSettleDetail` and `cancelSettle`
 * find the settlement again.
 */
import type { Code } from '../records/codes'
import type { Settlement, SettlementDetail } from '../records/settlement'
import { get, type Paged, post } from './endpoint'

export interface Settled {
  /** A JSON text: [{"id":1024}]. */
  id: string
  payWay: Code
  customId: Code
  /** What the customer has paid: refused when the orders owe another sum by now. */
  modifyPrice?: string
  searchTime?: string
  startTime?: string
  endTime?: string
  requestId?: string
}

/**
 * `getList` requires a `customId`, so settlements are listed for one customer at a time, with
 * `totalAmount` beside the page.
 */
export const settleApi = {
  confirmSettle: post<Settled, { id: number; settleSn: string; payWay: number }>('/settle/confirm-settle'),
  getList: get<{ page?: Code; pageSize?: Code; customId: Code }, Paged<Settlement> & { totalAmount: number }>(
    '/settle/get-list',
    { shows: ['orders'] },
  ),
  getSettleDetail: get<{ id: Code }, SettlementDetail>('/settle/get-detail', { shows: ['orders'] }),
  cancelSettle: post<{ id: Code }, void>('/settle/cancel-settle'),
  confirmClearSettle: post('/settle/confirm-clear'),
  refundSettleMoney: post('/settle/refund-money'),
}
