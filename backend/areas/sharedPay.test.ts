// @vitest-environment node
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { cashierApi } from '../../src/api/cashier'
import { orderApi } from '../../src/api/order'
import { book } from '../money/ledger'
import { hashPassword } from '../people/passwords'
import { state, type ShopBooks } from '../shop'
import './sharedPay'
import { call, openShops, signIn, type SignedIn } from '../testing'

let owner: SignedIn
let shop: ShopBooks

afterEach(() => void vi.useRealTimers())
beforeEach(async () => {
  await openShops()
  owner = await signIn()
  shop = state.shops[0]!
})

it('takes a payment from the payer’s balance once, with their password only', async () => {
  const payer = shop.customers[0]!
  Object.assign(payer, { mobile: '13800000001', balancePay: 0, balanceGive: 0, debtAmount: 0, balance: 0 })
  book(shop, payer, 'balancePay', 100, { event: '充值', staffName: '' })
  const pay = (own = {}) =>
    owner(orderApi.fastPay, { prePrice: '30.5', payWay: 2, payPassword: '135790', requestId: 'a', ...own })

  expect(await pay()).toMatchObject({ code: 0, msg: '请先设置支付密码' })
  state.accounts[0]!.payPassword = hashPassword('135790')
  expect(await pay({ payPassword: '1' })).toMatchObject({ code: 0, msg: '支付密码错误' })
  expect(await pay({ prePrice: '1.' })).toMatchObject({ code: 1 })
  expect(await pay({ requestId: 'b' })).toMatchObject({ code: 1 })
  expect(await pay({ requestId: 'b' })).toMatchObject({ code: 1 })
  // Changed after its answer got lost, it is still the payment that was made.
  expect(await pay({ requestId: 'b', prePrice: '20' })).toMatchObject({ code: 0, msg: '这笔已经付过款了：¥30.5' })
  expect(payer.balance).toBe(68.5)
  expect(await pay({ requestId: 'c', prePrice: '99' })).toMatchObject({ code: 0, msg: '余额不足' })
  expect(shop.orders.at(-1)).toMatchObject({ status: 4, orderPrice: 30.5 })
})

it('books a payment over the messaging platform when it has arrived, with its address', async () => {
  // Without a city it is the shop's.
  const sent = { prePrice: '88', payWay: 0, requestId: 'a', sendType: 2, city: '', address: '运河天地' }
  const { data } = await owner(orderApi.fastPay, sent)
  expect(data.testPayment?.amount).toBe(88)
  const order = shop.orders.at(-1)!
  expect(order).toMatchObject({ status: 1, sendType: 0, fullAddress: '浙江省杭州市运河天地' })
  await owner(cashierApi.payTest, { id: data.testPayment!.id })
  expect(order).toMatchObject({ status: 2, payStatus: 1, onlinePay: 2 })
  expect(await owner(orderApi.fastPay, sent)).toMatchObject({ code: 0, msg: '这笔已经付过款了：¥88' })
})

it('lets guests leave so many payments open in an hour, while those who pay go on', async () => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 2, 8, 12) })
  const pay = (own = {}) => call(orderApi.fastPay, { store: 1, prePrice: '1', payWay: 0, ...own })
  for (let paid = 0; paid < 10; paid++) {
    await call(cashierApi.payTest, { id: (await pay()).data.testPayment!.id })
  }
  for (let open = 0; open < 199; open++) expect(await pay()).toMatchObject({ code: 1 })
  // One customer, who can't make up their mind.
  for (let taps = 0; taps < 5; taps++) expect(await pay({ requestId: 'a' })).toMatchObject({ code: 1 })
  const before = shop.orders.length
  expect(await pay()).toMatchObject({ code: 0, msg: '付款的人太多，请稍后再试，或请店员收款' })
  expect(shop.orders).toHaveLength(before)
  expect(await owner(orderApi.fastPay, { prePrice: '1', payWay: 0 })).toMatchObject({ code: 1 })
  vi.advanceTimersByTime(3600_000)
  expect(await pay()).toMatchObject({ code: 1 })
})

it('takes no other sum than the order asks for', async () => {
  const pay = (prePrice: string) => owner(orderApi.fastPay, { prePrice, payWay: 0, requestId: 'a' })
  const { id } = (await pay('1000')).data.testPayment!
  const order = shop.orders.at(-1)!
  expect((await pay('1000')).data.testPayment!.amount).toBe(1000)
  expect(shop.orders.at(-1)).toEqual(order)
  expect((await pay('0.01')).data.testPayment!.amount).toBe(0.01)
  expect(order.orderPrice).toBe(1000)
  Object.assign(order, { orderPrice: 1200, mainPay: 1200 })
  expect((await owner(cashierApi.payTest, { id })).msg).toContain('应付1200元')
  expect(order.payStatus).toBe(0)
})

it('sells a place in a class once', async () => {
  const place = { classId: 1, name: '小满', mobile: '13911112222', payWay: 4 }
  expect(await owner(orderApi.createPxClassOrder, place)).toMatchObject({ code: 1 })
  expect(shop.orders.at(-1)).toMatchObject({ status: 4, payWay: 4, orderPrice: 1280, bookName: '小满' })
  expect(await owner(orderApi.createPxClassOrder, place)).toMatchObject({ code: 0 })
})
