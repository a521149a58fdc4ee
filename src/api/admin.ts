import { changeByGet, get, post, readByPost } from './endpoint'

export const adminApi = {
  clearLogin: post('/admin/clear-login'),
  getInfo: get('/admin/info'),
  updateAdmin: post('/admin/update-admin'),
  updateMiniOpenId: changeByGet('/admin/update-mini-open-id'),
  adminSetPayPassword: changeByGet('/admin/set-pay-password'),
  replaceClientId: changeByGet<{ id: string; deviceId: string; auto: 0 | 1 }, void>('/admin/replace-client-id'),
  modifyPassword: changeByGet('/admin/modify-password'),
  hasNotice: get('/admin/has-notice'),
  delStaff: post('/admin/del-staff'),
}

export const adminApi2 = {
  postWxCode: get('/auth/mini-info'),
  getDictionaries: readByPost('/console/init'),
  getWxInfo: readByPost('/admin/mini-full-info'),
  getWxPhone: readByPost('/admin/mini-mobile'),
  getMiniMobile: readByPost('/auth/get-mini-mobile'),
  bindAutoLogin: post('/admin/bind-auto-login'),
}
