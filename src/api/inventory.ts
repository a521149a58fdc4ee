import { get, post } from './endpoint'

export const inventoryApi = {
  getCheckOrderListApi: get<string | number>('/check-order/list', { params: (status) => ({ status }) }),
  checkOrderApi: post('/check-order/create-order'),
  updateCheckOrderApi: post('/check-order/update-order'),
  updateCheckOrderToDraftApi: post('/check-order/update-draft'),
  savaCheckOrderDraftApi: post('/check-order/create-draft'),
  getCheckOrderDetailApi: get<string | number>('/check-order/detail', { params: (orderSn) => ({ orderSn }) }),
  savaCheckOrderApi: post('/check-order/create-order'),
}
