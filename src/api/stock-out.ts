/*
 * Covers stock logs and the transfers between stock-out and stock-in. Reads go through `get`,
 * confirming and cancelling through `changeByGet`, creating through `post`. Creating answers with
 * an `orderSn`, the key by which the detail, confirm and cancel calls find a transfer.
 */
import type { Code } from '../records/codes'
import type { GoodsStockChange, StockChange } from '../records/stock'
import type { TransferDetail, TransferForm, TransferRow } from '../records/transfer'
import { changeByGet, get, type Paged, post } from './endpoint'

interface LogQuery {
  id: Code
  page?: Code
  searchTime?: string
  startTime?: string
  endTime?: string
}

/**
 * Lets callers pass a bare number: 'A1' becomes `{ orderSn: 'A1' }`. `as const` keeps the literal
 * type 'transfers', which would otherwise widen to string.
 */
const byNumber = { params: (orderSn: Code) => ({ orderSn }), shows: ['transfers' as const] }
/**
 * The same for both lists, whose bare argument is a status.
 */
const byStatus = { params: (status: Code) => ({ status }), shows: ['transfers' as const] }

export const stockOutApi = {
  /** The log of a goods, as the other one is of a flower. */
  goodsStockChange: get<LogQuery, Paged<GoodsStockChange>>('/stock/goods-stock-change', { shows: ['stock'] }),
  getStockDetailApi: get<LogQuery, Paged<StockChange>>('/stock/detail', { shows: ['stock'] }),
  confirmOrderApi: changeByGet<Code, void>('/stock-in/confirm-order', byNumber),
  getStockInDetailApi: get<Code, TransferDetail>('/stock-in/detail', byNumber),
  getStockInListApi: get<Code, Paged<TransferRow>>('/stock-in/list', byStatus),
  getStockOutDetailApi: get<Code, TransferDetail>('/stock-out/detail', byNumber),
  createStockOutOrderApi: post<TransferForm, { orderSn: string }>('/stock-out/create-order'),
  getStockOutListApi: get<Code, Paged<TransferRow>>('/stock-out/list', byStatus),
  cancelStockOutOrderApi: changeByGet<Code, void>('/stock-out/cancel-order', byNumber),
  confirmStockOutOrderApi: changeByGet<Code, void>('/stock-out/confirm-order', byNumber),
}
