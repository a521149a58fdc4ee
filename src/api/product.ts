import type { Code } from '../records/codes'
import type {
  CatalogueQuery,
  ClassMaterial,
  Material,
  MaterialDetail,
  MaterialForm,
  MaterialGroup,
} from '../records/material'
import type { Shelf, ShelfDetail } from '../records/shelf'
import type { TrainingClass } from '../records/training'
import { changeByGet, get, type Paged, post } from './endpoint'

interface ProductQuery {
  /** A part of the name or its initials. */
  py?: string
  /** "waring" for those that run short. */
  type?: string
  shopId?: Code
  showPage?: Code
  /** Only these, wherever they stand, and all at once. */
  ids?: string
}

/** A flower as a row of a plain list. */
interface ListedMaterial extends Material {
  itemName: string
  /** What wholesale and retail customers pay. */
  autoPrice: number
  autoSkPrice: number
}

interface CatalogueIndexQuery {
  shopId?: Code
  customId?: Code
  /** "purchase": whoever buys sees what the flowers have cost, and all of them. */
  type?: Code
  /** Given, flowers off the shelf and classes without flowers come along. */
  status?: Code
  /** 1 for the deleted ones. */
  delStatus?: Code
}

export const productApi = {
  cloneProduct: post<MaterialForm, void>('/product/clone'),
  delStatusUpdate: post<{ id: Code; delStatus: Code }, void>('/product/del-status-update'),
  print: get<{ id: Code; num: Code; type: Code }, void>('/product/print'),
  /** `addData` is the JSON text of a list, each row with its `id` and `skAddPrice`. */
  batchChangeAddPrice: post<{ addData: string }, void>('/product/batch-change-add-price'),
  /** All flowers of a class, with `showPage` 1 those too that are off the shelf. */
  productList: get<{ classId?: Code; page: Code; showPage: Code; pageSize: Code }, Paged<ClassMaterial>>(
    '/product/list',
  ),
  py: get<{ name: string }, { py: string }>('/product/py'),
  getGhsProductDetail: get<{ id: Code; ghsId: Code }, ShelfDetail>('/product/ghs-product-detail'),
  /** The same with `inTurn`, `shelfLife` or both; what a row doesn't have stays. */
  batchChangeMore: post<{ addData: string }, void>('/product/batch-change-more'),
  getProductDataApi: get<CatalogueIndexQuery, MaterialGroup[]>('/product/index', { shows: ['stock'] }),
  getAllProductDataApi: get<CatalogueQuery & ProductQuery, Paged<ListedMaterial>>('/product/list', {
    shows: ['stock'],
  }),
  autoPriceByIdApi: post('/product/auto-price'),
  addProduct: post<MaterialForm, void>('/product/add'),
  updateProduct: post<MaterialForm, void>('/product/update'),
  changePriceByIdApi: post('/product/change-price'),
  getPxClassDataApi: get<void, { list: TrainingClass[] }>('/px-class/list'),
  getGoodsDataApi: get('/goods/index'),
  pxClassDetail: get<{ id: Code }, TrainingClass>('/px-class/detail'),
  pxClassUpdate: changeByGet<TrainingClass, void>('/px-class/update'),
  pxClassAdd: changeByGet<Omit<TrainingClass, 'id'> & { requestId?: string }, void>('/px-class/add'),
  pxClassDel: changeByGet<{ id: Code }, void>('/px-class/del'),
  getGhsProductList: get('/product/ghs-item'),
  /** `showAll` 1, for bookings: also what is sold out and off the shelf. */
  getGhsProductListV2: get<{ id: Code; shopId?: Code; showAll: Code }, Shelf>('/product/ghs-item-v2'),
  getProductDetail: get<{ id: Code; source?: string }, MaterialDetail>('/product/detail', { shows: ['stock'] }),
  /**
   * `data` is the JSON text of a list, each row with an `id` and its new prices. With `changeType` "cg" and `doType` 1 it
   * puts the purchase `targetId` into the stock, and no price changes; without `doType` the prices do.
   */
  batchChangePrice: post<
    { data: string; appVersion?: Code } | { data: string; changeType: string; targetId: Code; doType?: Code },
    void
  >('/product/batch-change-price'),
  /** 0 retail, 1 wholesale. */
  generatePriceTable: get<{ level: Code }, { file: string; shortFile: string }>('/product/generate-price-table'),
  modifyPartAcceptItem: changeByGet<{ big: Code; small: Code }, void>('/product/modify-part-accept-item'),
  cancelDiscountPrice: changeByGet<{ id: Code }, void>('/product/cancel-discount'),
  cancelPreSell: post('/product/cancel-pre-sell'),
  cancelFullOffFn: post<{ id: Code }, void>('/product/cancel-full-off'),
  modifyOnStockFn: post<{ id: Code; onStock: Code }, void>('/product/modify-on-stock'),
  changeBelongCost: post<{ id: Code; belongCost: Code }, void>('/product/change-belong-cost'),
}
