/*
 * Calls for flower materials, in two objects that share the helpers but not their habits. The
 * first mostly makes small changes, one field of one material at a time, and reads price histories
 * and descriptions. The second lists, adds, updates and deletes whole materials and their classes.
 */
import type { Code } from '../records/codes'
import type {
  CatalogueQuery,
  ClassMaterial,
  ClassRow,
  Description,
  LimitBuyer,
  Material,
  PriceRow,
} from '../records/material'
import { changeByGet, get, type Paged, post } from './endpoint'

/**
 * `clearLimitBuy` takes the material as `id` and covers it as a whole, whereas `clearOneLimitBuy`
 * names one customer and takes the material as `productId`. In `modifyUnit`, `type` picks which of
 * the two units gets `unitId`. `createItemDesc` knows the material only, while `updateItemDesc`
 * needs the description's own `id` as well; compare the reply of `getItemDesc` with "not_exist" to
 * choose between them.
 */
export const itemApi = {
  getPriceChangeList: get<{ id: Code; page?: Code }, Paged<PriceRow>>('/price-change/list', { shows: ['stock'] }),
  changeHalf: post('/item/change-half'),
  getItemList: get<CatalogueQuery, Paged<Material>>('/item/get-item-list', { shows: ['stock'] }),
  getCostChangeList: get<{ id: Code; page?: Code }, Paged<PriceRow>>('/cost-change/list', { shows: ['stock'] }),
  getPoster: get<{ id: Code }, { imgUrl: string }>('/item/get-poster'),
  changeFrontHide: changeByGet<{ id: Code; status: Code }, void>('/item/change-front-hide'),
  changeVirtualStock: changeByGet<{ id: Code; virtualStock: Code }, void>('/item/change-virtual-stock'),
  clearLimitBuy: changeByGet<{ id: Code }, void>('/item/clear-limit-buy'),
  clearOneLimitBuy: changeByGet<{ customId: Code; productId: Code }, void>('/item/clear-one-limit-buy'),
  hasLimitBuyCustomList: get<{ id: Code }, { customList: LimitBuyer[] }>('/item/has-limit-buy-custom-list', {
    shows: ['stock'],
  }),
  updateItemRemark: changeByGet<{ id: Code; itemRemark: string }, void>('/item/update-item-remark'),
  clearItemRemark: changeByGet<{ id: Code }, void>('/item/clear-item-remark'),
  modifyRatio: post<{ id: Code; ratio: Code }, void>('/item/modify-ratio'),
  modifyWeight: post<{ id: Code; weight: Code }, void>('/item/modify-weight'),
  modifyUnit: post<{ id: Code; type: 'big' | 'small'; unitId: Code }, void>('/item/modify-unit'),
  modifyCgStaff: post<{ id: Code; staffId: Code }, void>('/item/modify-cg-staff'),
  applyAuth: post('/item/apply-auth'),
  moveToLosing: post<{ id: Code; num: Code; requestId?: string }, void>('/item/move-to-losing'),
  /** "not_exist" for a flower without an introduction. */
  getItemDesc: get<{ itemId: Code }, Description | 'not_exist'>('/item/desc'),
  createItemDesc: post<{ title: string; content: string; itemId: Code; requestId?: string }, void>('/item/create-desc'),
  updateItemDesc: post<{ title: string; content: string; id: Code; itemId: Code }, void>('/item/update-desc'),
}

/**
 * The two deletes take a bare id, which `params` wraps: 12 is sent as { id: 12 }. The class calls
 * here use the same paths as those of `itemClassApi`, so a change to one of these paths concerns
 * both objects.
 */
export const itemApi2 = {
  getPlatformFlowerListApi: get('/item/platform-item'),
  getFlowerListApi: get<{ classId?: Code; page: Code; pageSize?: Code }, Paged<ClassMaterial>>('/item/list', {
    shows: ['stock'],
  }),
  deleteFlowerApi: changeByGet<string | number>('/item/delete', { params: (id) => ({ id }) }),
  updateFlowerApi: post('/item/update'),
  addFlowerApi: post('/item/add'),
  getFlowerCategoryListApi: get<{ page: Code }, Paged<ClassRow>>('/item-class/list'),
  deleteFlowerCategoryApi: changeByGet<string | number>('/item-class/delete', { params: (id) => ({ id }) }),
  updateFlowerCategoryApi: post('/item-class/update'),
  addFlowerCategoryApi: post('/item-class/add'),
}
