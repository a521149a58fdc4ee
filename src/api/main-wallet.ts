import { get, post } from './endpoint'

export const mainWalletApi = {
  getMainWalletChangeList: get('/main-wallet/change-list'),
  mainWalletRecharge: post('/main-wallet/recharge'),
}
