/*
 * Reads the changes of the frozen balance page by page; `summary.wxFreezeBalance` comes in the
 * same answer as the rows.
 */
import type { FreezeChange } from '../records/account'
import type { Code } from '../records/codes'
import { get, type Paged } from './endpoint'
import type { ChangeQuery } from './main-wallet'

export const wxFreezeChangeApi = {
  getWxFreezeChangeList: get<
    ChangeQuery & { io?: Code },
    Paged<FreezeChange> & { summary: { wxFreezeBalance: number } }
  >('/wx-freeze-change/list', { shows: ['money'] }),
}
