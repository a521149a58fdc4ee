import { get, post } from './endpoint'

export const adminApi = {
  clearLogin: post('/admin/clear-login'),
  getInfo: get('/admin/info'),
  updateAdmin: post('/admin/update-admin'),
  updateMiniOpenId: get('/admin/update-mini-open-id'),
  adminSetPayPassword: get('/admin/set-pay-password'),
  replaceClientId: get<{ id: string; deviceId: string; auto: 0 | 1 }, void>('/admin/replace-client-id'),
  modifyPassword: get('/admin/modify-password'),
  hasNotice: get('/admin/has-notice'),
  delStaff: post('/admin/del-staff'),
}

export const adminApi2 = {
  postWxCode: get('/auth/mini-info'),
  getDictionaries: post('/console/init'),
  getWxInfo: post('/admin/mini-full-info'),
  getWxPhone: post('/admin/mini-mobile'),
  getMiniMobile: post('/auth/get-mini-mobile'),
  bindAutoLogin: post('/admin/bind-auto-login'),
}
