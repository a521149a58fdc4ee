import { hasActiveRunner, isFulfillable, OrderStatus, SendType, sendTypeFromForm } from '../../src/records/order'
import { refuse } from '../on'
import { wholeAddress } from '../people/customers'
import type { HeldOrder } from '../shop'
import { nowText } from '../time'

/** Refuses to move an order along that is not paid, or not where it should be. */
export const mustBeReady = (order: HeldOrder, status: number, msg: string) => {
  if (!isFulfillable(order)) refuse(order.payStatus === 1 ? '拼团未成功不能发货' : '订单还没有付款')
  if (order.status !== status) refuse(msg)
}

/** An order has left the shop, whoever took it: its customer, somebody of the shop, a runner, the post. */
export function leaveShop(order: HeldOrder, status: number) {
  order.status = status
  order.outTime ||= nowText()
}

/** The shop delivers the order itself. */
export function sendOrder(order: HeldOrder) {
  mustBeReady(order, OrderStatus.waitSend, '订单不在待发货状态')
  leaveShop(order, OrderStatus.sending)
}

/** The customer has taken the order along. */
export function fetchOrder(order: HeldOrder) {
  mustBeReady(order, OrderStatus.waitSend, '订单不在待取货状态')
  leaveShop(order, OrderStatus.complete)
}

export function reachOrder(order: HeldOrder) {
  mustBeReady(order, OrderStatus.sending, '订单不在配送中')
  leaveShop(order, OrderStatus.complete)
  if (hasActiveRunner(order.sendStatus)) order.sendStatus = 5
}

/** Ships what may be shipped, as each order wants it, and tells how many went. */
export function shipAll(orders: HeldOrder[]): number {
  const ready = orders.filter((order) => order.status === OrderStatus.waitSend && isFulfillable(order))
  for (const order of ready) (order.sendType === SendType.pickUp ? fetchOrder : sendOrder)(order)
  return ready.length
}

/** What a delivery form tells about an order. */
export const deliveryFields = [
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
