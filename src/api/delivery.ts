import type { DeliveryPlatform } from '../records/deliveryMethod'
import type { Code } from '../records/codes'
import type { CancelReason } from '../records/order'
import type { Quote, RunnerPlace } from '../records/quote'
import type { PlatformStore } from '../records/shipping'
import { changeByGet, get, post, readByPost } from './endpoint'

/** The runner order of one of the shop's orders. */
type RunnerOrder = { hdOrderId: Code; platform: string }

interface RideOrder {
  orderId: Code
  platform: string
  price: number
  allParams: Quote
  weight: Code
  pickupTime: { label: string; value: string }
  remark: string
  requestId?: string
}

export const deliveryApi = {
  getPlatformList: get<void, { platformList: DeliveryPlatform[] }>('/delivery/list', { params: () => ({}) }),
  cancelAuth: changeByGet<{ platform: string }, void>('/delivery/cancel-auth'),
  getAuthUrl: get<string | number, { url: string }>('/delivery/get-auth-url', {
    url: (platformId) => `/delivery/get-auth-url?platformId=${platformId}`,
    params: () => ({}),
  }),
  /** For a purchase on its way from a wholesaler, who weighs the cart itself. */
  allDeliveryQuotes: readByPost<
    { ghsId: Code; totalPrice: number; weight: 1; selectList: readonly object[]; remark: string },
    { deliveryList?: Quote[] }
  >('/delivery/all-delivery-quotes'),
  hdAllDeliveryQuotes: readByPost<
    { orderId: Code; weight?: Code; pickupTime?: string; remark?: string },
    { deliveryList?: Quote[] }
  >('/delivery/hd-all-delivery-quotes'),
  quickOrderAllDeliveryQuotes: readByPost<Record<string, Code>, { deliveryList?: Quote[] } | undefined>(
    '/delivery/quick-order-delivery-quotes',
  ),
  address: readByPost<{ orderId: Code }, { sender: RunnerPlace; receiver: RunnerPlace }>('/delivery/address'),
  /** `platform` is the name of the quote's row, `price` its price in fen. */
  createDeliveryOrder: post<RideOrder, void>('/delivery/create-order'),
  cancelDeliveryOrder: post<RunnerOrder & { order_cancel_code?: number; order_cancel_reason: string }, void>(
    '/delivery/cancel-order',
  ),
  getCancelReason: readByPost<RunnerOrder, { reasonList: CancelReason[] } | undefined>('/delivery/cancel-reason'),
}

/** The shop's accounts with the delivery platforms. */
export const deliveryShopApi = {
  /** In fen. */
  refreshBalance: get<{ platform: string }, { balance: number }>('/delivery-shop/balance'),
  storeList: get<{ platform: string }, PlatformStore[]>('/delivery-shop/store-list'),
  bindStore: post<{ platform: string; shopId: Code }, void>('/delivery-shop/bind-store'),
  unBindStore: post<{ platform: string; shopId: Code }, void>('/delivery-shop/unbind-store'),
  /** The local backend's stand-in for a platform's own page. */
  authorizeTest: post<{ id: string }, void>('/test-delivery/authorize'),
}
