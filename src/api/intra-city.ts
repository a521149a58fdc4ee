import { changeByGet, get, post, readByPost } from './endpoint'

export const intraCityApi = {
  dadaInfo: get('/shop-express/dada-info'),
  updateDada: changeByGet('/shop-express/update-dada'),
  createStore: post('/intra-city/create-store'),
  updateStore: post('/intra-city/update-store'),
  getStore: readByPost('/intra-city/store'),
  rechargeStore: post('/intra-city/store-charge'),
  getStoreBalance: readByPost('/intra-city/store-balance'),
  getStoreFee: readByPost('/intra-city/store-fee'),
  createExpressOrder: post('/intra-city/create-order'),
  cancelExpressOrder: post('/intra-city/cancel-order'),
  getExpressOrder: readByPost('/intra-city/get-order'),
  mockNotify: post<{ orderStatus: number; wxOrderId: string }, void>('/intra-city/mock-notify'),
}
