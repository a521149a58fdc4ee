import type { Code } from '../records/codes'
import type { DeliveryMethod } from '../records/deliveryMethod'
import { get, post } from './endpoint'

export const psMethodApi = {
  /** Empty for a way of delivery that the shop has not set up. */
  getPsMethodConfig: get<{ style: Code }, Partial<DeliveryMethod>>('/ps-method/get-config'),
  getPsMethodSorts: get<void, DeliveryMethod[]>('/ps-method/get-sorts', { params: () => ({}) }),
  savePsMethodConfig: post<DeliveryMethod, void>('/ps-method/save-config'),
}
