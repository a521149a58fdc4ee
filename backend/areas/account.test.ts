// @vitest-environment node
import { beforeEach, expect, it } from 'vitest'
import { accountApi } from '../../src/api/account'
import { authApi } from '../../src/api/auth'
import { cashierApi } from '../../src/api/cashier'
import { mainWalletApi } from '../../src/api/main-wallet'
import { orderApi } from '../../src/api/order'
import { shopApi } from '../../src/api/shop'
import { shopAdminApi, shopAdminApi2 } from '../../src/api/shop-admin'
import { shopMoneyApi } from '../../src/api/shop-money'
import { yuan } from '../../src/utils/money'
import { demoPayCodes } from '../orders/payment'
import './account'
import { state } from '../shop'
import { call, openShops, signIn, type SignedIn } from '../testing'

let owner: SignedIn

// Every test gets fresh shops, so it may empty the till or the balance. The login comes second,
// because it has to belong to the state just opened.
beforeEach(async () => {
  await openShops()
  owner = await signIn()
})

/**
 * Asks the server anew each time, so a figure fetched earlier stays as it was and can serve for
 * comparison.
 */
const account = async () => (await owner(accountApi.mainMy)).data

it('books cash once, however often the request comes, and never more than there is', async () => {
  const { money } = await account()
  const put = { amount: '0.10', remark: '零钱', requestId: 'a' }
  await owner(shopMoneyApi.inMoney, put)
  await owner(shopMoneyApi.inMoney, put)
  await owner(shopMoneyApi.inMoney, { ...put, requestId: 'b' })
  // Three requests but two requestIds: the repeated 'a' is booked once, so 0.10 comes in twice,
  // making 0.20 and not 0.30.
  expect((await account()).money).toBe(yuan(money + 0.2))

  for (const amount of ['', '0', '-5', '1.234', '1.2.3', 'abc']) {
    expect(await owner(shopMoneyApi.outMoney, { amount })).toMatchObject({ code: 0, msg: '请填写金额' })
  }
  expect((await owner(shopMoneyApi.outMoney, { amount: money + 1 })).msg).toContain('现金不足')
  // Taking out exactly what is there is allowed and leaves 0; only more than that is refused.
  expect((await owner(shopMoneyApi.outMoney, { amount: yuan(money + 0.2) })).code).toBe(1)
  expect((await account()).money).toBe(0)
})

it('has 45 changes of cash to start with, each following from the one before', async () => {
  // A page of 100 holds all 45 changes, so the chain can be followed to its beginning.
  const { data } = await owner(shopMoneyApi.changeList, { tx: 0, pageSize: 100 })
  expect(data).toMatchObject({ totalNum: 45, moreData: false })
  expect(Number(data.list[0]!.balance)).toBe((await account()).money)
  // The newest change comes first, so the balance before a change is that of the next row, and 0
  // for the oldest. With 100 before and 20 going out, the row must show 80.
  data.list.forEach(({ amount, balance, io }, index) => {
    const before = Number(data.list[index + 1]?.balance ?? 0)
    expect(Number(balance)).toBe(yuan(before + (io ? 1 : -1) * Number(amount)))
  })
})

it('shows the balance only to those who may see money', async () => {
  const assistant = await signIn('13800000002')
  const { data } = await assistant(accountApi.mainMy)
  expect(data).toMatchObject({ lookMoney: 0, money: expect.any(Number) })
  // The field is left out altogether: a balance of 0 would look like a real figure. The cash in
  // the till is still shown.
  expect(data).not.toHaveProperty('balance')
  // The assistant tries first, while there is still a balance to withdraw, so the refusal is due
  // to the missing right and not to an empty account.
  expect((await assistant(accountApi.applyCash)).code).toBe(0)
  expect((await owner(accountApi.applyCash)).code).toBe(1)
  expect((await account()).balance).toBe(0)
})

it('adds to the balance what customers pay by code, not what went into the till', async () => {
  const { balance } = await account()
  const bill = { zjGathering: 1, isCashier: 1, modifyPrice: 12.34, sendType: 1, hasPay: 0 }
  await owner(orderApi.createOrder, { ...bill, hasPay: 1, payWay: 4 })
  const { id } = (await owner(orderApi.createOrder, bill)).data as { id: number }
  await owner(orderApi.codePay, { id, authCode: demoPayCodes.paid })
  // Two bills of 12.34 were paid, but only the one paid by code counts here: the balance grows by
  // 12.34, not by 24.68.
  expect((await account()).balance).toBe(yuan(balance! + 12.34))
  expect((await owner(orderApi.getDetB, { id })).data.settled).toBe(1)
})

it('begins with the same money, whenever somebody first looks at it', async () => {
  const morning = await account()
  await openShops()
  owner = await signIn()
  // This time a sale comes before the first look at the account. All fields are compared, so none
  // of the opening figures may depend on what happened before that look.
  const bill = { zjGathering: 1, isCashier: 1, modifyPrice: 12.34, sendType: 1, getGoods: 1 }
  await owner(orderApi.createOrder, { ...bill, hasPay: 1, payWay: 0 })
  expect(await account()).toEqual(morning)
})

it('fills the wallet when the recharge has been paid, once', async () => {
  const { walletBalance } = await account()
  expect((await owner(mainWalletApi.mainWalletRecharge, { amount: 50000.01 })).code).toBe(0)
  const { id } = (await owner(mainWalletApi.mainWalletRecharge, { amount: 300 })).data.testPayment!
  // Asking for a recharge only opens a payment. The wallet must not grow until that is paid.
  expect((await account()).walletBalance).toBe(walletBalance)
  await owner(cashierApi.payTest, { id })
  // A payment may be reported twice. The second report must add nothing, so the wallet ends 300
  // higher, not 600.
  await owner(cashierApi.payTest, { id })
  expect((await account()).walletBalance).toBe(walletBalance + 300)
})

it('renames the business in all of its shops, never to nothing', async () => {
  // A name of nothing but a space counts as empty.
  expect((await owner(shopApi.modifySjName, { name: ' ' })).msg).toBe('请填写门店名称')
  await owner(shopApi.modifySjName, { name: '花&艺=100%店#1+2' })
  expect((await account()).sjName).toBe('花&艺=100%店#1+2')
})

it('lets in by one click only where the demo password does', async () => {
  const oneClick = (mobile: string) => call(authApi.phoneLogin, { openid: 'test', access_token: mobile })
  expect((await oneClick('13800000001')).data.token).toBeTruthy()
  // An unknown number is no error: the answer has code 1 and an empty token, so success must be
  // judged by the token.
  expect(await oneClick('13911112222')).toMatchObject({ code: 1, data: { token: '' } })
})

it('binds an administrator whom the owner has invited, and nobody else', async () => {
  const buyer = await signIn('13800000003')
  const form = { shopId: 1, recommendAdminId: 1, adminId: 3, mobile: '13800000003', name: '子涵' }
  // Each of the first two forms differs from the good one in a single field, the shop or the
  // administrator, so each check is tested by itself.
  expect((await buyer(shopAdminApi.generateAdmin, { ...form, shopId: 2 })).code).toBe(0)
  expect((await buyer(shopAdminApi.generateAdmin, { ...form, adminId: 2 })).code).toBe(0)
  expect((await buyer(shopAdminApi.generateAdmin, form)).code).toBe(1)

  const { id } = state.shops[0]!.staff.find(({ adminId }) => adminId === 3)!
  expect((await owner(shopAdminApi2.delStaff, { id })).code).toBe(1)
  // The same form worked a moment ago. Once the owner has removed the person, it takes a new
  // invitation to come back.
  expect(await buyer(shopAdminApi.generateAdmin, form)).toMatchObject({ code: 0, msg: '请店主先邀请您的手机号' })
})
