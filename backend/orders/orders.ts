import { OrderStatus } from '../../src/records/order'
import { found } from '../lists'
import { type Caller, refuse } from '../on'
import { short } from '../once'
import { type HeldOrder, type ShopBooks, state } from '../shop'
import { byOrder, moveLines } from './billStock'
import { cancelTasks } from './tasks'

/** The shop that has the order: another one for whoever has ordered there, as its customer. */
export function shopOfOrder(id: unknown, { shop, staff }: Pick<Caller, 'shop' | 'staff'>): ShopBooks {
  const isOwn = (row: HeldOrder) => row.id === Number(id) && row.fromType === 2 && row.adminId === staff.id
  return state.shops.find(({ orders }) => orders.some(isOwn)) ?? shop
}

/** An order in a few words, for whoever has several of one customer's. */
export const orderName = ({ customName, orderSn }: HeldOrder) => `${short(customName)} 尾号${orderSn.slice(-4)}`

export const findOrder = (shop: ShopBooks, id: unknown): HeldOrder => found(shop.orders, id, '订单不存在')

/** Nobody waits for the order any more: it isn't made, and doesn't leave the shop. */
export function callOff(shop: ShopBooks, order: HeldOrder) {
  order.status = OrderStatus.cancelled
  cancelTasks(shop, order)
}

/** Gives back the flowers and the red packet of an order that nobody has paid. The workroom need not make it. */
export function cancelOrder(shop: ShopBooks, order: HeldOrder, staffName: string) {
  if (order.payStatus === 1) refuse('订单已付款，请发起售后')
  // Whoever asks again after a lost reply has not heard of the cash yet.
  const cash = order.cash ? `，请确认已退还顾客现金¥${order.cash}` : ''
  if (order.status !== OrderStatus.waitPay) refuse(`订单已取消${cash}`)
  callOff(shop, order)
  moveLines(shop, order, 1, byOrder(order, '订单取消', staffName))
  returnPacket(shop, order)
}

/** The customer may use the order's red packet again. */
export function returnPacket(shop: ShopBooks, order: HeldOrder) {
  const packet = shop.redPackets.find(({ id }) => id === order.hbId)
  if (!packet) return
  Object.assign(packet, { status: 0, orderId: 0 })
  order.hbId = -packet.id
}

/** Newest first, as every list of orders wants them. */
export const newestFirst = <Row extends { addTime: string; id: number }>(rows: Row[]): Row[] =>
  rows.toSorted((a, b) => b.addTime.localeCompare(a.addTime) || b.id - a.id)
