import type { Code } from '../records/codes'
import { get, post } from './endpoint'

export const workApi = {
  print: get('/work/print'),
  addWork: post('/work/create'),
  getWorkList: get('/work/list'),
  fullInfo: get('/work/full-info'),
  cancelWork: get('/work/cancel'),
  goodsCreateFn: post('/work/goods-create'),
  getInfoByOrderId: get('/work/get-info-by-order-id'),
  needWork: get<{ id: Code }, void>('/work/need-work'),
}
