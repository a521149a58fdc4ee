import type { Code } from '../records/codes'
import type { StockChange } from '../records/stock'
import { changeByGet, get, type Paged, post } from './endpoint'

interface LogQuery {
  id: Code
  page?: Code
  searchTime?: string
  startTime?: string
  endTime?: string
}

export const stockOutApi = {
  getStockDetailApi: get<LogQuery, Paged<StockChange>>('/stock/detail'),
  confirmOrderApi: changeByGet<string | number>('/stock-in/confirm-order', { params: (orderSn) => ({ orderSn }) }),
  getStockInDetailApi: get<string | number>('/stock-in/detail', { params: (orderSn) => ({ orderSn }) }),
  getStockInListApi: get<string | number>('/stock-in/list', { params: (status) => ({ status }) }),
  getStockOutDetailApi: get<string | number>('/stock-out/detail', { params: (orderSn) => ({ orderSn }) }),
  createStockOutOrderApi: post('/stock-out/create-order'),
  getStockOutListApi: get<string | number>('/stock-out/list', { params: (status) => ({ status }) }),
  cancelStockOutOrderApi: changeByGet<string | number>('/stock-out/cancel-order', {
    params: (orderSn) => ({ orderSn }),
  }),
  confirmStockOutOrderApi: changeByGet<string | number>('/stock-out/confirm-order', {
    params: (orderSn) => ({ orderSn }),
  }),
}
