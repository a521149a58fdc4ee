/*
 * Pages through `YeChange` records, with the wallet's `ChangeQuery` plus a required `tx` and two
 * optional filters.
 */
import type { Code } from '../records/codes'
import type { YeChange } from '../records/shopMoney'
import { get, type Paged } from './endpoint'
import type { ChangeQuery } from './main-wallet'

export const shopYeChangeApi = {
  changeList: get<ChangeQuery & { tx: number; io?: Code; capitalType?: Code }, Paged<YeChange>>(
    '/shop-ye-change/list',
    { shows: ['money'] },
  ),
}
