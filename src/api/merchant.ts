/*
 * Calls for signing in, for the shop and its staff, and for what they share, such as uploads,
 * options and the member levels. Three calls end in the same `Login`: by password, by a code that
 * `sendLoginSms` has to send first, and by a token already held. `initSocket` is the one entry
 * that reads the device's storage itself; the others send what the caller passes.
 */
import { storage } from '../platform/storage'
import type { PictureForm, StoredPicture } from '../records/picture'
import type { PlaceEntry } from '../records/place'
import type { Code } from '../records/codes'
import type { MemberLevel } from '../records/customer'
import type { CommonUrl } from '../records/settings'
import type { Login, MerchantDetail, Shop, ShopDetail, ShopUser, SelfInfo } from '../records/shop'
import { changeByGet, get, post, readByPost } from './endpoint'

/**
 * `suggestion` may give undefined or a reply without `tips`, so check both before walking the
 * list.
 */
export const merchantApi = {
  getOptions: get('/option/get-options'),
  uploadPic: post<PictureForm, StoredPicture>('/upload/save-img'),
  getMerchantInfo: get('/merchant/get-info'),
  getShopUserApi: get<void, ShopUser>('/user/my-profile'),
  getShopInfoApi: get<void, MerchantDetail>('/merchant/detail'),
  getStaffApi: get<void, SelfInfo>('/admin/login-detail'),
  commonUrl: get<void, CommonUrl[]>('/merchant/common-url'),
  getFestList: get<void, { id: number; festName: string }[]>('/fest/list'),
  getShop: get<void, { info: ShopDetail }>('/shop/detail'),
  sendSms: changeByGet('/inform-user/send-sms'),
  suggestion: get<{ region: string; keyword: string }, { tips?: PlaceEntry[] } | undefined>('/map/suggestion'),
  wxShare: readByPost('/wx-share/get-params'),
  shopAll: get<Record<string, unknown>, Shop[]>('/shop/all'),
  toggleShop: post<{ id?: Code; shopId?: Code; deviceId?: string }, void>('/shop/toggle-shop'),
  initSocket: readByPost<string | undefined, void>('/ws/bind', {
    // A function, so that the token is read when the address is built; a fixed string would keep
    // the one found when the module loaded.
    url: () => `/ws/bind?token=${storage.get('token')}`,
    // The caller passes the client id only; the device id is added from storage.
    params: (clientId) => ({ clientId, deviceId: storage.get('deviceId') }),
  }),
  appLogin: post<{ mobile: string; password: string; deviceId?: string }, Login>('/auth/app-login'),
  sendLoginSms: post<{ mobile: string }, void>('/auth/send-login-sms'),
  smsLogin: post<{ mobile: string; code: string; deviceId?: string }, Login>('/auth/sms-login'),
  hasTokenAutoLogin: get<void, Login>('/admin/has-token-auto-login'),
}

/**
 * In `updateLevel` the position gives the meaning: rank 2 with growth 500 and discount 9 is [2,
 * 500, 9]. The last two have the same type, so the compiler does not notice when they are swapped.
 */
export const merchantApi2 = {
  /** `gradeSwitch` 0: they may no longer be edited. */
  getList: readByPost<void, { gradeSwitch: number; list: (MemberLevel & { growth: number })[] }>(
    '/merchant/member-level',
  ),
  /** Each level as its rank, its growth value and its discount. */
  updateLevel: post<{ list: [number, Code, Code][] }, void>('/merchant/member-level-update'),
}
