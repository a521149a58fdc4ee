import { storage } from '../platform/storage'
import type { PictureForm, StoredPicture } from '../records/picture'
import type { PlaceEntry } from '../records/place'
import { get, post } from './endpoint'

export const merchantApi = {
  uploadPic: post<PictureForm, StoredPicture>('/upload/save-img'),
  getMerchantInfo: get('/merchant/get-info'),
  getShopUserApi: get('/user/my-profile'),
  getShopInfoApi: get('/merchant/detail'),
  getStaffApi: get('/admin/login-detail'),
  commonUrl: get('/merchant/common-url'),
  getFestList: get('/fest/list'),
  getShop: get('/shop/detail'),
  sendSms: get('/inform-user/send-sms'),
  suggestion: get<{ region: string; keyword: string }, { tips?: PlaceEntry[] } | undefined>('/map/suggestion'),
  wxShare: post('/wx-share/get-params'),
  shopAll: get('/shop/all'),
  toggleShop: post('/shop/toggle-shop'),
  initSocket: post<string>('/ws/bind', {
    url: () => `/ws/bind?token=${storage.get('token')}`,
    params: (clientId) => ({ clientId }),
  }),
  appLogin: post('/auth/app-login'),
  sendLoginSms: post('/auth/send-login-sms'),
  smsLogin: post('/auth/sms-login'),
  hasTokenAutoLogin: get('/admin/has-token-auto-login'),
}

export const merchantApi2 = {
  getList: post('/merchant/member-level'),
  updateLevel: post('/merchant/member-level-update'),
}
