/*
 * Calls for stock counts, kept as drafts or entered as orders. The two reads take a bare value
 * that `params` wraps into the query, so a status of 1 becomes { status: 1 }.
 */
import type { Code } from '../records/codes'
import type { CountDetail, CountForm, CountRow } from '../records/stock'
import { get, type Paged, post } from './endpoint'

/**
 * `updateCheckOrderToDraftApi` needs the `orderSn` with which `savaCheckOrderDraftApi` answers.
 */
export const inventoryApi = {
  getCheckOrderListApi: get<Code, Paged<CountRow>>('/check-order/list', { params: (status) => ({ status }) }),
  checkOrderApi: post<CountForm, { orderSn: string }>('/check-order/create-order'),
  updateCheckOrderApi: post('/check-order/update-order'),
  updateCheckOrderToDraftApi: post<CountForm & { orderSn: string }, { orderSn: string }>('/check-order/update-draft'),
  savaCheckOrderDraftApi: post<CountForm, { orderSn: string }>('/check-order/create-draft'),
  getCheckOrderDetailApi: get<Code, CountDetail>('/check-order/detail', { params: (orderSn) => ({ orderSn }) }),
  savaCheckOrderApi: post('/check-order/create-order'),
}
