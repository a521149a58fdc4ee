/*
 * Calls about the person who is signed in: their profile, passwords, device and links to the
 * messaging platform. No kind in `changes` names the `admin` area, so a change under `/admin`
 * reloads only what stands on endpoints of that same area.
 */
import type { Admin, Dictionaries, MessengerSecret, Shop } from '../records/shop'
import { changeByGet, get, post, readByPost } from './endpoint'

/** Somebody's own name, and their id on the messaging platform. */
interface Profile {
  name: string
  openId: string
}

interface PasswordChange {
  /** Where one is set already. */
  old?: string
  new: string
  confirm: string
}

/**
 * What is declared with `changeByGet` goes out as GET with `reads` false. Declared with `get`
 * instead, it would still reach the backend, but pages would no longer look again after it.
 */
export const adminApi = {
  clearLogin: post<{ deviceId?: string }, void>('/admin/clear-login'),
  getInfo: get<void, { info: Profile }>('/admin/info'),
  updateAdmin: post<Profile, void>('/admin/update-admin'),
  updateMiniOpenId: changeByGet('/admin/update-mini-open-id'),
  adminSetPayPassword: changeByGet<{ password: string }, { payPassword: number }>('/admin/set-pay-password'),
  replaceClientId: changeByGet<{ id: string; deviceId: string; auto: 0 | 1 }, void>('/admin/replace-client-id'),
  modifyPassword: changeByGet<{ password: string }, void>('/admin/modify-password'),
  hasNotice: changeByGet<void, void>('/admin/has-notice'),
  /** Leaves the current shop. `hasShop` is 0 for whoever has none of their own. */
  delStaff: post<void, { hasShop: number }>('/admin/del-staff'),
  updatePassword: post<PasswordChange, void>('/admin/password'),
  updateConfirmPassword: post<PasswordChange, void>('/admin/confirm-password'),
}

/**
 * The calls made with `readByPost` send their query in a POST and still count as reading, so lists
 * stay as they are. `bindAutoLogin` takes the same secret but is declared with `post`, because it
 * changes something.
 */
export const adminApi2 = {
  postWxCode: get<{ code: string }, { currentMiniOpenId?: string }>('/auth/mini-info'),
  getDictionaries: readByPost<{ token?: string }, { dict: Dictionaries; shop: Shop }>('/console/init'),
  getWxInfo: readByPost<MessengerSecret, Pick<Admin, 'id' | 'name'>>('/admin/mini-full-info'),
  getWxPhone: readByPost<MessengerSecret, Pick<Admin, 'mobile'>>('/admin/mini-mobile'),
  getMiniMobile: readByPost('/auth/get-mini-mobile'),
  bindAutoLogin: post<MessengerSecret & { miniOpenId: string }, void>('/admin/bind-auto-login'),
}
