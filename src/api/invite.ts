import { changeByGet, get, post } from './endpoint'

export const inviteApi = {
  appyleListApi: get('/apply/list'),
  getWeixinId: get('/wx-open/get-mini-info'),
  getProfile: get('/invite/profile'),
  getList: get('/invite/list'),
  getListB: get('/invite/list'),
  getDet: get('/invite/detail'),
  give: changeByGet('/invite/give'),
  inviteAssetDet: get('/invite-asset/detail'),
  inviteAssetUpdate: post('/invite-asset/update'),
}
