import { storage } from '../platform/storage'
import type { PictureForm, StoredPicture } from '../records/picture'
import type { PlaceEntry } from '../records/place'
import type { Login, Shop } from '../records/shop'
import { changeByGet, get, post, readByPost } from './endpoint'

export const merchantApi = {
  getOptions: get('/option/get-options'),
  uploadPic: post<PictureForm, StoredPicture>('/upload/save-img'),
  getMerchantInfo: get('/merchant/get-info'),
  getShopUserApi: get('/user/my-profile'),
  getShopInfoApi: get<void, Shop & { name: string }>('/merchant/detail'),
  getStaffApi: get('/admin/login-detail'),
  commonUrl: get('/merchant/common-url'),
  getFestList: get('/fest/list'),
  getShop: get('/shop/detail'),
  sendSms: changeByGet('/inform-user/send-sms'),
  suggestion: get<{ region: string; keyword: string }, { tips?: PlaceEntry[] } | undefined>('/map/suggestion'),
  wxShare: readByPost('/wx-share/get-params'),
  shopAll: get<Record<string, unknown>, Shop[]>('/shop/all'),
  toggleShop: post('/shop/toggle-shop'),
  initSocket: post<string>('/ws/bind', {
    url: () => `/ws/bind?token=${storage.get('token')}`,
    params: (clientId) => ({ clientId }),
  }),
  appLogin: post<{ mobile: string; password: string; deviceId?: string }, Login>('/auth/app-login'),
  sendLoginSms: post<{ mobile: string }, void>('/auth/send-login-sms'),
  smsLogin: post<{ mobile: string; code: string; deviceId?: string }, Login>('/auth/sms-login'),
  hasTokenAutoLogin: get<void, Login>('/admin/has-token-auto-login'),
}

export const merchantApi2 = {
  getList: readByPost('/merchant/member-level'),
  updateLevel: post('/merchant/member-level-update'),
}
