/*
 * Endpoints for plant counts. Creating one from a `PlantCountForm` answers with its `orderSn`, the
 * key that reads the count back with its lines.
 */
import type { Code } from '../records/codes'
import type { PlantCount, PlantCountForm, PlantCountLine } from '../records/plant'
import { get, type Paged, post } from './endpoint'

export const pdGoodsApi = {
  getPdGoodsInfo: get<{ orderSn: string }, { info: PlantCount; goodsList: PlantCountLine[] }>('/pd-goods/get-info'),
  getPdGoodsList: get<{ status?: Code }, Paged<PlantCount>>('/pd-goods/list'),
  createGdGoods: post<PlantCountForm, { orderSn: string }>('/pd-goods/create-order'),
}
