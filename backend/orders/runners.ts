import { hasActiveRunner, isFullyRefunded, OrderStatus, platformText, SendType } from '../../src/records/order'
import type { Quote } from '../../src/records/quote'
import { calcDistanceFn } from '../../src/utils/distance'
import { refuse } from '../on'
import { type HeldOrder, type ShopBooks, shipmentOf } from '../shop'
import { accountOf, accounts, noPrice, rideFee, startOf } from './platforms'
import { callOffRefunded, refunds } from './refund'
import { leaveShop, mustBeReady, noteReport } from './shipping'

/** What the delivery platforms of order forms ask for the first three kilometres, and for each one more. */
const formTariffs: Record<string, [start: number, more: number]> = { 2: [9, 2], 3: [12, 2.5], 4: [16, 3], 5: [8, 2] }

/** What a delivery costs from the shop to the address on an order form. */
export function platformFee(shop: ShopBooks, form: Record<string, unknown>): number {
  const [lat, long] = [Number(form.receiveLat || form.lat), Number(form.receiveLong || form.long)]
  if (!lat || !long) return refuse('请选择收货地址')
  const [start, more] = formTariffs[Number(form.sendSide)] ?? [10, 2]
  const distance = calcDistanceFn(...startOf(shop), lat, long)
  // A place that is none has no distance either, and would be brought there for nothing.
  return distance <= 100 ? rideFee(start, more, distance) : refuse('超出配送范围')
}

/**
 * A runner has been ordered and is on the way to the shop, which the order leaves when they have it. The ride is paid at
 * once, from the shop's account with the platform.
 */
export function callRunner(
  shop: ShopBooks,
  order: HeldOrder,
  { en_name: platform, price, distance, isAble }: Quote,
  { weight = 1, packageNum = 1, staffName = order.getStaffName, pickupTime = '', remark = '' } = {},
) {
  mustBeReady(order, OrderStatus.waitSend, '订单不在待发货状态')
  const account = accountOf(shop, platform)
  if (isAble === false || price === noPrice) refuse('该平台暂无运力，请选择其他平台')
  const ride = {
    platform,
    price: Number(price),
    distance: Number(distance),
    weight,
    packageNum,
    staffName,
    pickupTime,
    remark,
    state: 0,
    times: {},
  }
  if (account.balance < ride.price) refuse(`${platformText(platform)}余额不足，请先充值`)
  account.balance -= ride.price
  noteReport(ride, 10000)
  shipmentOf(order).ride = ride
  Object.assign(order, { sendType: SendType.runner, deliveryId: platform, status: OrderStatus.sending, sendStatus: 0 })
}

/** States that the platforms report, as the order counts them. */
const reported: Record<string, number> = {
  10000: 0,
  20000: -1,
  20001: -1,
  30000: 1,
  40000: 30,
  50000: 4,
  60000: 10,
  70000: 5,
  90000: -2,
}

/** Takes over what the platform reports about a runner. A ride that came to nothing is paid back. */
export function runnerReports(shop: ShopBooks, order: HeldOrder, state: string | number) {
  const sendStatus = reported[Number(state)] ?? refuse('未知的配送状态')
  if (!hasActiveRunner(order.sendStatus)) refuse('跑腿订单已结束')
  const ride = order.shipment?.ride
  if (ride) noteReport(ride, Number(state))
  order.sendStatus = sendStatus
  if (sendStatus < 0) {
    Object.assign(order, { status: OrderStatus.waitSend, outTime: '' })
    // Its money went back while the runner had it.
    if (order.refundLog && isFullyRefunded(order)) {
      const refund = refunds(shop).findLast(({ orderId, status: passed }) => orderId === order.id && passed === 1)
      callOffRefunded(shop, order, refund, ride?.staffName ?? order.getStaffName)
    }
    const account = accounts(shop).find(({ platform }) => platform === ride?.platform)
    if (account) account.balance += ride!.price
  } else if (sendStatus === 4 || sendStatus === 5) {
    const status = sendStatus === 5 ? OrderStatus.complete : OrderStatus.sending
    leaveShop(order, status, ride?.staffName ?? order.getStaffName)
  } else order.status = OrderStatus.sending
}

/** The shop sends the runner away; the order waits to be shipped again. */
export const cancelRunner = (shop: ShopBooks, order: HeldOrder) => runnerReports(shop, order, 20000)
