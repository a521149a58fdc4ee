import { OrderStatus, SendType } from '../../src/records/order'
import { calcDistanceFn } from '../../src/utils/distance'
import { yuan } from '../../src/utils/money'
import { found } from '../lists'
import { refuse } from '../on'
import { type HeldOrder, type ShopBooks, shipmentOf } from '../shop'
import { changeDelivery, leaveShop, mustBeReady } from './shipping'

/** Companies that take parcels: what they ask within the province, and how much more beyond it. */
const tariffs: [deliveryId: string, deliveryName: string, near: number, far: number][] = [
  ['SF', '顺丰速运', 18, 8],
  ['JD', '京东快递', 15, 7],
  ['EMS', '邮政EMS', 14, 8],
  ['YTO', '圆通速递', 10, 5],
  ['ZTO', '中通快递', 10, 6],
  ['YUNDA', '韵达快递', 9, 5],
  ['DBL', '德邦快递', 16, 9],
]

export const carriers = tariffs.map(([deliveryId, deliveryName], index) => ({
  id: index + 1,
  deliveryId,
  deliveryName,
}))

/** What a parcel costs to an address, on the map or not. */
export function parcelFee({ info }: ShopBooks, expressId: unknown, { province }: { province?: string }): number {
  const { id } = found(carriers, expressId, '请选择快递公司')
  if (!province) return refuse('请选择地址')
  const [, , near, far] = tariffs[id - 1]!
  return province === info.province ? near : near + far
}

interface Parcel {
  [field: string]: string | undefined
  expressId?: string
  sendCost?: string
}

/** Hands the order to a company that brings it to the address on the form. It is paid by the shop. */
export function sendParcel(
  shop: ShopBooks,
  order: HeldOrder,
  { expressId, sendCost, ...place }: Parcel,
  staffName: string,
) {
  mustBeReady(order, OrderStatus.waitSend, '订单不在待发货状态')
  if (!place.address) refuse('请填写详细地址')
  const cost = parcelFee(shop, expressId, place)
  if (Number(sendCost) !== cost) refuse(`运费已变为¥${cost}，请核对后再发货`)
  const { province, city, address, floor, lat, long, sendTime } = place
  // The street stays beside an address that was only looked at.
  const isSame = address === order.address && floor === order.floor && city === order.city
  const showAddress = isSame ? undefined : [city, address, floor].join('')
  changeDelivery(order, { province, city, address, floor, showAddress, lat, long, reachPeriod: sendTime || undefined })
  order.sendType = SendType.express
  const { info } = shop
  shipmentOf(order).carrier = {
    name: found(carriers, expressId, '请选择快递公司').deliveryName,
    cost,
    distance:
      Number(lat) && Number(long)
        ? yuan(calcDistanceFn(Number(info.lat), Number(info.long), Number(lat), Number(long)))
        : 0,
  }
  leaveShop(order, OrderStatus.sending, staffName)
}
