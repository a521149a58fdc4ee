/*
 * Covers registering a shop, renewing it, inviting others, and the lists of withdrawals and
 * capital entries. Changes under `/apply` and `/renew` reload whatever shows 'account' or
 * 'invitedShops', since both kinds name these two areas. Endpoints without type arguments, such as
 * `applyStatus`, stand in the map but can't be used until they get their types.
 */
import type { Code } from '../records/codes'
import type { Region } from '../records/place'
import type { FeePreview, InviteContext, Registration, SetMeal } from '../records/registration'
import type { Login } from '../records/shop'
import type { CapitalEntry, Withdrawal } from '../records/shopMoney'
import { changeByGet, get, type Paged, post } from './endpoint'

export const applyApi = {
  applyInviteGhsPoster: get<string | number | void, { imgUrl: string }>('/apply/invite-ghs-poster', {
    // The caller passes a bare value and this wraps it into a record: `applyInviteGhsPoster(7)`
    // sends { name: 7 }.
    params: (name) => ({ name }),
  }),
  applyInviteHdPoster: get<string | number | void, { imgUrl: string }>('/apply/invite-hd-poster', {
    // Without this the bare string or number itself would reach the client where it expects a
    // record of parameters.
    params: (name) => ({ name }),
  }),
  /** Sends a code to any number: for registering a shop, and for a ticket. */
  getAuthCode: get<{ mobile: string }, void>('/apply/get-auth-code'),
  openPfFn: changeByGet<void, void>('/apply/open-pf'),
}

/**
 * Both money lists load again after sales, recharges and calls to `/cash`, through 'money'. The
 * area `shop-capital` is not part of that kind; `capitaList` follows it because an endpoint's own
 * area is added to `changedBy` in any case.
 */
export const applyApi3 = {
  applyList: get('/apply/list'),
  withdrawCashList: get<{ page?: number }, Paged<Withdrawal>>('/cash/list', { shows: ['money'] }),
  /** `io` 1 for what has come in, 0 for what has gone out. */
  capitaList: get<{ io: number; page?: number }, Paged<CapitalEntry>>('/shop-capital/list', { shows: ['money'] }),
}

/**
 * Every field in the reply of `applyRegister` is optional, so a caller must look whether a login
 * or an `applyId` has come back before using either.
 */
export const applyApi2 = {
  getMealDet: get<{ id: Code }, SetMeal>('/set-meal/get-detail'),
  renewWxPay: changeByGet<void, Record<string, unknown>>('/renew/wx-pay'),
  applyStatus: get('/apply/apply-status'),
  /** Opens a shop and signs its owner in. With `from` 2 it only hands in an application. */
  applyRegister: post<Partial<Registration>, Partial<Login> & { applyId?: number }>('/apply/register'),
  renewCreate: post<
    { applyId: Code; miniOpenId: string },
    { applyId: number; needPay: number; paid: number; payAmount: number }
  >('/renew/create'),
  getRegisterFeePreview: get<{ inviteCode: string }, FeePreview>('/apply/register-fee-preview'),
  getRegisterInviteContext: get<void, InviteContext>('/apply/register-invite-context'),
  saveRegisterInvite: post<{ inviteCode: string }, FeePreview & { applyId: number }>('/apply/save-register-invite'),
  sendSmsW: changeByGet('/inform-user/send-sms'),
  regionTree: get<void, { tree: Region[] }>('/region/tree'),
  accountDet: get<void, { deadline: number }>('/merchant/login-account'),
  getAuthUrl: get('/wx-open/get-auth-url'),
  getIntroduce: get<Record<string, string>, { introduce?: { name: string; logoUrl: string } }>(
    '/merchant/introduce-shop',
  ),
  recentShop: get<void, { shopId: number; shopName: string }[]>('/admin/recent-shop'),
}
