/*
 * Reads, adds, changes, sorts and deletes ads. Deleting, sorting and switching the status go out
 * by GET but are declared as changes, so pages that show ads load again after them.
 */
import type { Code } from '../records/codes'
import type { Ad } from '../records/shopfront'
import { changeByGet, get, type Paged, post } from './endpoint'

/** What a form sends of an ad: its dates as days, 0 without an end. */
export interface AdForm extends Pick<Ad, 'adName' | 'type' | 'status' | 'style'> {
  adImg: string
  inTurn: string
  url?: string
  goodsId?: Code
  startTime: Code
  endTime: Code
  isPerpetual: boolean
}

/**
 * A new ad may carry a `requestId`, while an update has to name the existing ad by its `id`.
 */
export const adApi = {
  getList: get<{ type: Code }, Paged<Ad>>('/ad/list'),
  getDet: get<{ id: Code }, Ad>('/ad/detail'),
  add: post<AdForm & { requestId?: string }, void>('/ad/add'),
  click: get('/ad/click'),
  update: post<AdForm & { id: Code }, void>('/ad/update'),
  del: changeByGet<{ id: Code }, void>('/ad/delete'),
  sort: changeByGet('/ad/sort'),
  updateStatus: changeByGet<{ id: Code; status: Code }, void>('/ad/update-status'),
}
