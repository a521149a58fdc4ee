/*
 * Endpoints for stock work. Posting a `StockWork` answers with an `orderSn`, the key that the
 * full-info and print calls take, so a new record can be opened or printed straight from the
 * reply.
 */
import type { Code } from '../records/codes'
import type { StockWork } from '../records/material'
import type { StockWorkDetail, StockWorkLine, StockWorkRow } from '../records/stockWork'
import { get, type Paged, post } from './endpoint'

export const partApi = {
  partItem: post<StockWork, { orderSn: string }>('/part/part-item'),
  partList: get<{ page?: Code }, Paged<StockWorkRow>>('/part/list'),
  getPartFullInfo: get<{ orderSn: string }, { info: StockWorkDetail; itemList: StockWorkLine[] }>(
    '/part/get-full-info',
  ),
  /** `hasNoPrint` is 1 while the shop has no printer. */
  printPartOrder: get<{ orderSn: string }, { hasNoPrint: number }>('/part/print-order'),
}
