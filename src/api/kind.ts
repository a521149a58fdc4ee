/*
 * Lists the kinds of goods, by page with optional filters or all at once.
 */
import type { Code } from '../records/codes'
import type { Kind } from '../records/goods'
import { get, type Paged } from './endpoint'

export const kindApi = {
  getKindList: get<{ page?: Code; flower?: Code; name?: string; type?: Code }, Paged<Kind>>('/kind/list'),
  getAllKind: get('/kind/get-all-kind'),
}
