/*
 * Handles the money between a shop and its suppliers: paying purchase orders, recharging the
 * account at a supplier, settling debts with a bill, and setting the pay password. Online payments
 * take two steps. A handler checks the record and calls askPayment with a kind and a recordId; the
 * onPaid handler of the same kind later finds that record again and books the money. Payments from
 * the balance or on credit, and bills confirmed by hand, skip the cashier and are booked within
 * the request itself.
 */
import { adminApi } from '../../src/api/admin'
import { clearApi } from '../../src/api/clear'
import { customRechargeApi } from '../../src/api/custom-recharge'
import { ghsApi } from '../../src/api/ghs'
import { purchaseApi } from '../../src/api/purchase'
import { OrderStatus, PayWay } from '../../src/records/order'
import { finalPrice } from '../../src/records/purchase'
import { yuan } from '../../src/utils/money'
import { found, paged, period } from '../lists'
import { total } from '../money/figures'
import { type Guest, moneyOf, oneOf, on, onOpen, refuse, reply } from '../on'
import { newestFirst } from '../orders/orders'
import { hashPassword } from '../people/passwords'
import { findSupplier, linkedSupplier } from '../people/suppliers'
import { accountRows, type AccountRow } from '../purchases/account'
import {
  clearPrice,
  clears,
  findClear,
  makeClear,
  mustBeOpen,
  openClearAt,
  openClearOf,
  payClear,
  showClear,
} from '../purchases/clears'
import { payPurchase } from '../purchases/ordering'
import { amountsOf, findPurchase, type HeldPurchase, owing, purchases } from '../purchases/purchases'
import { askRecharge, supplierRecharges, takeRecharge } from '../purchases/recharges'
import { showRow } from '../purchases/show'
import { awaitStockIn } from '../purchases/stockInNotices'
import { state, type ShopBooks } from '../shop'
import { nowText } from '../time'
import { askPayment, onPaid } from './cashier'
import { remindOpenApps } from './push'

const onlineWays = [PayWay.wechat, PayWay.alipay] as const

// Orders

function pay(...[shop, purchase, ...paid]: Parameters<typeof payPurchase>) {
  // The payment is booked first: if payPurchase refuses, neither the stock-in notice nor the
  // reminder follows.
  payPurchase(shop, purchase, ...paid)
  awaitStockIn(shop, purchase)
  remindOpenApps()
}

/** The order of a number: of the own shop, or of whichever it is for those who have its salt. */
function payableOrder({ orderSn, salt }: { orderSn?: string; salt?: string }, { shop: own }: Partial<Guest>) {
  for (const shop of state.shops) {
    const purchase = purchases(shop).find((row) => row.orderSn === orderSn)
    // A given salt replaces the test of ownership, so a wrong one is refused even for the own
    // shop. An empty salt counts as none, and a guest without a shop then matches nothing.
    if (purchase && (salt ? purchase.salt === salt : shop === own)) return { shop, purchase }
  }
  return refuse('采购单不存在')
}

/**
 * Runs both when payment is asked for and when the money arrives, since the order may be
 * cancelled, paid or lapse in between. A deadline equal to the present moment is already too late.
 */
function mustWaitForPayment({ status, payStatus, deadline }: HeldPurchase) {
  if (status === OrderStatus.cancelled) refuse('订单已取消')
  if (payStatus === 1) refuse('订单已付款')
  if (deadline <= nowText()) refuse('订单已失效')
}

onOpen(purchaseApi.purchaseAliPay, (query, guest) => {
  const { shop, purchase } = payableOrder(query, guest)
  mustWaitForPayment(purchase)
  const { id: recordId, orderSn, ghsId } = purchase
  const { name: title } = findSupplier(shop, ghsId)
  const payWay = oneOf(query.payWay ?? PayWay.alipay, onlineWays)
  const amount = amountsOf(purchase).realPrice
  // The shop found with the order overrides any shop of the guest, because recordId belongs to a
  // purchase of that shop, whoever pays.
  const { payUrl } = askPayment({ ...guest, shop }, { kind: 'purchase', recordId, title, amount, payWay })
  return { payUrl, orderSn, hasRenew: 1 }
})

onPaid('purchase', (shop, { recordId, amount, payWay = PayWay.alipay }) => {
  const purchase = findPurchase(shop, recordId)
  mustWaitForPayment(purchase)
  // The price is worked out anew here. If 100 was asked for and the order now costs 90, the
  // payment is refused instead of being booked with a wrong sum.
  if (amount !== amountsOf(purchase).realPrice) refuse('订单金额已变化，请重新付款')
  pay(shop, purchase, { payWay, onlinePay: 2 })
})

// A salt lets others pay with their own money. What the shop has or may owe at a supplier is spent by the shop alone.
on(purchaseApi.purchaseCustomBalancePay, ({ orderSn }, caller) => {
  const { shop, purchase } = payableOrder({ orderSn }, caller)
  pay(shop, purchase, { payWay: PayWay.balance }, caller.staff.name)
  return { id: purchase.id }
})

on(purchaseApi.purchaseDebtPay, ({ orderSn }, caller) => {
  const { shop, purchase } = payableOrder({ orderSn }, caller)
  // Only a grantsDebt of exactly 1 allows credit, and the test comes before anything is booked.
  if (findSupplier(shop, purchase.ghsId).grantsDebt !== 1) refuse('该批发店不支持挂账')
  pay(shop, purchase, { payWay: PayWay.debt }, caller.staff.name)
  return { id: purchase.id }
})

on(purchaseApi.getMergePurchaseList, ({ mergeId, salt }, { shop }) => {
  // The first test keeps out purchases without a group: an empty mergeId in the query becomes 0
  // and would otherwise match those whose mergeId is 0.
  const group = purchases(shop).filter((purchase) => purchase.mergeId && purchase.mergeId === Number(mergeId))
  if (salt && !group.some((purchase) => purchase.salt === salt)) refuse('采购单不存在')
  const list = newestFirst(group).map((purchase) => showRow(shop, purchase))
  // The total covers the whole group, not just the page that is returned.
  return { ...paged(list), totalPrice: total(list, finalPrice) }
})

// The account at a supplier

on(ghsApi.getGhsData, ({ id, salt }, { shop }) => {
  const ghs = findSupplier(shop, id)
  if (salt !== ghs.salt) refuse('付款链接无效，请重新扫码')
  const { merchantName: name } = shop.info
  // A negative balance is debt: -120 gives a remainDebtAmount of 120, while a balance of 50 gives
  // 0.
  return { ghs, custom: { name, balance: ghs.balance, remainDebtAmount: Math.max(0, -ghs.balance) } }
})

on(customRechargeApi.rechargeFn, (query, caller) => {
  const { shop, staff } = caller
  const { id: ghsId, name: title } = linkedSupplier(shop, { id: query.ghsId, salt: query.salt })
  if (findSupplier(shop, ghsId).live !== 1) refuse('该批发店不支持在线付款')
  // An amount of 0 is falsy and falls through to the refusal, so no recharge is recorded for
  // nothing.
  const amount = moneyOf(query.actPrice) || refuse('请输入大于 0 的金额')
  const payWay = oneOf(query.payWay, onlineWays)
  // The recharge has to exist before the cashier is asked, as the payment refers to it by its id.
  const { id: recordId, orderSn } = askRecharge(shop, { ghsId, amount, payWay, staffName: staff.name })
  const { payUrl: url } = askPayment(caller, { kind: 'supplierRecharge', recordId, title, amount })
  return { url, orderSn }
})

// Uses only the recordId of the payment; amount and way to pay were already given to askRecharge
// when the record was made.
onPaid('supplierRecharge', (shop, { recordId }) =>
  takeRecharge(shop, found(supplierRecharges(shop), recordId, '充值单不存在')),
)

on(customRechargeApi.rechargePayStatus, ({ orderSn }, { shop }) => {
  const recharge = supplierRecharges(shop).find((row) => row.orderSn === orderSn)
  return recharge ? { payStatus: recharge.payStatus } : refuse('充值单不存在')
})

/**
 * Settles which supplier is meant before any row is read, so both lists of changes below share the
 * same lookup by id and salt.
 */
const rowsAt = (shop: ShopBooks, query: { ghsId?: string; salt?: string }): AccountRow[] => {
  const { id } = linkedSupplier(shop, { id: query.ghsId, salt: query.salt })
  return newestFirst(accountRows(shop).filter(({ ghsId }) => ghsId === id))
}

on(ghsApi.balanceChangeList, (query, { shop }) => {
  const page = paged(rowsAt(shop, query), query)
  // clearAmount is taken out of the row here and put back only where the bill is found.
  const list = page.list.map(({ clearAmount, ...row }) => {
    const bill = row.capitalType === 65 ? clears(shop).find(({ id }) => id === row.relateId) : undefined
    // The sign moves into io: an amount of -30 is shown as 30 with io 0, and one of 30 with io 1.
    const shown = { ...row, io: row.amount < 0 ? 0 : 1, amount: Math.abs(row.amount) }
    return bill ? { ...shown, clearId: bill.id, clearSn: bill.orderSn, clearAmount } : shown
  })
  return { ...page, list }
})

on(ghsApi.debtChangeList, (query, { shop }) => {
  const debts = rowsAt(shop, query).flatMap((row) => {
    const debt = Math.max(0, -row.balance)
    // The balance before the row was balance - amount, so the debt before it was max(0, amount -
    // balance). A purchase of 80 that takes the balance from 30 to -50 has amount -80: the debt
    // goes from 0 to 50, and the change is 50, not 80.
    const change = yuan(debt - Math.max(0, row.amount - row.balance))
    // Rows that leave the debt as it was are dropped before paging. Here io 1 means that the debt
    // grew.
    return change ? [{ ...row, balance: debt, io: change < 0 ? 0 : 1, amount: Math.abs(change) }] : []
  })
  return paged(debts, query)
})

on(ghsApi.getRechargeList, ({ ghsId, salt, ...query }, { shop }) => {
  const { id } = linkedSupplier(shop, { id: ghsId, salt })
  return paged(newestFirst(supplierRecharges(shop).filter((row) => row.ghsId === id)), query)
})

// Debts and the bills that settle them

on(purchaseApi.purchaseDebtList, (query, { shop }) => {
  const { id } = linkedSupplier(shop, query)
  const billed = period(query)
  // The send dates get a period of their own. They are renamed because period reads its range from
  // searchTime, startTime and endTime.
  const { sendSearchTime: searchTime, sendStartTime: startTime, sendEndTime: endTime } = query
  const sent = period({ searchTime, startTime, endTime })
  const isMeant = ({ addTime, sendTime }: HeldPurchase) => billed.has(addTime) && sent.has(sendTime)
  const page = paged(newestFirst(owing(shop, id).filter(isMeant)), query)
  const list = page.list.map((purchase) => {
    const { salt, orderSn, addTime, sendTime, settledPrice: hasPayDebt } = purchase
    const { remainDebtPrice, tkPrice, nextDayTkPrice } = amountsOf(purchase)
    // The full debt is what is open plus what was settled: 70 left and 30 paid show as 100.
    const debtPrice = yuan(remainDebtPrice + hasPayDebt)
    const owed = { debtPrice, remainDebtPrice, hasPayDebt, tkPrice, nextDayTkPrice }
    return { id: purchase.id, salt, orderSn, addTime, sendTime, ...owed }
  })
  return { ...page, list }
})

on(purchaseApi.purchaseClearGetUnClear, ({ ghsId }, { shop }) => {
  const bill = openClearAt(shop, Number(ghsId))
  return bill ? { info: showClear(shop, bill) } : {}
})

on(purchaseApi.purchaseClearCreateOrder, ({ purchaseIds = '', ghsId }, { shop, staff }) => {
  // Empty parts must go before Number turns them into 0, and the set drops repeats: "5,5,,7"
  // becomes 5 and 7.
  const ids = [...new Set(purchaseIds.split(',').filter(Boolean).map(Number))]
  const pending = openClearOf(shop, ids)
  // A pending bill is handed back by its id instead of making a second one for the same purchases.
  if (pending) return { hasUnComplete: 1, id: pending.id }
  const chosen = ids.map((id) => findPurchase(shop, id))
  return { id: makeClear(shop, Number(ghsId), chosen, staff.name).id }
})

on(clearApi.detail, ({ id }, { shop }) => showClear(shop, findClear(shop, id)))

on(purchaseApi.purchaseClearAliPay, ({ orderSn, payWay }, caller) => {
  const { shop } = caller
  const bill = clears(shop).find((row) => row.orderSn === orderSn) ?? refuse('结账单不存在')
  mustBeOpen(bill)
  // A price of 0 means that nothing is left to pay, so the cashier is not asked.
  const amount = clearPrice(shop, bill) || refuse('结账单已结清')
  const { id: recordId, ghsId } = bill
  const { name: title, live } = findSupplier(shop, ghsId)
  if (live !== 1) refuse('该批发店不支持在线付款')
  const way = oneOf(payWay ?? PayWay.alipay, onlineWays)
  const { payUrl } = askPayment(caller, { kind: 'purchaseClear', recordId, title, amount, payWay: way })
  return { payUrl, orderSn, hasRenew: 1 }
})

// Passes on the amount that was actually paid, not the price of the bill at this moment.
onPaid('purchaseClear', (shop, { recordId, amount, payWay = PayWay.alipay }) =>
  payClear(shop, findClear(shop, recordId), amount, { payWay, onlinePay: 2 }),
)

on(clearApi.hasWxPay, ({ id, shownPrice }, { shop, staff }) => {
  const bill = findClear(shop, id)
  // The counterpart of purchaseClearAliPay: a bill can be confirmed by hand only where the
  // supplier does not take online payment.
  if (findSupplier(shop, bill.ghsId).live === 1) refuse('请在线付款')
  mustBeOpen(bill)
  const price = clearPrice(shop, bill)
  // A recharge may have paid a part meanwhile: what was handed over counts all the same.
  const paid = shownPrice === undefined ? price : moneyOf(shownPrice)
  // The upper bound is the sum of the billed purchases, or the present price if that is higher.
  // With a bill of 100 of which a recharge has covered 30, the price is 70, and any sum from 70 to
  // 100 is accepted.
  const most = Math.max(
    price,
    total(bill.purchases, ({ amount }) => amount),
  )
  if (paid < price || paid > most) refuse(`金额有变动，现在是¥${price}，请核对后再确认`)
  payClear(shop, bill, paid, { payWay: PayWay.wechat, onlinePay: 1 }, staff.name)
})

// The pay password

on(adminApi.adminSetPayPassword, ({ password = '' }, { account }) => {
  if (!/^\d{6}$/.test(password)) refuse('请输入6位数密码')
  // The account keeps the hash alone, so the digits cannot be read back from it.
  account.payPassword = hashPassword(password)
  return reply({ msg: '设置成功', data: { payPassword: 1 } })
})
