/*
 * Endpoints for platform items: a filtered, paged list and the detail of one by `id`. Every filter
 * is optional, so an empty query is valid too.
 */
import type { Code } from '../records/codes'
import type { PlatformItem, PlatformRow } from '../records/material'
import { get, type Paged, post } from './endpoint'

interface PlatformQuery {
  name?: string
  page?: Code
  type?: string
  shopId?: Code
  status?: Code
  delStatus?: Code
}

export const ptItemApi = {
  ptItemList: get<PlatformQuery, Paged<PlatformRow>>('/pt-item/list', { shows: ['stock'] }),
  getPtItemDetail: get<{ id: Code }, PlatformItem>('/pt-item/detail'),
  changeAuth: post('/pt-item/change-auth'),
}
