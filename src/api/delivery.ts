import { get, post } from './endpoint'

export const deliveryApi = {
  getPlatformList: get<void>('/delivery/list', { params: () => ({}) }),
  cancelAuth: get('/delivery/cancel-auth'),
  getAuthUrl: get<string | number>('/delivery/get-auth-url', {
    url: (platformId) => `/delivery/get-auth-url?platformId=${platformId}`,
    params: () => ({}),
  }),
  allDeliveryQuotes: post('/delivery/all-delivery-quotes'),
  hdAllDeliveryQuotes: post('/delivery/hd-all-delivery-quotes'),
  quickOrderAllDeliveryQuotes: post('/delivery/quick-order-delivery-quotes'),
  address: post('/delivery/address'),
  createDeliveryOrder: post('/delivery/create-order'),
  cancelDeliveryOrder: post('/delivery/cancel-order'),
  getCancelReason: post('/delivery/cancel-reason'),
}
