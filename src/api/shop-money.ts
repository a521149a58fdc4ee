import { get } from './endpoint'

export const shopMoneyApi = {
  changeList: get('/shop-money/money-change-list'),
  inMoney: get('/shop-money/in'),
  outMoney: get('/shop-money/out'),
}
