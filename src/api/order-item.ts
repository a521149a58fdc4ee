/*
 * Calls that add, change, give or remove the lines of an order, and that find orders by what they
 * hold.
 */
import type { Code } from '../records/codes'
import type { ShownOrder } from '../records/order'
import { get, type Paged, post } from './endpoint'

/**
 * `getOrderInfoList` starts from a material, not from an order: its `productId` is no order id.
 */
export const orderItemApi = {
  chageItem: post('/order-item/change-item'),
  modifyBookItem: post('/order-item/modify-book-item'),
  addItem: post('/order-item/add-item'),
  delItem: post('/order-item/del-item'),
  giveItem: post('/order-item/give-item'),
  getOrderProduct: get('/order-item/get-order-product'),
  /** The orders that hold a flower material. */
  getOrderInfoList: get<{ productId: Code; page?: Code }, Paged<ShownOrder>>('/order-item/get-order-info-list'),
  filterName: get('/order-item/filter-name'),
  updateRemarkItemFn: get('/order-item/update-item-remark'),
}
