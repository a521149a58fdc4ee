// @vitest-environment node
import { beforeEach, expect, it } from 'vitest'
import { cashierApi } from '../../src/api/cashier'
import { orderApi } from '../../src/api/order'
import { book } from '../money/ledger'
import { hashPassword } from '../people/passwords'
import { state, type ShopBooks } from '../shop'
import './sharedPay'
import { call, openShops, signIn, type SignedIn } from '../testing'

let owner: SignedIn
let shop: ShopBooks

// openShops has to come first: the sign-in and the shop taken here both rest on the state it sets
// up.
beforeEach(async () => {
  await openShops()
  owner = await signIn()
  shop = state.shops[0]!
})

it('takes a payment from the payer’s balance once, with their password only', async () => {
  // fastPay finds the payer by the mobile of the signed-in account, so this customer gets that
  // number. The balances start from zero and the 100 comes in through book, which leaves a known
  // sum to count down from.
  const payer = shop.customers[0]!
  Object.assign(payer, { mobile: '13800000001', balancePay: 0, balanceGive: 0, debtAmount: 0, balance: 0 })
  book(shop, payer, 'balancePay', 100, { event: '充值', staffName: '' })
  const pay = (own = {}) =>
    owner(orderApi.fastPay, { prePrice: '30.5', payWay: 2, payPassword: '135790', requestId: 'a', ...own })

  expect(await pay()).toMatchObject({ code: 0, msg: '请先设置支付密码' })
  state.accounts[0]!.payPassword = hashPassword('135790')
  expect(await pay({ payPassword: '1' })).toMatchObject({ code: 0, msg: '支付密码错误' })
  // An amount still ending in its point is taken as 1. The refused tries before it had the same
  // requestId and didn't use it up.
  expect(await pay({ prePrice: '1.' })).toMatchObject({ code: 1 })
  expect(await pay({ requestId: 'b' })).toMatchObject({ code: 1 })
  // The same request with the same content succeeds again without taking money.
  expect(await pay({ requestId: 'b' })).toMatchObject({ code: 1 })
  // Changed after its answer got lost, it is still the payment that was made.
  expect(await pay({ requestId: 'b', prePrice: '20' })).toMatchObject({ code: 0, msg: '这笔已经付过款了：¥30.5' })
  // 100 − 1 − 30.5 = 68.5: of the calls named 'b', one alone was charged.
  expect(payer.balance).toBe(68.5)
  // 99 is more than the 68.5 left. It is refused before an order is made, so the last order is
  // still the one over 30.5.
  expect(await pay({ requestId: 'c', prePrice: '99' })).toMatchObject({ code: 0, msg: '余额不足' })
  expect(shop.orders.at(-1)).toMatchObject({ status: 4, orderPrice: 30.5 })
})

it('books a payment over the messaging platform when it has arrived, once and with its address', async () => {
  // Without a city it is the shop's.
  const sent = { prePrice: '88', payWay: 0, requestId: 'a', sendType: 2, city: '', address: '运河天地' }
  const before = shop.orders.length
  const ask = async (own = {}) => (await owner(orderApi.fastPay, { ...sent, ...own })).data.testPayment!
  // Both payments carry the requestId 'a' but different amounts. Asking is allowed twice;
  // whichever is paid first becomes the order.
  const [first, other] = [await ask(), await ask({ prePrice: '0.01' })]
  expect([first.amount, other.amount]).toEqual([88, 0.01])
  // Asking for a payment writes no order yet.
  expect(shop.orders).toHaveLength(before)
  const pay = ({ id }: { id: string }) => owner(cashierApi.payTest, { id })
  // Word of the same payment may arrive twice. Both calls succeed, and the count below shows a
  // single new order.
  for (let tries = 0; tries < 2; tries++) expect(await pay(first)).toMatchObject({ code: 1 })
  expect(shop.orders).toHaveLength(before + 1)
  // The form's sendType 2 is stored as 0 in the order. Province and city come from the shop, since
  // an address was sent without a city.
  expect(shop.orders.at(-1)).toMatchObject({
    status: 2,
    payStatus: 1,
    onlinePay: 2,
    orderPrice: 88,
    sendType: 0,
    fullAddress: '浙江省杭州市运河天地',
  })
  const paid = { code: 0, msg: '这笔已经付过款了：¥88' }
  // The second payment belongs to a request that has been paid, so it is refused with the amount
  // that was booked. Asking anew under that requestId gets the same answer.
  expect(await pay(other)).toMatchObject(paid)
  expect(await owner(orderApi.fastPay, sent)).toMatchObject(paid)
})

it('keeps nothing of guests who ask to pay and don’t, and lets all others pay meanwhile', async () => {
  const ask = async (prePrice = '1') =>
    (await call(orderApi.fastPay, { store: 1, prePrice, payWay: 0 })).data.testPayment!
  // Asked for before the 300 others and paid after them: a crowd of open payments must not push
  // out an earlier one.
  const early = await ask('45.5')
  const before = JSON.stringify(shop)
  for (let open = 0; open < 300; open++) await ask()
  // Comparing the whole shop as text catches anything an unpaid request might leave in it, not
  // just orders.
  expect(JSON.stringify(shop)).toBe(before)
  expect(await call(cashierApi.payTest, early)).toMatchObject({ code: 1 })
  expect(shop.orders.at(-1)).toMatchObject({ status: 4, orderPrice: 45.5, customName: '散客' })

  // Nobody writes a payment of their own.
  const { id } = await ask()
  // From the 43rd character on, the id holds the payment as base64url text. The amount is changed
  // from 1 to 9 while the front part stays as it was; the two no longer belong together, and the
  // id must be refused.
  const text = Buffer.from(id.slice(43), 'base64url').toString().replace('"amount":1', '"amount":9')
  const forged = id.slice(0, 43) + Buffer.from(text).toString('base64url')
  expect(await call(cashierApi.payTest, { id: forged })).toMatchObject({ code: 0, msg: '支付单不存在' })
})

it('sells a place in a class once', async () => {
  const place = { classId: 1, name: '小满', mobile: '13911112222', payWay: 4 }
  expect(await owner(orderApi.createPxClassOrder, place)).toMatchObject({ code: 1 })
  expect(shop.orders.at(-1)).toMatchObject({ status: 4, payWay: 4, orderPrice: 1280, bookName: '小满' })
  // The same person can't take the same place again, even with a request that is alike in every
  // field.
  expect(await owner(orderApi.createPxClassOrder, place)).toMatchObject({ code: 0 })
})
