/*
 * Reads, adds, changes and deletes addresses; the delete goes out by GET but still counts as a
 * change.
 */
import type { ShopAddress } from '../records/address'
import type { Code } from '../records/codes'
import { changeByGet, get, type Paged, post } from './endpoint'

/**
 * A new address has no id yet, so only `updateAddress` adds one to this shape.
 */
type AddressForm = Omit<ShopAddress, 'id'>

export const addressApi = {
  getDetail: get<{ id: Code }, { info: ShopAddress }>('/address/detail'),
  delAddress: changeByGet<{ id: Code }, void>('/address/del'),
  getAddressList: get<{ page?: Code }, Paged<ShopAddress>>('/address/list'),
  addAddress: post<AddressForm & { requestId?: string }, void>('/address/add'),
  updateAddress: post<AddressForm & { id: Code }, void>('/address/update'),
}
