import type { Customer } from '../../src/records/customer'
import { isFulfillable, OrderStatus, PayWay, type Order } from '../../src/records/order'
import { yuan } from '../../src/utils/money'
import { period, type Period } from '../lists'
import type { ShopBooks } from '../shop'

/** What a shop has taken in a period: every paid order at its own amount, on account or not. */
export const paidOrders = <Row extends Order>(orders: Row[], { has }: Period): Row[] =>
  orders.filter(({ payStatus, payTime }) => payStatus === 1 && has(payTime))

export const total = <Row>(rows: Row[], amount: (row: Row) => number): number =>
  yuan(rows.reduce((sum, row) => sum + amount(row), 0))

/** What all customers together still owe for their orders. */
export const totalDebt = ({ orders }: ShopBooks): number =>
  total(
    orders.filter(({ payWay }) => payWay === PayWay.debt),
    ({ remainDebtPrice }) => remainDebtPrice,
  )

/** Who has come on these days. A customer remembers the last visit alone; those who bought are known from their orders. */
export function visitors({ customers, orders }: ShopBooks, days: Period): Customer[] {
  const buyers = new Set(paidOrders(orders, days).map(({ customId }) => customId))
  return customers.filter(({ id, visitTime }) => days.has(visitTime) || buyers.has(id))
}

/** The day's figures of the workbench. */
export function dayFigures(shop: ShopBooks, searchTime: 'today' | 'yesterday') {
  const { orders } = shop
  const days = period({ searchTime })
  return {
    income: total(paidOrders(orders, days), ({ realPrice }) => realPrice),
    order: orders.filter(({ addTime, status }) => status !== OrderStatus.cancelled && days.has(addTime)).length,
    visit: visitors(shop, days).length,
  }
}

export const waitingToShip = ({ orders }: ShopBooks): number =>
  orders.filter((order) => order.status === OrderStatus.waitSend && isFulfillable(order)).length
