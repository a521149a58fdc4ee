/*
 * Pays off the debts that a customer's orders still carry, with a settlement bill or without one.
 * Both ways pass the same check first, which refuses the request as a whole, so no debt is paid
 * when one order in the list doesn't fit. Then each order is paid its own full remainder. A bill
 * has to be made before the payments, because it copies what each order owes at that moment.
 */
import { yuan } from '../../src/utils/money'
import { day } from '../../src/utils/date'
import { total } from '../money/figures'
import { settlements, type HeldSettlement } from '../money/settlements'
import { listOf, moneyOf, refuse } from '../on'
import { newId, type HeldOrder, type ShopBooks } from '../shop'
import { now, nowText } from '../time'
import { findOrder } from './orders'
import { payDebt, shopPayWay } from './payment'

interface Paid {
  /** The JSON text of records such as [{"id":1024}]. */
  id?: unknown
  payWay?: unknown
  /** What the customer has paid in all. */
  modifyPrice?: unknown
}

/** The orders that somebody pays off, as long as they owe just what has been paid. */
function owedOrders(shop: ShopBooks, { id, modifyPrice }: Paid): HeldOrder[] {
  // The Set compares objects, so an order named twice counts once as long as findOrder hands back
  // the same object for it.
  const orders = [...new Set(listOf<{ id: number }>(id).map((row) => findOrder(shop, row.id)))]
  if (!orders.length) refuse('请选择订单')
  // Turned round like this, a remainder that is missing or not a number counts as settled too.
  const paid = orders.find(({ remainDebtPrice }) => !(remainDebtPrice > 0))
  if (paid) refuse(orders.length > 1 ? `订单${paid.orderSn}已结清，请重新选择` : '订单已结清')
  if (new Set(orders.map(({ customId }) => customId)).size > 1) refuse('只能结清同一个客户的订单')
  const owed = total(orders, ({ remainDebtPrice }) => remainDebtPrice)
  // Debts of 30 and 20.5 pass only with 50.5; a request that names no sum skips this comparison.
  if (modifyPrice !== undefined && moneyOf(modifyPrice) !== owed) refuse(`现在欠款¥${yuan(owed)}，请重新选择订单`)
  return orders
}

export const newSettlement = (
  shop: ShopBooks,
  orders: HeldOrder[],
  own: Partial<HeldSettlement> = {},
): HeldSettlement => {
  const id = newId()
  const bill: HeldSettlement = {
    id,
    settleSn: `JZ${day(now()).replace(/-/g, '')}${id}`,
    customId: orders[0]!.customId,
    status: 1,
    orders: orders.map((order) => ({ id: order.id, amount: order.remainDebtPrice })),
    discountAmount: 0,
    payWay: -1,
    onlinePay: 0,
    hasNoticeCustom: 0,
    deadline: '0000-00-00 00:00:00',
    remark: '',
    staffName: '',
    addTime: nowText(),
    ...own,
  }
  // The caller's own fields were spread last, so a bill from settle is stored with status 2
  // instead of 1.
  settlements(shop).push(bill)
  const link = { settleId: id, settleSn: bill.settleSn }
  for (const order of orders) order.orderSettleList.push(link)
  return bill
}

/** The customer pays all that these orders still owe. */
export function settle(shop: ShopBooks, paid: Paid, staffName: string): HeldSettlement {
  const orders = owedOrders(shop, paid)
  const bill = newSettlement(shop, orders, { status: 2, payWay: shopPayWay(paid.payWay), staffName })
  for (const order of orders) payDebt(shop, order, order.remainDebtPrice, staffName, bill.id)
  return bill
}

/** The same without a bill. */
export function collectDebts(shop: ShopBooks, paid: Paid, staffName: string) {
  for (const order of owedOrders(shop, paid)) payDebt(shop, order, order.remainDebtPrice, staffName)
}
