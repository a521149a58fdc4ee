import type { Code } from '../records/codes'
import type { Task, TaskDetail, TaskForm, TaskQuery } from '../records/task'
import { changeByGet, get, type Paged, post } from './endpoint'

export const workApi = {
  print: get<{ id: Code }, void>('/work/print'),
  addWork: post<TaskForm & { requestId?: string }, void>('/work/create'),
  getWorkList: get<TaskQuery, Paged<Task>>('/work/list', { shows: ['tasks'] }),
  fullInfo: get<{ id: Code }, TaskDetail>('/work/full-info', { shows: ['tasks'] }),
  cancelWork: changeByGet<{ id: Code }, void>('/work/cancel'),
  /** A task for each goods; `goods` is the JSON text of a list with `productId` and `num`. */
  goodsCreateFn: post<{ goods: string; remark: string; requestId?: string }, void>('/work/goods-create'),
  getInfoByOrderId: get('/work/get-info-by-order-id'),
  needWork: changeByGet<{ id: Code }, void>('/work/need-work'),
}
