import { changeByGet, get, post } from './endpoint'

export const stockOutApi = {
  getStockDetailApi: get('/stock/detail'),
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
