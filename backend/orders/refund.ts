import { PayWay, type Order } from '../../src/records/order'
import type { Refund } from '../../src/records/refund'
import { yuan } from '../../src/utils/money'
import { book, findCustomer, returnBalance, type Entry } from '../money/ledger'
import { refuse } from '../on'
import { stored, type HeldOrder, type ShopBooks } from '../shop'

/** Refunds that customers have asked for, and what became of them. */
export const refunds = stored('refunds', (): Refund[] => [])

/** What after-sales have left of an order's money. */
export const refundable = ({ orderPrice, tkPrice, nextDayTkPrice }: Order): number =>
  yuan(orderPrice - tkPrice - nextDayTkPrice)

interface Repayment {
  amount: number
  /** On the day of the sale a refund lowers the order's own amount; later it stands beside it. */
  sameDay: boolean
  refundId: number
  staffName: string
}

/**
 * Takes a refund off an order. Open debt goes first, then what came from the balance goes back there. Gives the rest,
 * which the shop still has to hand back.
 */
export function refundOrder(
  shop: ShopBooks,
  order: HeldOrder,
  { amount, sameDay, refundId, staffName }: Repayment,
): number {
  if (order.payStatus !== 1) refuse('订单还没有付款')
  if (!(amount > 0) || amount > refundable(order)) refuse(`最多可退${refundable(order)}元`)
  if (sameDay) {
    order.tkPrice = yuan(order.tkPrice + amount)
    order.realPrice = yuan(order.realPrice - amount)
  } else {
    order.nextDayTkPrice = yuan(order.nextDayTkPrice + amount)
  }
  order.actPrice = refundable(order)
  order.refundLog = 1
  if (!order.customId) return amount

  const customer = findCustomer(shop, order.customId)
  const entry: Entry = { event: '售后退款', staffName, capitalType: 59, relateId: refundId, orderId: order.id }
  const owed = Math.min(amount, order.remainDebtPrice)
  order.remainDebtPrice = yuan(order.remainDebtPrice - owed)
  book(shop, customer, 'debt', -owed, entry)
  book(shop, customer, 'buyAmount', -amount, entry)
  // What the sale brought goes with it; one from the balance brought no growth.
  book(shop, customer, 'integral', Math.floor(order.actPrice) - Math.floor(yuan(order.actPrice + amount)), entry)
  const left = yuan(amount - owed)
  if (order.payWay !== PayWay.balance) {
    book(shop, customer, 'growth', -amount, entry)
    return left
  }
  returnBalance(shop, customer, order.id, left, entry)
  return 0
}
