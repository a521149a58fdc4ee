import type { Code } from '../records/codes'
import { changeByGet, get, post } from './endpoint'

export const workApi = {
  print: get('/work/print'),
  addWork: post('/work/create'),
  getWorkList: get('/work/list'),
  fullInfo: get('/work/full-info'),
  cancelWork: changeByGet('/work/cancel'),
  /** A task for each goods; `goods` is the JSON text of a list with `productId` and `num`. */
  goodsCreateFn: post<{ goods: string; remark: string; requestId?: string }, void>('/work/goods-create'),
  getInfoByOrderId: get('/work/get-info-by-order-id'),
  needWork: changeByGet<{ id: Code }, void>('/work/need-work'),
}
