import type { CashChange } from '../records/account'
import { changeByGet, get, type Paged } from './endpoint'

export interface CashMove {
  amount: string
  remark: string
  /** The same for a repeated attempt, so that a lost reply never books twice. */
  requestId: string
}

export const shopMoneyApi = {
  changeList: get<{ page: number; tx: number }, Paged<CashChange>>('/shop-money/money-change-list', {
    shows: ['money'],
  }),
  inMoney: changeByGet<CashMove, void>('/shop-money/in'),
  outMoney: changeByGet<CashMove, void>('/shop-money/out'),
}
