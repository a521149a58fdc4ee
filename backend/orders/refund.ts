import { isFullyRefunded, OrderStatus, PayWay, type Order } from '../../src/records/order'
import type { Refund, RefundLine } from '../../src/records/refund'
import { day } from '../../src/utils/date'
import { yuan } from '../../src/utils/money'
import { book, findCustomer, returnBalance, type Entry } from '../money/ledger'
import { endOpenBills } from '../money/settlements'
import { moneyIn, moveMoney, onHold } from '../money/shopMoney'
import { refuse } from '../on'
import { stored, type HeldOrder, type ShopBooks } from '../shop'
import { now } from '../time'
import { byOrder, moveLines } from './billStock'
import { costOf } from './costs'
import { callOff } from './orders'
import { cancelTasks } from './tasks'

export interface HeldRefund extends Refund {
  lines: RefundLine[]
  /** What had been paid for the flowers that came back. */
  cost?: number
}

/** Refunds that customers have asked for or got, and what became of them. */
export const refunds = stored('refunds', (): HeldRefund[] => [])

/** What after-sales have left of an order's money. */
export const refundable = ({ orderPrice, tkPrice, nextDayTkPrice }: Order): number =>
  yuan(orderPrice - tkPrice - nextDayTkPrice)

/**
 * A refund of so much stands beside the order's amount and doesn't change it: the day of the sale is closed, some of its
 * debt has been paid, or it is more than the debt.
 */
export function isLaterDay({ payTime, payWay, debtPaid, remainDebtPrice }: HeldOrder, amount = 0): boolean {
  if (payTime.slice(0, 10) !== day(now())) return true
  return payWay === PayWay.debt && (!!debtPaid || amount > remainDebtPrice)
}

type Sold = HeldOrder['goodsInfoList' | 'itemInfoList'][number]
const leftOf = ({ num, refundNum = 0 }: Sold): number => num - refundNum

/** An order whose money has all gone back stays in the shop, and so do the flowers that it still holds. */
export function callOffRefunded(shop: ShopBooks, order: HeldOrder, refund: HeldRefund | undefined, staffName: string) {
  callOff(shop, order)
  const stays = <Line extends Sold>(lines: Line[]): Line[] =>
    lines.flatMap((line) => (leftOf(line) > 0 ? { ...line, num: leftOf(line) } : []))
  const { goodsInfoList, itemInfoList } = order
  const back = { goodsInfoList: stays(goodsInfoList), itemInfoList: stays(itemInfoList) }
  moveLines(shop, back, 1, byOrder(order, '售后退货', staffName))
  if (refund) refund.cost = yuan((refund.cost ?? 0) + costOf(order, leftOf))
  for (const line of [...goodsInfoList, ...itemInfoList]) line.refundNum = line.num
}

interface Repayment {
  amount: number
  /** On the day of the sale a refund lowers the order's own amount; later it stands beside it. */
  sameDay: boolean
  refundId: number
  staffName: string
}

/**
 * Takes a refund off an order. The money goes back the way it came: off the open debt, to the balance, or out of the
 * shop's own when it was paid online. Gives the rest, which the shop has to hand back itself.
 */
export function refundOrder(shop: ShopBooks, order: HeldOrder, repayment: Repayment): number {
  const { amount, sameDay, refundId, staffName } = repayment
  const before = refundable(order)
  if (order.payStatus !== 1) refuse('订单还没有付款')
  if (before <= 0) refuse('订单已全额退款')
  if (!(amount > 0) || amount > before) refuse(`最多可退${before}元`)
  if (sameDay) {
    order.tkPrice = yuan(order.tkPrice + amount)
    order.realPrice = yuan(order.realPrice - amount)
  } else {
    order.nextDayTkPrice = yuan(order.nextDayTkPrice + amount)
  }
  order.actPrice = refundable(order)
  order.refundLog = 1
  if (isFullyRefunded(order)) {
    const refund = refunds(shop).find(({ id }) => id === refundId)
    if (order.status === OrderStatus.waitSend) callOffRefunded(shop, order, refund, staffName)
    else cancelTasks(shop, order)
  }
  // Cash that was paid beside it is handed back last.
  const beside = Math.max(0, yuan(before - order.cash))
  const left = order.customId ? toAccounts(shop, order, repayment, beside) : amount
  if (order.onlinePay !== 2) return left
  const online = Math.min(left, beside)
  payBackOnline(shop, order, online)
  return yuan(left - online)
}

/** Takes it off what the customer owes and has bought, and puts into the balance what came from there. */
function toAccounts(
  shop: ShopBooks,
  order: HeldOrder,
  { amount, refundId, staffName }: Repayment,
  fromBalance: number,
): number {
  const customer = findCustomer(shop, order.customId)
  const entry: Entry = { event: '售后退款', staffName, capitalType: 59, relateId: refundId, orderId: order.id }
  const owed = Math.min(amount, order.remainDebtPrice)
  if (owed) endOpenBills(shop, order.id)
  order.remainDebtPrice = yuan(order.remainDebtPrice - owed)
  book(shop, customer, 'debt', -owed, entry)
  book(shop, customer, 'buyAmount', -amount, entry)
  book(shop, customer, 'integral', Math.floor(order.actPrice) - Math.floor(yuan(order.actPrice + amount)), entry)
  const left = yuan(amount - owed)
  const toBalance =
    order.payWay === PayWay.debt ? left : order.payWay === PayWay.balance ? Math.min(left, fromBalance) : 0
  returnBalance(shop, customer, order.id, toBalance, entry)
  // What the sale brought goes with it, but for what is in the balance now: that has its growth.
  book(shop, customer, 'growth', yuan(toBalance - amount), entry)
  return yuan(left - toBalance)
}

function payBackOnline(shop: ShopBooks, { id, byCode }: HeldOrder, amount: number) {
  const entry = { event: byCode ? '收款码退款' : '订单退款', capitalType: byCode ? 80 : 38, relateId: id }
  const held = Math.min(amount, onHold(shop, id))
  const rest = yuan(amount - held)
  if (rest > moneyIn(shop, 'balance')) refuse('门店余额不足，不能原路退回')
  if (held) moveMoney(shop, 'frozen', -held, entry)
  if (rest) moveMoney(shop, 'balance', -rest, entry)
}
