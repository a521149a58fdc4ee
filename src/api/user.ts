/*
 * Reads three paged logs of a user's changes: buy amount, growth and integral. They differ in
 * address alone and share the query, the row type and the `customers` mark.
 */
import type { Code } from '../records/codes'
import type { ScoreChange } from '../records/customerMoney'
import { get, type Paged } from './endpoint'

interface ScoreQuery {
  page?: Code
  /** The user behind the customer. */
  userId?: Code
}

export const userApi = {
  getBuyAmountList: get<ScoreQuery, Paged<ScoreChange>>('/user/buy-amount-list', { shows: ['customers'] }),
  getGrowthList: get<ScoreQuery, Paged<ScoreChange>>('/user/growth-list', { shows: ['customers'] }),
  getIntegralList: get<ScoreQuery, Paged<ScoreChange>>('/user/integral-list', { shows: ['customers'] }),
}
