import { OrderStatus } from '../../src/records/order'
import type { Dividend } from '../../src/records/dividend'
import type { Customer } from '../../src/records/customer'
import { yuan } from '../../src/utils/money'
import { welcomeInvited } from '../money/autoPackets'
import { book } from '../money/ledger'
import { newId, stored, type HeldOrder, type ShopBooks } from '../shop'
import { nowText } from '../time'
import { distributionRule, rateAfter } from './distributionRule'
import { refundable } from './refund'

/** Who has brought whom, and since when. */
export const invitees = stored('invitees', (): { customId: number; distId: number; addTime: string }[] => [])

/** An order keeps the rule of its day; the rest follows from the order as it stands. */
interface HeldDividend {
  id: number
  orderId: number
  distId: number
  buyerId: number
  rate: number
  /** So many days after the order is complete it is settled. */
  settleDays?: number
  addTime: string
}

const dividends = stored('dividends', (): HeldDividend[] => [])

const day = 24 * 3600_000
const daysFrom = (start: string, end: string) =>
  Math.floor((Date.parse(end.replace(' ', 'T')) - Date.parse(start.replace(' ', 'T'))) / day)

export function bringIn(shop: ShopBooks, distributor: Customer, customer: Customer) {
  invitees(shop).push({ customId: customer.id, distId: distributor.id, addTime: nowText() })
  welcomeInvited(shop, customer)
}

/** A paid order of somebody who was brought in. */
export function earnDividend(shop: ShopBooks, { id: orderId, customId: buyerId, addTime: ordered }: HeldOrder) {
  const bond = invitees(shop).find(({ customId }) => customId === buyerId)
  if (!bond) return
  const rule = distributionRule(shop)
  const rate = rateAfter(rule, daysFrom(bond.addTime, ordered))
  if (!rate) return
  const { settleDays } = rule
  dividends(shop).push({ id: newId(), orderId, distId: bond.distId, buyerId, rate, settleDays, addTime: nowText() })
}

function stateOf(order: HeldOrder, base: number, settleDays: number): Dividend['state'] {
  if (base <= 0) return 'invalid'
  if (order.status !== OrderStatus.complete || order.remainDebtPrice) return 'pending'
  const completed = order.shipment?.reachTime || order.outTime || order.addTime
  return daysFrom(completed, nowText()) >= settleDays ? 'settled' : 'pending'
}

/** The dividends of a shop, newest first. Refunds lower them; what is left of an invalid one counts nowhere. */
export function dividendsOf(shop: ShopBooks, wanted: (row: HeldDividend) => boolean): Dividend[] {
  const orders = new Map(shop.orders.map((order) => [order.id, order]))
  const names = new Map(shop.customers.map(({ id, name }) => [id, name]))
  const rows = dividends(shop).filter(wanted)
  return rows
    .toSorted((a, b) => b.addTime.localeCompare(a.addTime) || b.id - a.id)
    .map((row) => {
      const order = orders.get(row.orderId)!
      const base = Math.max(0, yuan(refundable(order) - order.sendCost))
      const buyerName = names.get(row.buyerId) ?? order.customName
      const amount = yuan((base * row.rate) / 100)
      const { orderSn, addTime: orderTime, actPrice: payAmount } = order
      const distName = names.get(row.distId) ?? ''
      const state = stateOf(order, base, row.settleDays ?? 0)
      return { ...row, orderSn, orderTime, payAmount, buyerName, distName, base, amount, state }
    })
}

export const valid = (rows: Dividend[]): Dividend[] => rows.filter(({ state }) => state !== 'invalid')

interface Payout {
  id: number
  distId: number
  amount: number
  addTime: string
}

/** What customers have moved from their dividends to their balance. They do so in the online shop. */
export const payouts = stored('dividendPayouts', (): Payout[] => [])

export function payOut(shop: ShopBooks, customer: Customer, amount: number) {
  payouts(shop).push({ id: newId(), distId: customer.id, amount, addTime: nowText() })
  book(shop, customer, 'balanceGive', amount, { event: '分红转余额', staffName: '' })
}
