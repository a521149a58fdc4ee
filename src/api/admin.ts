import type { Admin, Dictionaries, MessengerSecret, Shop } from '../records/shop'
import { changeByGet, get, post, readByPost } from './endpoint'

export const adminApi = {
  clearLogin: post<{ deviceId?: string }, void>('/admin/clear-login'),
  getInfo: get('/admin/info'),
  updateAdmin: post('/admin/update-admin'),
  updateMiniOpenId: changeByGet('/admin/update-mini-open-id'),
  adminSetPayPassword: changeByGet<{ password: string }, { payPassword: number }>('/admin/set-pay-password'),
  replaceClientId: changeByGet<{ id: string; deviceId: string; auto: 0 | 1 }, void>('/admin/replace-client-id'),
  modifyPassword: changeByGet<{ password: string }, void>('/admin/modify-password'),
  hasNotice: changeByGet<void, void>('/admin/has-notice'),
  delStaff: post('/admin/del-staff'),
}

export const adminApi2 = {
  postWxCode: get<{ code: string }, { currentMiniOpenId?: string }>('/auth/mini-info'),
  getDictionaries: readByPost<{ token?: string }, { dict: Dictionaries; shop: Shop }>('/console/init'),
  getWxInfo: readByPost<MessengerSecret, Pick<Admin, 'id' | 'name'>>('/admin/mini-full-info'),
  getWxPhone: readByPost<MessengerSecret, Pick<Admin, 'mobile'>>('/admin/mini-mobile'),
  getMiniMobile: readByPost('/auth/get-mini-mobile'),
  bindAutoLogin: post('/admin/bind-auto-login'),
}
