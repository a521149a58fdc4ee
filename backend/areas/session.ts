/*
 * Signs people in and out of the shop app. Password, SMS code and carrier token each lead to an
 * account, and signIn turns that into a session and the data the app starts with. Handlers under
 * onOpen also run without a login, so they can't count on an account; those under on get a
 * signed-in caller. Guesses are counted by mobile and phone together through guesserAt, and
 * signing out remembers the phone for that account. The current shop belongs to the session, so
 * switching shops moves one session.
 */
import { adminApi } from '../../src/api/admin'
import { authApi } from '../../src/api/auth'
import { merchantApi } from '../../src/api/merchant'
import type { Login } from '../../src/records/shop'
import { checkMobile } from '../../src/utils/check'
import { on, onOpen, refuse, reply, type Caller } from '../on'
import { mustKnow } from '../people/guesses'
import { checkPassword, hashPassword } from '../people/passwords'
import {
  accountByMobile,
  closeOtherSessions,
  closeSession,
  findCaller,
  guesserAt,
  moveSession,
  openSession,
  rememberPhone,
  shopsOf,
} from '../people/sessions'
import { branchFor } from '../people/shops'
import { sendSmsCode, takeSmsCode } from '../people/smsCodes'
import { demoPassword } from '../seed/people'
import type { Account } from '../shop'

/**
 * Takes just the part of a caller that findCaller's result and a full caller share, so a new login
 * and a resumed one answer alike. Of the payment password it tells no more than whether one is
 * set, as 1 or 0.
 */
function login({ token, account, staff, shop }: Omit<Caller, 'files' | 'origin'>, origin: string): Login {
  const { id, name, mobile, avatar } = account
  const { onlyCg, pfShopId, reachVip } = shop.info
  return {
    token,
    // The account's other phones may have gone on to another shop.
    admin: { id, name, mobile, avatar, currentShopId: shop.id },
    shopId: shop.id,
    shopAdminId: staff.id,
    onlyCg,
    pfShopId,
    reachVip,
    payPassword: account.payPassword ? 1 : 0,
    imgUploadApi: `${origin}/api/upload/save-file`,
  }
}

/**
 * An account without a shop is refused like a missing one. That check has to come before
 * openSession, since a session needs a shop to stand in; it is also why findCaller's result is
 * taken as present.
 */
export function signIn(account: Account | undefined, deviceId: string | undefined, origin: string): Login {
  if (!account || !shopsOf(account).length) return refuse('请先注册')
  return login(findCaller(openSession(account, deviceId))!, origin)
}

const checkedMobile = (mobile = '') => (checkMobile(mobile) ? mobile : refuse('请输入正确手机号'))

// An unknown number and a wrong password get the same message. The guess is counted under the
// account's mobile, joined with the phone it comes from.
onOpen(merchantApi.appLogin, ({ mobile, password = '', deviceId }, { origin }) => {
  const wrong = '手机号或密码错误，请重新输入'
  const account = accountByMobile(checkedMobile(mobile)) ?? refuse(wrong)
  mustKnow('password', guesserAt(account.mobile, deviceId), () => checkPassword(password, account.password), wrong)
  return signIn(account, deviceId, origin)
})

onOpen(merchantApi.sendLoginSms, ({ mobile }) => {
  const account = accountByMobile(checkedMobile(mobile)) ?? refuse('该手机号还没有注册')
  sendSmsCode(account.mobile, 'login')
})

// The code is taken before the account is looked up, so a wrong code ends the call here. A number
// without an account gets its refusal from signIn.
onOpen(merchantApi.smsLogin, ({ mobile = '', code = '', deviceId }, { origin }) => {
  takeSmsCode(checkedMobile(mobile), 'login', code, guesserAt(mobile, deviceId))
  return signIn(accountByMobile(mobile), deviceId, origin)
})

// The demo's carrier vouches for a number by naming it. That opens only what the demo password opens anyway.
onOpen(authApi.phoneLogin, ({ access_token = '', deviceId }, { origin }) => {
  const account = accountByMobile(access_token)
  if (!account) return reply({ data: { token: '' } })
  if (!checkPassword(demoPassword, account.password)) return refuse('密码已修改，请用密码或短信登录')
  return signIn(account, deviceId, origin)
})

// Answers with the token the caller already has and opens no new session.
on(merchantApi.hasTokenAutoLogin, (_, caller) => login(caller, caller.origin))

// Trimming serves the check for blank input alone: the password is hashed as typed, with any
// spaces around it. The token passed along tells closeOtherSessions which session is to stay open.
on(adminApi.modifyPassword, ({ password = '' }, { account, token }) => {
  if (!password.trim()) refuse('请输入新密码')
  account.password = hashPassword(password)
  closeOtherSessions(account, token)
  return reply({ msg: '修改成功' })
})

// Open, for the phone that asks again because the answer got lost: its login has ended by then.
onOpen(adminApi.clearLogin, ({ deviceId }, { account, token }) => {
  // A repeated sign-out finds no login and ends quietly, so the phone gets a success both times.
  if (!account || !token) return
  rememberPhone(account, deviceId)
  closeSession(token)
})

on(merchantApi.shopAll, (_, { account }) => shopsOf(account).map(({ info }) => info))

// The shop may come as shopId or as id, and shopId wins when both are there. branchFor looks it up
// for this caller before the session moves.
on(merchantApi.toggleShop, ({ id, shopId = id }, caller) =>
  moveSession(caller.token, caller.account, branchFor(caller, shopId).id),
)
