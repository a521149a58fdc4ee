/*
 * Builds the calls for goods and what surrounds them: kinds, categories, descriptions, use cases,
 * price rises and plant purchases. Each entry binds a path to the type of what is sent and the
 * type of what comes back, through the helpers of `./endpoint`. The types hold at compile time
 * only, so a reply of another shape is not noticed here. No state is kept between calls: a caller
 * carries the ids from a list or detail into the change that follows.
 */
import type { Code } from '../records/codes'
import type {
  Category,
  CategoryForm,
  CategoryRow,
  Goods,
  GoodsDesc,
  GoodsDetail,
  GoodsForm,
  GoodsQuery,
  GoodsRow,
  KindForm,
  PriceRise,
  UseCase,
  UseCaseForm,
} from '../records/goods'
import type { PlantLine, PlantPurchase, PlantPurchaseCounts, PlantPurchaseForm } from '../records/plant'
import type { PlacedPurchase } from '../records/purchaseForm'
import { changeByGet, get, type Paged, post } from './endpoint'

/**
 * `getDetail` and `getGoodsDetail` ask the same path and differ in the promised type: the first
 * gives a whole `Goods`, the second a `Partial`, which makes the caller check the fields for an id
 * without goods. `getGoodsDesc` can answer with the text 'not_exist', to be compared before a
 * field is read; `createGoodsDesc` then takes a form without `id`, while `updateGoodsDesc` keeps
 * the `id` beside `goodsId`. In `sort`, to show goods 7 before goods 4, give 7 the larger number,
 * as in { id: 7, inTurn: 2 } and { id: 4, inTurn: 1 }.
 */
export const goodsApi = {
  addKind: post<KindForm, void>('/kind/add'),
  updateKind: post<KindForm, void>('/kind/update'),
  cgPlant: post<PlantPurchaseForm, PlacedPurchase>('/goods/cg-plant'),
  getDetail: get<{ id: Code }, Goods>('/goods/detail'),
  getPoster: get<{ id: Code }, { imgUrl: string }>('/goods/get-poster'),
  getPlantCg: get<{ status: Code }, { list: PlantPurchase[]; shop: PlantPurchaseCounts }>('/plant-cg/list', {
    shows: ['stock'],
  }),
  print: get<{ id: Code; num: Code }, void>('/goods/print'),
  printAll: get<{ orderSn: string }, void>('/plant-cg/print-all'),
  getPlantCgDetail: get<{ id: Code }, { info: PlantPurchase; itemList: PlantLine[] }>('/plant-cg/detail'),
  getListB: get<{ cId?: Code; name?: string; page?: Code; pageSize?: Code }, Paged<Goods> & { total: number }>(
    '/goods/list',
    { shows: ['stock'] },
  ),
  /** Empty when there is no such goods. */
  getGoodsDetail: get<{ id: Code }, Partial<GoodsDetail>>('/goods/detail'),
  addGoodsData: post<GoodsForm & { requestId?: string }, { id: number; name: string }>('/goods/add'),
  delB: changeByGet('/goods/delete'),
  /**
   * `changed` names the fields that count; the others stay as they are. `removed` names the spec groups that were taken out,
   * by id or key.
   */
  updateGoodsData: post<GoodsForm & { id: number; changed?: string; removed?: string }, void>('/goods/update'),
  changeStatusB: changeByGet('/goods/change-status'),
  shortUrlB: get('/goods/short-url'),
  sendShortUrlB: get('/goods/send-short-url'),
  usageListB: get<void, { id: number; usageName: string }[]>('/usage/list'),
  freightSet: changeByGet<{ first: Code; add: Code }, void>('/merchant/freight-setting'),
  getRise: get<void, PriceRise>('/goods/setting'),
  updateRise: post<PriceRise, void>('/goods/update-rise'),
  saveItemGroup: post('/goods/save-item-group'),
  /** Each goods of a category with its place: the larger `inTurn` comes first. */
  sort: post<{ cId: Code; items: { id: number; inTurn: number }[] }, void>('/goods/sort'),
  getGoodsDesc: get<{ id: Code }, GoodsDesc | 'not_exist'>('/goods/desc'),
  createGoodsDesc: post<Omit<GoodsDesc, 'id' | 'goodsId'> & { goodsId: Code }, void>('/goods/create-desc'),
  updateGoodsDesc: post<Omit<GoodsDesc, 'goodsId'> & { goodsId: Code }, void>('/goods/update-desc'),
  getCategoryToGoods: get<GoodsQuery, Paged<GoodsRow>>('/category/goods-list', { shows: ['stock'] }),
  categoryListInfo: get<{ flower?: Code; onlyEnabled?: Code }, CategoryRow[]>('/category/list', {
    shows: ['stock', 'articles'],
  }),
  categoryDetB: get<{ categoryId: Code }, Category>('/category/detail'),
  categoryAddB: post<CategoryForm, void>('/category/add'),
  categoryUpdateB: post<CategoryForm, void>('/category/update'),
  categoryDelB: changeByGet<{ categoryId: Code }, void>('/category/delete'),
  categoryStatusB: changeByGet('/category/change-status'),
  createSn: changeByGet<{ id: Code }, { sn: string }>('/goods/create-sn'),
  useCaseList: get<void, UseCase[]>('/use-case/list'),
  useCaseAdd: post<UseCaseForm & { requestId?: string }, void>('/use-case/add'),
  useCaseUpdate: post<UseCaseForm, void>('/use-case/update'),
  useCaseDelete: changeByGet<{ useCaseId: Code }, void>('/use-case/delete'),
}
