/*
 * Reads wastage records: a paged list of rows, and by `orderSn` one record with its lines in
 * `itemInfo`.
 */
import type { Code } from '../records/codes'
import type { StockWorkDetail, StockWorkLine, StockWorkRow } from '../records/stockWork'
import { get, type Paged } from './endpoint'

export const wastageApi = {
  wastageList: get<{ page?: Code }, Paged<StockWorkRow>>('/wastage/list'),
  wastageDetail: get<{ orderSn: string }, StockWorkDetail & { itemInfo: StockWorkLine[] }>('/wastage/detail'),
}
