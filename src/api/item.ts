import type { Code } from '../records/codes'
import type { CatalogueQuery, Material } from '../records/material'
import { changeByGet, get, type Paged, post } from './endpoint'

export const itemApi = {
  getPriceChangeList: get('/price-change/list'),
  changeHalf: post('/item/change-half'),
  getItemList: get<CatalogueQuery, Paged<Material>>('/item/get-item-list'),
  getCostChangeList: get('/cost-change/list'),
  getPoster: get<{ id: Code }, { imgUrl: string }>('/item/get-poster'),
  changeFrontHide: changeByGet('/item/change-front-hide'),
  changeVirtualStock: changeByGet('/item/change-virtual-stock'),
  clearLimitBuy: changeByGet('/item/clear-limit-buy'),
  clearOneLimitBuy: changeByGet('/item/clear-one-limit-buy'),
  hasLimitBuyCustomList: get('/item/has-limit-buy-custom-list'),
  updateItemRemark: changeByGet<{ id: Code; itemRemark: string }, void>('/item/update-item-remark'),
  clearItemRemark: changeByGet<{ id: Code }, void>('/item/clear-item-remark'),
  modifyRatio: post('/item/modify-ratio'),
  modifyWeight: post('/item/modify-weight'),
  modifyUnit: post('/item/modify-unit'),
  modifyCgStaff: post('/item/modify-cg-staff'),
  applyAuth: post('/item/apply-auth'),
  moveToLosing: post('/item/move-to-losing'),
}

export const itemApi2 = {
  getPlatformFlowerListApi: get('/item/platform-item'),
  getFlowerListApi: get('/item/list'),
  deleteFlowerApi: changeByGet<string | number>('/item/delete', { params: (id) => ({ id }) }),
  updateFlowerApi: post('/item/update'),
  addFlowerApi: post('/item/add'),
  getFlowerCategoryListApi: get('/item-class/list'),
  deleteFlowerCategoryApi: changeByGet<string | number>('/item-class/delete', { params: (id) => ({ id }) }),
  updateFlowerCategoryApi: post('/item-class/update'),
  addFlowerCategoryApi: post('/item-class/add'),
}
