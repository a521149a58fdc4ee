import type { DeliveryPlatform } from '../records/deliveryMethod'
import type { Code } from '../records/codes'
import type { CancelReason } from '../records/order'
import type { Quote, RunnerPlace } from '../records/quote'
import { changeByGet, get, post, readByPost } from './endpoint'

/** The runner order of one of the shop's orders. */
type RunnerOrder = { hdOrderId: Code; platform: string }

export const deliveryApi = {
  getPlatformList: get<void, { platformList: DeliveryPlatform[] }>('/delivery/list', { params: () => ({}) }),
  cancelAuth: changeByGet('/delivery/cancel-auth'),
  getAuthUrl: get<string | number>('/delivery/get-auth-url', {
    url: (platformId) => `/delivery/get-auth-url?platformId=${platformId}`,
    params: () => ({}),
  }),
  allDeliveryQuotes: readByPost<{ orderId: Code; weight?: Code }, { deliveryList: Quote[] }>(
    '/delivery/all-delivery-quotes',
  ),
  hdAllDeliveryQuotes: readByPost<{ orderId: Code; weight?: Code }, { deliveryList: Quote[] }>(
    '/delivery/hd-all-delivery-quotes',
  ),
  quickOrderAllDeliveryQuotes: readByPost<Record<string, Code>, { deliveryList?: Quote[] } | undefined>(
    '/delivery/quick-order-delivery-quotes',
  ),
  address: readByPost<{ orderId: Code }, { sender: RunnerPlace; receiver: RunnerPlace }>('/delivery/address'),
  createDeliveryOrder: post<{ orderId: Code; platform: string; weight?: Code }, void>('/delivery/create-order'),
  cancelDeliveryOrder: post<RunnerOrder & { order_cancel_code?: number; order_cancel_reason: string }, void>(
    '/delivery/cancel-order',
  ),
  getCancelReason: readByPost<RunnerOrder, { reasonList: CancelReason[] } | undefined>('/delivery/cancel-reason'),
}
