import { hasActiveRunner, isFulfillable, OrderStatus, SendType, sendTypeFromForm } from '../../src/records/order'
import { refuse } from '../on'
import { wholeAddress } from '../people/customers'
import { type HeldOrder, type Ride, shipmentOf } from '../shop'
import { now, nowText } from '../time'

/** Refuses to move an order along that is not paid, or not where it should be. */
export const mustBeReady = (order: HeldOrder, status: number, msg: string) => {
  if (!isFulfillable(order)) refuse(order.payStatus === 1 ? '拼团未成功不能发货' : '订单还没有付款')
  if (order.status !== status) refuse(msg)
}

/**
 * An order has left the shop, whoever took it: its customer, somebody of the shop, a runner, the post. With the name of
 * who sent it its bouquets are made; without one it only counts as complete, because it has been paid.
 */
export function leaveShop(order: HeldOrder, status: number, staffName?: string) {
  order.status = status
  if (staffName !== undefined) shipmentOf(order).sent ??= { staffName, time: nowText() }
  if (order.outTime && status === OrderStatus.complete) shipmentOf(order).reachTime = nowText()
  order.outTime ||= nowText()
}

/** The order leaves the shop as it was wanted. Where no runner has been called, the shop brings it itself. */
export function sendOrder(order: HeldOrder, staffName: string) {
  mustBeReady(order, OrderStatus.waitSend, '订单不在待发货状态')
  if (order.sendType === SendType.runner) order.sendType = SendType.own
  leaveShop(order, OrderStatus.sending, staffName)
}

/** The shop brings the order itself, however it was wanted. */
export function deliverSelf(order: HeldOrder, staffName: string) {
  mustBeReady(order, OrderStatus.waitSend, '订单不在待发货状态')
  if (!order.address && order.shipment?.sheet?.state !== 'own') refuse('订单没有收货地址，请先填写')
  order.sendType = SendType.own
  leaveShop(order, OrderStatus.sending, staffName)
}

/** The customer has taken the order along. */
export function fetchOrder(order: HeldOrder, staffName: string) {
  mustBeReady(order, OrderStatus.waitSend, '订单不在待取货状态')
  leaveShop(order, OrderStatus.complete, staffName)
}

export function reachOrder(order: HeldOrder, staffName: string) {
  if (order.sendType === SendType.pickUp) return fetchOrder(order, staffName)
  mustBeReady(order, OrderStatus.sending, '订单不在配送中')
  leaveShop(order, OrderStatus.complete, staffName)
  if (!hasActiveRunner(order.sendStatus)) return
  order.sendStatus = 5
  if (order.shipment?.ride) noteReport(order.shipment.ride, 70000)
}

/** What has become of a ride, and when. */
export function noteReport(ride: Ride, state: number) {
  ride.state = state
  ride.times[state] = Math.floor(now().getTime() / 1000)
}

/** Ships what may be shipped, as each order wants it, and tells how many went. */
export function shipAll(orders: HeldOrder[], staffName: string): number {
  const ready = orders.filter((order) => order.status === OrderStatus.waitSend && isFulfillable(order))
  for (const order of ready) (order.sendType === SendType.pickUp ? fetchOrder : sendOrder)(order, staffName)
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

type DeliveryForm = Record<string, string | undefined>

/** Another place takes nothing over from the old one: neither its district nor its point on the map. */
function forgetPlace(order: HeldOrder, form: DeliveryForm) {
  const moves = (['province', 'city', 'address'] as const).some((part) => (form[part] ?? order[part]) !== order[part])
  if (moves) Object.assign(order, { dist: '', floor: '', showAddress: '', lat: '', long: '' })
}

/** Takes over what a delivery form has sent; the form's send types are not the record's. */
export function changeDelivery(order: HeldOrder, form: DeliveryForm) {
  if (order.status >= OrderStatus.complete) refuse('订单已结束，不能修改')
  // Whoever has the flowers would go to the old address all the same.
  if (hasActiveRunner(order.sendStatus)) refuse('跑腿正在配送，请先取消跑腿')
  const isCarried = order.sendType === SendType.logistics || order.sendType === SendType.express
  if (order.status === OrderStatus.sending && isCarried) refuse('货物已交给承运方，不能修改')
  forgetPlace(order, form)
  for (const field of deliveryFields) order[field] = form[field] ?? order[field]
  order.anonymity = Number(form.anonymity ?? order.anonymity) ? 1 : 0
  order.sendType = sendTypeFromForm(form.sendType ?? '') ?? order.sendType
  order.fullAddress = wholeAddress(order)
}
