import { get } from './endpoint'

export const userApi = {
  getBuyAmountList: get('/user/buy-amount-list'),
  getGrowthList: get('/user/growth-list'),
  getIntegralList: get('/user/integral-list'),
}
