import type { Region } from '../records/place'
import { changeByGet, get, post } from './endpoint'

export const applyApi = {
  applyInviteGhsPoster: get<string | number>('/apply/invite-ghs-poster', { params: (name) => ({ name }) }),
  applyInviteHdPoster: get<string | number>('/apply/invite-hd-poster', { params: (name) => ({ name }) }),
  /** Sends a code to any number: for registering a shop, and for a ticket. */
  getAuthCode: get<{ mobile: string }, void>('/apply/get-auth-code'),
  openPfFn: changeByGet<void, void>('/apply/open-pf'),
}

export const applyApi3 = {
  applyList: get('/apply/list'),
  withdrawCashList: get('/cash/list'),
  capitaList: get('/shop-capital/list'),
}

export const applyApi2 = {
  getMealDet: get('/set-meal/get-detail'),
  renewWxPay: changeByGet('/renew/wx-pay'),
  applyStatus: get('/apply/apply-status'),
  applyRegister: post('/apply/register'),
  renewCreate: post('/renew/create'),
  getRegisterFeePreview: get('/apply/register-fee-preview'),
  getRegisterInviteContext: get('/apply/register-invite-context'),
  saveRegisterInvite: post('/apply/save-register-invite'),
  sendSmsW: changeByGet('/inform-user/send-sms'),
  regionTree: get<void, { tree: Region[] }>('/region/tree'),
  accountDet: get('/merchant/login-account'),
  getAuthUrl: get('/wx-open/get-auth-url'),
  getIntroduce: get('/merchant/introduce-shop'),
  recentShop: get('/admin/recent-shop'),
}
