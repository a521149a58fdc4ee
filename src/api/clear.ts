import { changeByGet, get } from './endpoint'

export const clearApi = {
  getAliPayClearCode: get('/clear/get-ali-pay-clear-code'),
  getDetail: get('/clear/get-full-info'),
  getWxShippingInfo: get('/clear/wx-shipping-info'),
  getClearList: get('/clear/list'),
  detail: get('/clear/detail'),
  cancel: changeByGet('/clear/cancel'),
  confirmClear: changeByGet('/order-clear/confirm-clear'),
  hasWxPay: get('/clear/has-wx-pay'),
}
