import { get, post } from './endpoint'

export const mainInviteApi = {
  getMainInviteIndex: get('/main-invite/index'),
  getMainInviteShopList: get('/main-invite/invite-shop-list'),
  getMainInviteCommissionList: get('/main-invite/commission-list'),
  postMainInviteDepositBalance: post('/main-invite/deposit-balance'),
}
