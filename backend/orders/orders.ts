import {
  hasActiveRunner,
  isFulfillable,
  OrderStatus,
  PayWay,
  SendType,
  sendTypeFromForm,
  type Order,
  type ShownOrder,
} from '../../src/records/order'
import { day } from '../../src/utils/date'
import { yuan } from '../../src/utils/money'
import { linesTotal } from './billLines'
import { wholeAddress } from '../people/customers'
import { book, findCustomer, type Entry } from '../money/ledger'
import { found } from '../lists'
import { refuse } from '../on'
import { moveLines } from './sale'
import type { HeldOrder, ShopBooks } from '../shop'
import { isOnHold } from '../money/shopMoney'
import { nowText } from '../time'

export const findOrder = (shop: ShopBooks, id: unknown): HeldOrder => found(shop.orders, id, '订单不存在')

/** Refuses to move an order along that is not paid, or not where it should be. */
export const mustBeReady = (order: HeldOrder, status: number, msg: string) => {
  if (!isFulfillable(order)) refuse(order.payStatus === 1 ? '拼团未成功不能发货' : '订单还没有付款')
  if (order.status !== status) refuse(msg)
}

/** The shop delivers the order itself. */
export function sendOrder(order: HeldOrder) {
  mustBeReady(order, OrderStatus.waitSend, '订单不在待发货状态')
  order.status = OrderStatus.sending
  order.outTime = nowText()
}

/** The customer has taken the order along. */
export function fetchOrder(order: HeldOrder) {
  mustBeReady(order, OrderStatus.waitSend, '订单不在待取货状态')
  order.status = OrderStatus.complete
  order.outTime = nowText()
}

export function reachOrder(order: HeldOrder) {
  mustBeReady(order, OrderStatus.sending, '订单不在配送中')
  order.status = OrderStatus.complete
  if (hasActiveRunner(order.sendStatus)) order.sendStatus = 5
}

/** Ships what may be shipped, as each order wants it, and tells how many went. */
export function shipAll(orders: HeldOrder[]): number {
  const ready = orders.filter((order) => order.status === OrderStatus.waitSend && isFulfillable(order))
  for (const order of ready) (order.sendType === SendType.pickUp ? fetchOrder : sendOrder)(order)
  return ready.length
}

/** Gives back the flowers and the red packet of an order that nobody has paid. The workroom need not make it. */
export function cancelOrder(shop: ShopBooks, order: HeldOrder, staffName: string) {
  if (order.payStatus === 1) refuse('订单已付款，请发起售后')
  if (order.status !== OrderStatus.waitPay) refuse('订单已取消')
  order.status = OrderStatus.cancelled
  for (const task of shop.tasks) if (task.orderId === order.id && task.status === 0) task.status = 2
  moveLines(shop, order, 1, { event: '订单取消', staffName, orderId: order.id })
  returnPacket(shop, order)
}

/** The customer may use the order's red packet again. */
export function returnPacket(shop: ShopBooks, order: HeldOrder) {
  const packet = shop.redPackets.find(({ id }) => id === order.hbId)
  if (!packet) return
  Object.assign(packet, { status: 0, orderId: 0 })
  order.hbId = -packet.id
}

/** What after-sales have left of an order's money. */
export const refundable = ({ orderPrice, tkPrice, nextDayTkPrice }: Order): number =>
  yuan(orderPrice - tkPrice - nextDayTkPrice)

interface Refund {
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
  { amount, sameDay, refundId, staffName }: Refund,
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
  const entry: Entry = { event: '售后退款', staffName, capitalType: 59, relateId: refundId }
  const owed = Math.min(amount, order.remainDebtPrice)
  order.remainDebtPrice = yuan(order.remainDebtPrice - owed)
  book(shop, customer, 'debt', -owed, entry)
  book(shop, customer, 'buyAmount', -amount, entry)
  const left = yuan(amount - owed)
  if (order.payWay !== PayWay.balance) return left
  book(shop, customer, 'balancePay', left, entry)
  return 0
}

const noPicture = '/static/goods/rose.webp'

export const coverOf = ({ goodsInfoList, itemInfoList }: Order): string =>
  goodsInfoList[0]?.smallCover || itemInfoList[0]?.smallCover || noPicture

/** The shop has its money. */
const isSettled = (shop: ShopBooks, { id, payWay, remainDebtPrice, onlinePay }: Order): boolean =>
  payWay === PayWay.debt ? remainDebtPrice === 0 : onlinePay === 2 && !isOnHold(shop, id)

/** An order as the order pages read it, with what follows from the customer's record of today. */
export function showOrder(shop: ShopBooks, held: HeldOrder): ShownOrder {
  const { getGoods: _, ...order } = held
  const customer = shop.customers.find(({ id }) => id === order.customId)
  const now = new Date()
  return {
    ...order,
    customName: customer?.name ?? order.customName,
    customMobile: customer?.mobile ?? order.customMobile,
    customAddress: customer?.fullAddress ?? order.customAddress,
    debt: order.remainDebtPrice > 0 ? 1 : 0,
    refund: order.refundLog,
    settled: isSettled(shop, order) ? 1 : 0,
    repeat: order.onlinePay === 2 ? 1 : 0,
    shopAdminId: order.getStaffId,
    shopAdminName: order.getStaffName,
    cover: coverOf(order),
    totalPrice: order.orderPrice,
    goodsPrice: order.goodsPrice || linesTotal(order),
    today: day(now),
    tomorrow: day(new Date(now.getFullYear(), now.getMonth(), now.getDate() + 1)),
  }
}

/** Newest first, as every list of orders wants them. */
export const newestFirst = <Row extends { addTime: string; id: number }>(rows: Row[]): Row[] =>
  rows.toSorted((a, b) => b.addTime.localeCompare(a.addTime) || b.id - a.id)

const deliveryFields = [
  'receiveUserName',
  'receiveMobile',
  'province',
  'city',
  'dist',
  'address',
  'floor',
  'showAddress',
  'lat',
  'long',
  'bookName',
  'bookMobile',
  'reachDate',
  'reachPeriod',
  'cardInfo',
  'remark',
] as const

/** Takes over what a delivery form has sent; the form's send types are not the record's. */
export function changeDelivery(order: HeldOrder, form: Record<string, string | undefined>) {
  if (order.status >= OrderStatus.complete) refuse('订单已结束，不能修改')
  // The rider would go to the old address all the same.
  if (hasActiveRunner(order.sendStatus)) refuse('跑腿正在配送，请先取消跑腿')
  for (const field of deliveryFields) order[field] = form[field] ?? order[field]
  order.anonymity = Number(form.anonymity ?? order.anonymity)
  order.sendType = sendTypeFromForm(form.sendType ?? '') ?? order.sendType
  order.fullAddress = wholeAddress(order)
}
