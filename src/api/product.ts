import type { Code } from '../records/codes'
import type { CatalogueQuery, Material, MaterialGroup } from '../records/material'
import type { TrainingClass } from '../records/training'
import { changeByGet, get, type Paged, post } from './endpoint'

interface ProductQuery {
  /** A part of the name or its initials. */
  py?: string
  type?: string
  showPage?: Code
}

export const productApi = {
  cloneProduct: post('/product/clone'),
  delStatusUpdate: post<{ id: Code; delStatus: Code }, void>('/product/del-status-update'),
  print: get('/product/print'),
  batchChangeAddPrice: post('/product/batch-change-add-price'),
  productList: get('/product/list'),
  py: get<{ name: string }, { py: string }>('/product/py'),
  getGhsProductDetail: get('/product/ghs-product-detail'),
  batchChangeMore: post('/product/batch-change-more'),
  getProductDataApi: get<{ shopId?: Code; customId?: Code; type?: Code }, MaterialGroup[]>('/product/index'),
  getAllProductDataApi: get<CatalogueQuery & ProductQuery, Paged<Material & { itemName: string }>>('/product/list'),
  autoPriceByIdApi: post('/product/auto-price'),
  addProduct: post('/product/add'),
  updateProduct: post('/product/update'),
  changePriceByIdApi: post('/product/change-price'),
  getPxClassDataApi: get<void, { list: TrainingClass[] }>('/px-class/list'),
  getGoodsDataApi: get('/goods/index'),
  pxClassDetail: get<{ id: Code }, TrainingClass>('/px-class/detail'),
  pxClassUpdate: changeByGet('/px-class/update'),
  pxClassAdd: changeByGet('/px-class/add'),
  pxClassDel: changeByGet('/px-class/del'),
  getGhsProductList: get('/product/ghs-item'),
  getGhsProductListV2: get('/product/ghs-item-v2'),
  getProductDetail: get<{ id: Code }, Material>('/product/detail'),
  batchChangePrice: post('/product/batch-change-price'),
  generatePriceTable: get('/product/generate-price-table'),
  modifyPartAcceptItem: changeByGet('/product/modify-part-accept-item'),
  cancelDiscountPrice: changeByGet('/product/cancel-discount'),
  cancelPreSell: post('/product/cancel-pre-sell'),
  cancelFullOffFn: post('/product/cancel-full-off'),
  modifyOnStockFn: post('/product/modify-on-stock'),
  changeBelongCost: post('/product/change-belong-cost'),
}
