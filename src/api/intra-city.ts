/*
 * Calls for delivery within a city: the shop's store, its balance, and the fee and the order of a
 * ride.
 */
import type { Code } from '../records/codes'
import { changeByGet, get, post, readByPost } from './endpoint'

/**
 * Shared by `getStoreFee` and `createExpressOrder`, so that the ride that was priced can be
 * ordered with the same fields; pricing adds `price`, ordering adds `note`.
 */
interface IntraCityRide {
  orderId: Code
  weight: number
  packageNum: Code
  user_name: string
  user_phone: string
  user_address: string
  user_lng: Code
  user_lat: Code
}

/**
 * `est_fee` may be absent from the reply of `getStoreFee`; treat that as no quote, not as 0.
 */
export const intraCityApi = {
  dadaInfo: get('/shop-express/dada-info'),
  updateDada: changeByGet('/shop-express/update-dada'),
  createStore: post('/intra-city/create-store'),
  updateStore: post('/intra-city/update-store'),
  getStore: readByPost('/intra-city/store'),
  rechargeStore: post('/intra-city/store-charge'),
  getStoreBalance: readByPost('/intra-city/store-balance'),
  getStoreFee: readByPost<IntraCityRide & { price: number }, { est_fee?: Code }>('/intra-city/store-fee'),
  createExpressOrder: post<IntraCityRide & { note: string; requestId?: string }, void>('/intra-city/create-order'),
  cancelExpressOrder: post('/intra-city/cancel-order'),
  /** The record comes as `msg`. */
  getExpressOrder: readByPost<{ orderId: Code }, unknown>('/intra-city/get-order'),
  mockNotify: post<{ orderStatus: number; wxOrderId: string }, void>('/intra-city/mock-notify'),
}
