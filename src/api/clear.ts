import type { Code } from '../records/codes'
import type { ClearBill, ClearDetail, ClearRow } from '../records/supplierAccount'
import { changeByGet, get, type Paged } from './endpoint'

export const clearApi = {
  getAliPayClearCode: get('/clear/get-ali-pay-clear-code'),
  /** With its `salt` a bill opens to guests. */
  getDetail: get<{ id: Code; salt?: string }, ClearDetail>('/clear/get-full-info', { shows: ['purchases'] }),
  /** How the messaging platform sees the goods that a bill has paid: from 3 on they have been received. */
  getWxShippingInfo: get<{ id: Code; orderSn: string }, { order: { order_state: number } }>('/clear/wx-shipping-info'),
  getClearList: get<{ ghsId?: Code; page?: number; pageSize?: number }, Paged<ClearRow>>('/clear/list', {
    sizedBy: 'pageSize',
    shows: ['purchases'],
  }),
  detail: get<{ id: Code }, ClearBill>('/clear/detail', { shows: ['purchases'] }),
  cancel: changeByGet<{ id: Code }, void>('/clear/cancel'),
  confirmClear: changeByGet('/order-clear/confirm-clear'),
  /** The bill was paid to the supplier outside of the app; `shownPrice` is what the payer has read. */
  hasWxPay: changeByGet<{ id: Code; shownPrice: number }, void>('/clear/has-wx-pay'),
}
