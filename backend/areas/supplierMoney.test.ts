// @vitest-environment node
import { beforeEach, expect, it } from 'vitest'
import { cashierApi } from '../../src/api/cashier'
import { cgRefundApi } from '../../src/api/cg-refund'
import { clearApi } from '../../src/api/clear'
import { customRechargeApi } from '../../src/api/custom-recharge'
import { ghsApi } from '../../src/api/ghs'
import { purchaseApi } from '../../src/api/purchase'
import { PayWay } from '../../src/records/order'
import type { Supplier } from '../../src/records/supplier'
import { yuan } from '../../src/utils/money'
import { accountRows } from '../purchases/account'
import { endClears } from '../purchases/clears'
import { payPurchase, placePurchase } from '../purchases/ordering'
import { amountsOf, findPurchase, type HeldPurchase, owing, purchases, withDebt } from '../purchases/purchases'
import { shopOfSupplier } from '../people/suppliers'
import { state, type ShopBooks } from '../shop'
import { call, openShops, signIn, type SignedIn } from '../testing'
import './supplierMoney'

let owner: SignedIn
let shop: ShopBooks
let supplier: Supplier

// Every test gets newly opened shops and a new login, as the tests move balances and debts that
// would otherwise carry over.
beforeEach(async () => {
  await openShops()
  owner = await signIn()
  shop = state.shops[0]!
  supplier = shop.suppliers[0]!
  // From nothing, so that the figures below can be read.
  supplier.balance = 0
})

/**
 * One piece at the given price, so the purchase costs exactly unitPrice. It's placed but neither
 * paid nor put on account yet.
 */
function place(unitPrice: number): HeldPurchase {
  const { id: productId } = shopOfSupplier(supplier)!.materials[0]!
  return placePurchase(shop, supplier, '林晓月', [{ productId, unitType: 0, num: 1, unitPrice }])
}

function owe(unitPrice: number): HeldPurchase {
  const purchase = place(unitPrice)
  payPurchase(shop, purchase, { payWay: PayWay.debt })
  return purchase
}

/**
 * Looks the purchase up again by id, so the debt is read from the books as they are now.
 */
const left = ({ id }: HeldPurchase) => amountsOf(findPurchase(shop, id)).remainDebtPrice
/**
 * The last part of the payment address is the id of the payment. It's confirmed through call,
 * without the owner's login.
 */
const pay = (url = '') => call(cashierApi.payTest, { id: url.split('/').at(-1) })

/**
 * This only starts a recharge. The balance moves once the returned url is given to pay.
 */
async function recharge(actPrice: string) {
  const form = { actPrice, payWay: 0, cashier: 1, ghsId: supplier.id, salt: supplier.salt }
  return (await owner(customRechargeApi.rechargeFn, form)).data
}

const makeBill = (...chosen: HeldPurchase[]) =>
  owner(purchaseApi.purchaseClearCreateOrder, { purchaseIds: chosen.map(({ id }) => id).join(), ghsId: supplier.id })

it('keeps one account for each supplier: its log, its debts and its balance tell the same', () => {
  // The first supplier is skipped: beforeEach sets its balance to 0 without a log entry, so its
  // account no longer adds up.
  for (const { id, balance } of shop.suppliers.slice(1)) {
    expect(accountRows(shop).findLast(({ ghsId }) => ghsId === id)?.balance ?? 0).toBe(balance)
    const owed = owing(shop, id).reduce((sum, purchase) => yuan(sum + left(purchase)), 0)
    // A negative balance is what the shop owes; with credit or at zero, no purchase may have debt
    // left.
    expect(owed).toBe(Math.max(0, -balance))
  }
})

it('lets a recharge pay the oldest debts, once, and keeps the rest for the next purchase', async () => {
  const [older, newer] = [owe(100), owe(80)]
  const { url, orderSn } = await recharge('130')
  expect((await owner(customRechargeApi.rechargePayStatus, { orderSn })).data.payStatus).toBe(0)
  // Starting the recharge changes nothing yet: the balance is still the 100 and 80 owed.
  expect(supplier.balance).toBe(-180)
  await pay(url)
  // Confirming the same payment again must not book it twice.
  await pay(url)
  expect((await owner(customRechargeApi.rechargePayStatus, { orderSn })).data.payStatus).toBe(1)
  // The 130 clears the older 100 and takes 30 off the newer 80, which leaves 50.
  expect([supplier.balance, left(older), left(newer)]).toEqual([-50, 0, 50])

  // Of the 70.5, 50 ends the last debt and 20.5 stays as credit.
  await pay((await recharge('70.5')).url)
  expect([supplier.balance, left(newer)]).toEqual([20.5, 0])
  // 21 is just more than the credit of 20.5 and is refused whole, while 20 goes through and leaves
  // 0.5.
  const next = place(21)
  expect(await owner(purchaseApi.purchaseCustomBalancePay, { orderSn: next.orderSn })).toMatchObject({ code: 0 })
  const last = place(20)
  const paid = await owner(purchaseApi.purchaseCustomBalancePay, { orderSn: last.orderSn })
  expect(paid.data).toEqual({ id: last.id })
  expect(await owner(purchaseApi.purchaseCustomBalancePay, { orderSn: last.orderSn })).toMatchObject({ code: 0 })
  expect(supplier.balance).toBe(0.5)
  const { list } = (await owner(ghsApi.balanceChangeList, { ghsId: supplier.id, page: 1 })).data
  expect(list[0]).toMatchObject({ event: '余额付款', io: 0, amount: 20, balance: 0.5 })
  const debts = (await owner(ghsApi.debtChangeList, { ghsId: supplier.id, page: 1 })).data.list
  // The debt log names only the 50 of the recharge that went to debts, not the full 70.5.
  expect(debts[0]).toMatchObject({ event: '充值', io: 0, amount: 50, balance: 0 })
})

it('gives money back that a claim frees, to the next debt', () => {
  // The credit of 60 goes into the first purchase and leaves 40 of its 100 open; the second stays
  // fully owed, so the balance is then -90.
  supplier.balance = 60
  const [first, second] = [owe(100), owe(50)]
  expect([left(first), left(second)]).toEqual([40, 50])
  // The change runs inside withDebt, so the debts are settled anew around it. The first purchase
  // now costs 30 but has had 60, and the 30 set free bring the second from 50 down to 20.
  withDebt(shop, first, () => (first.discountAmount = 70))
  expect([supplier.balance, left(first), left(second)]).toEqual([-20, 0, 20])
})

it('settles the chosen purchases by one bill, and none twice', async () => {
  const [older, newer, third] = [owe(100), owe(80), owe(10)]
  const { id } = (await makeBill(newer, third)).data
  // One shared purchase is enough: the request returns the open bill instead of making a second
  // one.
  expect((await makeBill(older, newer)).data).toEqual({ hasUnComplete: 1, id })
  const bill = (await owner(clearApi.detail, { id })).data
  expect(bill).toMatchObject({ status: 1, actPrice: 90 })
  const start = async () =>
    (await owner(purchaseApi.purchaseClearAliPay, { orderSn: bill.orderSn, payWay: 1 })).data.payUrl
  // Both payments are started while the bill is open, so the refusal has to come when the second
  // one is confirmed.
  const [one, other] = [await start(), await start()]
  await pay(one)
  expect(await pay(other)).toMatchObject({ code: 0, msg: '结账单已结清' })
  expect((await owner(clearApi.detail, { id })).data).toMatchObject({ status: 2, actPrice: 90 })
  // Only the chosen purchases are settled, although an older debt exists: of 190 owed, 90 is paid
  // and the older 100 stays.
  expect([supplier.balance, left(older), left(newer), left(third)]).toEqual([-100, 100, 0, 0])
  const claim = { id: newer.id, refundType: 2, price: '10', product: '[]', imgList: '[]' }
  expect(await owner(cgRefundApi.createRefund, claim)).toMatchObject({ code: 0, msg: '已结账的订单不能售后' })
  const { list } = (await owner(ghsApi.balanceChangeList, { ghsId: supplier.id })).data
  expect(list[0]).toMatchObject({ io: 1, amount: 90, balance: -100, clearId: id, clearAmount: 90 })
})

it('frees the purchases of a bill that nobody paid in time', async () => {
  const purchase = owe(100)
  const { id } = (await makeBill(purchase)).data
  // A moment far ahead makes the open bill overdue. It ends with status 3, where a paid one has 2.
  endClears('9999')
  expect((await owner(clearApi.detail, { id })).data.status).toBe(3)
  // No hasUnComplete in the reply means that a new bill was made, so the purchase was free again.
  expect((await makeBill(purchase)).data.hasUnComplete).toBeUndefined()
  // A bill that is paid through the cashier is none that somebody's word settles.
  expect(await owner(clearApi.hasWxPay, { id })).toMatchObject({ code: 0 })
})

it('ends a bill at once when a recharge has paid for its purchases', async () => {
  const { id } = (await makeBill(owe(100))).data
  // The recharge pays the debt itself, which leaves the bill nothing to settle. It ends with
  // status 3, not as paid.
  await pay((await recharge('100')).url)
  expect((await owner(purchaseApi.purchaseClearGetUnClear, { ghsId: supplier.id })).data).toEqual({})
  expect((await owner(clearApi.detail, { id })).data.status).toBe(3)
})

it('books what was paid outside of the app, also when the bill has become cheaper meanwhile', async () => {
  const purchase = owe(100)
  const { id } = (await makeBill(purchase)).data
  const bills = async () => (await owner(purchaseApi.getDetail, { id: purchase.id })).data.orderClearList
  expect(await bills()).toMatchObject([{ clearId: id, amount: 100 }])
  await pay((await recharge('30')).url)
  // From here the supplier takes no online payment: the recharge is refused, and the bill can be
  // settled by reporting a payment made elsewhere.
  supplier.live = 0
  const online = { actPrice: '30', payWay: 0, cashier: 1 as const, ghsId: supplier.id, salt: supplier.salt }
  expect(await owner(customRechargeApi.rechargeFn, online)).toMatchObject({ code: 0, msg: '该批发店不支持在线付款' })
  // The bill was made for 100 and 70 is still due after the recharge. A price below what is due or
  // above the original is refused.
  for (const shownPrice of [60, 100.01])
    expect(await owner(clearApi.hasWxPay, { id, shownPrice })).toMatchObject({ code: 0 })
  expect(await owner(clearApi.hasWxPay, { id, shownPrice: 100 })).toMatchObject({ code: 1 })
  // The 100 reported is booked in full: 70 pays the purchase and 30 stays as credit.
  expect([supplier.balance, left(purchase)]).toEqual([30, 0])
})

it('lets guests pay an order with its salt, online alone', async () => {
  const { id, salt, orderSn } = place(30)
  const { data } = await call(purchaseApi.getDetail, { id, salt })
  // The salt opens the order to a guest, but the ways to pay from the shop's account are hidden
  // and its balance reads 0.
  expect(data).toMatchObject({ showBalancePay: 0, hasDebtPay: '0', balance: 0 })
  expect(await call(purchaseApi.purchaseAliPay, { orderSn, payWay: 0 })).toMatchObject({ code: 0 })
  // Nor does a login at another shop let them spend what this one has at its supplier.
  const stranger = await signIn('13800000004')
  for (const spend of [purchaseApi.purchaseDebtPay, purchaseApi.purchaseCustomBalancePay]) {
    // The salt sent here is the right one, so it's the login at another shop that must lead to the
    // refusal.
    expect(await stranger(spend, { orderSn, salt } as { orderSn: string })).toMatchObject({ code: 0 })
  }
  const start = () => call(purchaseApi.purchaseAliPay, { orderSn, payWay: 0, salt })
  // Two payments are started before either is confirmed; the first one wins and the other is
  // turned down.
  const [one, other] = [(await start()).data.payUrl, (await start()).data.payUrl]
  await pay(one)
  expect(await pay(other)).toMatchObject({ code: 0, msg: '订单已付款' })
  expect(purchases(shop).at(-1)).toMatchObject({ payStatus: 1, payWay: 0, onlinePay: 2 })
})

it('puts an order on account only where the supplier lets the shop owe', async () => {
  const { orderSn, id } = place(30)
  shop.suppliers[0]!.grantsDebt = 0
  expect(await owner(purchaseApi.purchaseDebtPay, { orderSn })).toMatchObject({ code: 0, msg: '该批发店不支持挂账' })
  shop.suppliers[0]!.grantsDebt = 1
  // The refusal left the order unpaid, so the same one can go on account once the supplier allows
  // it.
  expect((await owner(purchaseApi.purchaseDebtPay, { orderSn })).data).toEqual({ id })
  expect(shop.suppliers[0]!.balance).toBe(-30)
})

it('keeps the debts of suppliers that were taken off the list', async () => {
  const { list } = (await owner(purchaseApi.ghsList, { delStatus: 1, page: 1 })).data
  expect(list).toHaveLength(1)
  // debtAmount is the debt as a positive number, the balance with its sign turned.
  expect(list[0]).toMatchObject({ debtNum: 1, debtAmount: -list[0]!.balance })
  await owner(ghsApi.changeDelStatus, { delStatus: 0, ghsId: list[0]!.id })
  // Back on the list, the supplier must still show the balance it had while it was off.
  expect((await owner(purchaseApi.ghsList, { name: '李记' })).data.list[0]!.balance).toBe(list[0]!.balance)
})
