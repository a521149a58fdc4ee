/*
 * Answers the calls about a shop's own account: its profile, its money, closing it, and who may
 * join as an administrator. Money sits in four pots, 'balance', 'frozen', 'cash' and 'wallet';
 * handlers read a pot with moneyIn and book changes through moveMoney, and the lists turn
 * moneyRows into text with shown. Topping up the wallet takes two steps: the recharge handler only
 * asks for a payment, and the onPaid handler credits the amount once it has come in. Adding an
 * administrator takes two calls as well: the founder leaves a mobile number first, and the invited
 * person then binds their own account.
 */
import { accountApi } from '../../src/api/account'
import { adminApi2 } from '../../src/api/admin'
import { applyApi } from '../../src/api/apply'
import { authApi } from '../../src/api/auth'
import { carrierApi } from '../../src/api/carrier'
import { mainWalletApi } from '../../src/api/main-wallet'
import { shopApi } from '../../src/api/shop'
import { shopAdminApi } from '../../src/api/shop-admin'
import { type CashMove, shopMoneyApi } from '../../src/api/shop-money'
import { wxFreezeChangeApi } from '../../src/api/wx-freeze-change'
import { checkMobile } from '../../src/utils/check'
import { moneyText } from '../../src/utils/money'
import { total } from '../money/figures'
import { paged, period } from '../lists'
import { type Caller, moneyOf, on, onMoney, onOpen, refuse } from '../on'
import { membership } from '../money/membership'
import { once } from '../once'
import { privacyPolicy, serviceAgreement } from '../seed/agreements'
import { moneyIn, type MoneyRow, moneyRows, moveMoney, payoutAccount } from '../money/shopMoney'
import { invited } from '../people/invitations'
import { accountByMobile } from '../people/sessions'
import { joinStaff } from '../people/staff'
import { newId, shopById, state, stored } from '../shop'
import { nowText } from '../time'
import { askPayment, onPaid } from './cashier'

onOpen(authApi.getRegisterAgreement, () => ({ html: serviceAgreement }))
onOpen(authApi.getPrivacyAgreement, () => ({ html: privacyPolicy }))

// The demo shops may buy wholesale already.
onOpen(applyApi.openPfFn, () => undefined)

// Staff without finance get no balance or wxFreezeBalance at all, since spreading false adds no
// keys, and their cashAccount is empty. The cash and wallet figures go to everybody.
on(accountApi.mainMy, (_, { shop, staff, account }) => ({
  mainId: shop.info.merchantId,
  sjName: shop.info.merchantName,
  shopName: shop.info.shopName,
  shopImg: shop.info.avatar,
  adminName: account.name,
  adminMobile: account.mobile,
  lookMoney: staff.finance,
  ...(staff.finance && { balance: moneyIn(shop, 'balance'), wxFreezeBalance: moneyIn(shop, 'frozen') }),
  money: moneyIn(shop, 'cash'),
  walletBalance: moneyIn(shop, 'wallet'),
  cashAccount: staff.finance ? payoutAccount(shop).cashAccount : '',
  shopInfo: { deadline: membership(shop).deadline },
}))

onMoney(accountApi.applyCash, (_, { shop }) => {
  if (!payoutAccount(shop).cashAccount) refuse('您还没有设置提现账号')
  // The whole balance is withdrawn at once: with 80 in it, the move is -80 and nothing stays
  // behind. Zero or less is refused, so no empty withdrawal gets booked.
  const amount = moneyIn(shop, 'balance')
  if (amount <= 0) refuse('没有可提现的余额')
  moveMoney(shop, 'balance', -amount, { event: '提现', capitalType: 6 })
})

interface CloseRequest {
  id: number
  mobile: string
  remark: string
  accountId: number
  addTime: string
}

/**
 * Kept per shop, with at most one request for each account.
 */
const closeRequests = stored('closeRequests', (): CloseRequest[] => [])

// Works without a login: only when the caller brings no account is one looked up by the mobile
// number sent.
onOpen(accountApi.applyClose, ({ mobile = '', remark = '' }, { account = accountByMobile(mobile) }) => {
  if (!checkMobile(mobile)) refuse('请输入正确手机号')
  if (!remark) refuse('请填写注销原因')
  // Without an account the lookup uses 0, and the account!.id below relies on no shop being found
  // for it.
  const shop = shopById(account?.currentShopId ?? 0) ?? refuse('该手机号还没有注册')
  const asked = { mobile, remark: remark.slice(0, 500), accountId: account!.id, addTime: nowText() }
  // Anybody may ask, and as often as they like: it stays one request.
  const before = closeRequests(shop).find(({ accountId }) => accountId === asked.accountId)
  // The held request keeps its id, while the newest number, reason and time replace the old ones.
  if (before) Object.assign(before, asked)
  else closeRequests(shop).push({ id: newId(), ...asked })
})

/** Somebody opens the till. */
const moveCash = (event: string, io: 1 | -1) => (query: Partial<CashMove>, caller: Caller) => {
  const { shop } = caller
  // Wrapped in a function so that once decides whether it runs: a repeat under the same requestId
  // must not book the cash twice.
  function move() {
    // Zero is falsy, so it is refused just like a missing amount.
    const value = moneyOf(query.amount, '请填写金额') || refuse('请填写金额')
    const left = moneyIn(shop, 'cash')
    // Only taking out is limited, and the till may be emptied: with 100 in it, 100 passes and
    // 100.01 does not.
    if (io < 0 && value > left) refuse(`现金不足，现有${moneyText(left)}元`)
    // The sign comes from io, so taking out 50 is booked as -50.
    moveMoney(shop, 'cash', io * value, { event, remark: (query.remark ?? '').slice(0, 50) })
  }
  return once(caller, query.requestId, move, (said) => `${event} ${said}`)
}
on(shopMoneyApi.inMoney, moveCash('存入现金', 1))
on(shopMoneyApi.outMoney, moveCash('提取现金', -1))

/**
 * Sends left, the figure held on the row, under the name balance, and both sums as text.
 */
const shown = ({ amount, left, ...row }: MoneyRow) => ({
  ...row,
  amount: moneyText(amount),
  balance: moneyText(left),
})

on(shopMoneyApi.changeList, (query, { shop }) => paged(moneyRows(shop, 'cash').map(shown), query))

on(mainWalletApi.getMainWalletChangeList, (query, { shop }) => {
  const { has } = period(query)
  // Rows of the period feed the totals, and the narrower rows below feed only the list. Choosing a
  // capitalType therefore leaves totalRecharge and totalConsume as they are.
  const inTime = moneyRows(shop, 'wallet').filter(({ addTime }) => has(addTime))
  // The filter may arrive as text, hence Number; an empty one lets every kind through.
  const rows = inTime.filter(({ capitalType }) => !query.capitalType || capitalType === Number(query.capitalType))
  const sum = (some: MoneyRow[]) => total(some, ({ amount }) => amount)
  return {
    ...paged(rows.map(shown), query),
    summary: {
      totalRecharge: sum(inTime.filter(({ capitalType }) => capitalType === 86)),
      totalConsume: sum(inTime.filter(({ io }) => !io)),
      walletBalance: moneyIn(shop, 'wallet'),
    },
  }
})

onMoney(wxFreezeChangeApi.getWxFreezeChangeList, (query, { shop }) => {
  const { has } = period(query)
  // An io of 0 is a real choice, so only undefined means both directions; a plain truth test would
  // drop a numeric 0.
  const rows = moneyRows(shop, 'frozen')
    .filter(({ addTime, io }) => has(addTime) && (query.io === undefined || io === Number(query.io)))
    .map((row) => ({ ...shown(row), wxFreezeBalance: moneyText(row.left) }))
  // The summary holds what is frozen now, whatever period was asked for.
  return { ...paged(rows, query), summary: { wxFreezeBalance: moneyIn(shop, 'frozen') } }
})

on(mainWalletApi.mainWalletRecharge, ({ amount }, caller) => {
  const value = moneyOf(amount, '请输入充值金额') || refuse('请输入充值金额')
  // Exactly 50000 still passes.
  if (value > 50000) refuse('单笔充值不能超过50000元')
  // Nothing is credited yet. The kind 'wallet' leads the payment to the onPaid handler registered
  // under the same word.
  return askPayment(caller, { kind: 'wallet', recordId: newId(), title: '钱包充值', amount: value })
})

// The type 86 must match the one that the wallet list adds up as totalRecharge.
onPaid('wallet', (shop, { amount }) => moveMoney(shop, 'wallet', amount, { event: '微信充值', capitalType: 86 }))

on(shopApi.modifySjName, ({ name }, { shop }) => {
  const merchantName = String(name ?? '').trim()
  if (!merchantName) refuse('请填写门店名称')
  // Each shop carries its own copy of the merchant's name, so all shops with this merchantId are
  // changed together; otherwise the branches would show different names.
  for (const { info } of state.shops) if (info.merchantId === shop.info.merchantId) info.merchantName = merchantName
})

// The messaging platform's stand-in knows only the person who is signed in.
on(adminApi2.getWxPhone, (_, { account }) => ({ mobile: account.mobile }))
on(adminApi2.getWxInfo, (_, { account }) => ({ id: account.id, name: account.name }))

on(shopAdminApi.prepareBind, ({ mobile = '' }, { shop, staff }) => {
  if (!staff.founder) refuse('只有店主可以邀请管理员')
  if (!checkMobile(mobile)) refuse('请输入正确手机号')
  // This only remembers the number. Nobody joins until generateAdmin finds it here.
  invited(shop).push(mobile)
})

on(shopAdminApi.generateAdmin, ({ shopId, recommendAdminId, adminId, mobile, name }, { account }) => {
  const shop = shopById(Number(shopId)) ?? refuse('门店不存在')
  // The inviter has to be an active founder of this very shop; the ids are turned into numbers
  // before they are compared.
  const owner = shop.staff.find((one) => one.adminId === Number(recommendAdminId) && one.status === 1 && one.founder)
  // From here on mobile equals the signed-in account's own number, so the invitation below cannot
  // be used by somebody else who merely names it.
  if (Number(adminId) !== account.id || mobile !== account.mobile) refuse('请用本人的账号绑定')
  // Only staff with status 1 count as members, so a person whose entry has another status can be
  // bound again.
  if (shop.staff.some((one) => one.adminId === account.id && one.status === 1)) refuse('您已经是这家店的管理员')
  if (!owner || !invited(shop).includes(mobile)) refuse('请店主先邀请您的手机号')
  joinStaff(shop, account, { name: name || account.name })
})

// The demo's phone. Its one-click login opens only what the demo password opens anyway.
onOpen(carrierApi.testNumber, () => ({ mobile: state.accounts[0]?.mobile ?? '' }))
