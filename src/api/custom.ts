import type { Code } from '../records/codes'
import type { Customer } from '../records/customer'
import { changeByGet, get, post } from './endpoint'

export const customApi2 = {
  showTotalBalance: get('/custom/show-total-balance'),
  getCustomInfo: get<{ id: Code }, { custom: Customer }>('/custom/info'),
  getBalanceChangeList: get('/balance-change/list'),
  getBalancePayChangeList: get('/balance-pay-change/list'),
  getBalanceGiveChangeList: get('/balance-give-change/list'),
  changeMemberLevel: changeByGet('/custom/change-level'),
  batchAddCumtom: post('/custom/batch-add-custom'),
  changeName: changeByGet('/custom/change-name'),
  modifyAddress: post('/custom/modify-address'),
  debtRecordList: get('/custom-debt-record/list'),
  modifyBirthday: changeByGet('/custom/modify-birthday'),
  getVisit: get('/custom/get-visit'),
  getGatheringMiniCode: get('/custom/get-gathering-mini-code'),
  updateBuyAmount: post('/custom/update-buy-amount'),
  changeVip: post('/custom/change-vip'),
  toChangeHome: changeByGet('/custom/change-home'),
  modifyHomeParams: changeByGet('/custom/modify-home-amount'),
}

export const customApi = {
  getDebtListApi: get<string | number>('/custom/debt-list', { params: (name) => ({ name }) }),
  getOrderDebtListApi: get<string | number>('/order/debt-list', { params: (id) => ({ id }) }),
  clearOrderApi: post('/order-clear/clear'),
}
