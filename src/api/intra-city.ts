import { get, post } from './endpoint'

export const intraCityApi = {
  dadaInfo: get('/shop-express/dada-info'),
  updateDada: get('/shop-express/update-dada'),
  createStore: post('/intra-city/create-store'),
  updateStore: post('/intra-city/update-store'),
  getStore: post('/intra-city/store'),
  rechargeStore: post('/intra-city/store-charge'),
  getStoreBalance: post('/intra-city/store-balance'),
  getStoreFee: post('/intra-city/store-fee'),
  createExpressOrder: post('/intra-city/create-order'),
  cancelExpressOrder: post('/intra-city/cancel-order'),
  getExpressOrder: post('/intra-city/get-order'),
  mockNotify: post<{ orderStatus: number; wxOrderId: string }, void>('/intra-city/mock-notify'),
}
