import { hasActiveRunner, OrderStatus, platformText, SendType } from '../../src/records/order'
import type { Quote } from '../../src/records/quote'
import { calcDistanceFn } from '../../src/utils/distance'
import { yuan } from '../../src/utils/money'
import { refuse } from '../on'
import { leaveShop, mustBeReady } from './shipping'
import type { HeldOrder, ShopBooks } from '../shop'

/** Yuan for the first three kilometres and for each one more, and how far the platform rides. */
const tariffs: [platform: string, type: string, start: number, more: number, reach: number][] = [
  ['dada', '约45分钟送达', 7.5, 2, 20],
  ['shunfeng', '约40分钟送达', 11, 2.5, 25],
  ['shansong', '专人直送', 16, 3, 60],
  ['uu', '约60分钟送达', 8.8, 2.2, 15],
  ['fengniao', '约50分钟送达', 7, 2.4, 6],
]

export const platforms = tariffs.map(([platform]) => platform)

interface Place {
  lat: string
  long: string
}

/** What a ride costs: so much for the first three kilometres, and so much for each one more. */
export const rideFee = (start: number, more: number, distance: number): number =>
  yuan(start + more * Math.max(0, Math.ceil(distance - 3)))

export function quotes({ info }: ShopBooks, to: Place, weight: number): Quote[] {
  if (!Number(to.lat) || !Number(to.long)) refuse('客户地址不完善，无法获取运力')
  const distance = calcDistanceFn(Number(info.lat), Number(info.long), Number(to.lat), Number(to.long))
  const heavy = Math.max(0, Math.ceil(weight) - 5)
  return tariffs.map(([platform, type, start, more, reach]) => ({
    en_name: platform,
    name: platformText(platform),
    type,
    price: Math.round(100 * rideFee(start + heavy, more, distance)),
    distance: Math.round(distance * 1000),
    isAble: distance <= reach,
  }))
}

/** What the delivery platforms of order forms ask for the first three kilometres, and for each one more. */
const formTariffs: Record<string, [start: number, more: number]> = { 2: [9, 2], 3: [12, 2.5], 4: [16, 3], 5: [8, 2] }

/** What a delivery costs from the shop to the address on an order form. */
export function platformFee({ info }: ShopBooks, form: Record<string, string | undefined>): number {
  const [lat, long] = [Number(form.receiveLat || form.lat), Number(form.receiveLong || form.long)]
  if (!lat || !long) return refuse('请选择收货地址')
  const [start, more] = formTariffs[form.sendSide ?? ''] ?? [10, 2]
  const distance = calcDistanceFn(Number(info.lat), Number(info.long), lat, long)
  // A place that is none has no distance either, and would be brought there for nothing.
  return distance <= 100 ? rideFee(start, more, distance) : refuse('超出配送范围')
}

/** A runner has been ordered and is on the way to the shop, which the order leaves when they have it. */
export function callRunner(order: HeldOrder, platform: string) {
  mustBeReady(order, OrderStatus.waitSend, '订单不在待发货状态')
  Object.assign(order, { sendType: SendType.runner, deliveryId: platform, status: OrderStatus.sending, sendStatus: 0 })
}

function backInShop(order: HeldOrder, sendStatus: number) {
  Object.assign(order, { sendStatus, status: OrderStatus.waitSend, outTime: '' })
}

/** The runner will not come; the order waits to be shipped again. */
export function cancelRunner(order: HeldOrder) {
  if (!hasActiveRunner(order.sendStatus)) refuse('跑腿订单已结束')
  backInShop(order, -1)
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

/** Takes over what the platform reports about a runner. */
export function runnerReports(order: HeldOrder, state: string) {
  const sendStatus = reported[state] ?? refuse('未知的配送状态')
  if (sendStatus < 0) return backInShop(order, sendStatus)
  order.sendStatus = sendStatus
  if (sendStatus === 4 || sendStatus === 5)
    leaveShop(order, sendStatus === 5 ? OrderStatus.complete : OrderStatus.sending)
  else order.status = OrderStatus.sending
}
