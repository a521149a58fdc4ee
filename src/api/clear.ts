import type { Code } from '../records/codes'
import type { ClearBill } from '../records/supplierAccount'
import { changeByGet, get } from './endpoint'

export const clearApi = {
  getAliPayClearCode: get('/clear/get-ali-pay-clear-code'),
  getDetail: get('/clear/get-full-info'),
  getWxShippingInfo: get('/clear/wx-shipping-info'),
  getClearList: get('/clear/list'),
  detail: get<{ id: Code }, ClearBill>('/clear/detail'),
  cancel: changeByGet('/clear/cancel'),
  confirmClear: changeByGet('/order-clear/confirm-clear'),
  /** The bill was paid to the supplier outside of the app; `shownPrice` is what the payer has read. */
  hasWxPay: changeByGet<{ id: Code; shownPrice: number }, void>('/clear/has-wx-pay'),
}
