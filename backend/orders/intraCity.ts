import { platformText } from '../../src/records/order'
import type { IntraCityOrder } from '../../src/records/shipping'
import { countOf, refuse } from '../on'
import type { HeldOrder, ShopBooks } from '../shop'
import { quotes } from './platforms'

/** The service hands its rides to these platforms, and calls them by names of its own. */
const services: Record<string, string> = { dada: 'DADA', shunfeng: 'SFTC' }

/** What the service asks for a ride: the price of the first platform that takes it, and a yuan for each further package. */
export function intraCityQuote(
  shop: ShopBooks,
  to: { lat: string; long: string },
  sent: { weight?: string; packageNum?: string },
) {
  const weight = Number(sent.weight) > 0 ? Number(sent.weight) : refuse('请输入重量')
  const packageNum = countOf(sent.packageNum, '请输入包裹数量') || refuse('请输入包裹数量')
  const quote = quotes(shop, to, weight).find(({ en_name, isAble }) => services[en_name] && isAble)
  if (!quote) return refuse('暂无运力，请确认达达或顺丰同城已授权')
  return { ...quote, price: Number(quote.price) + 100 * (packageNum - 1), weight, packageNum }
}

/** A colleague may have changed the order since the page was opened. */
export function mustGoToOrder({ dist, address, floor }: HeldOrder, sent: string | undefined) {
  if (sent !== dist + address + floor) refuse('订单的收货地址已修改，请核对后再呼叫')
}

const runner = { transporter_name: '李师傅', transporter_phone: '13900001234' }

/** The order's last ride, as the service tells of it. */
export function intraCityOrder({ info }: ShopBooks, order: HeldOrder): IntraCityOrder {
  const { ride } = order.shipment ?? {}
  if (!ride) return refuse('订单还没有呼叫跑腿')
  const { times, state } = ride
  const lines = [...order.goodsInfoList, ...order.itemInfoList]
  const isCalledOff = [20000, 20001, 90000].includes(state)
  return {
    transporter_info: times[30000] || times[50000] ? runner : { transporter_name: '', transporter_phone: '' },
    distance: ride.distance,
    store_info: {
      store_name: `${info.merchantName} ${info.shopName}`,
      phone_num: info.mobile,
      address: info.fullAddress,
    },
    receiver_info: {
      receiver_name: order.receiveUserName,
      phone_num: order.receiveMobile,
      address: order.fullAddress,
    },
    cargo_info: {
      cargo_name: lines[0]?.name ?? '鲜花',
      cargo_type: 14,
      cargo_num: ride.packageNum,
      cargo_weight: ride.weight,
      cargo_price: order.goodsPrice,
      item_list: lines.map(({ smallCover, name, num }) => ({ item_pic_url: smallCover, item_name: name, count: num })),
    },
    wx_order_id: `wx${order.id}`,
    store_order_id: order.orderSn,
    service_trans_id: services[ride.platform] ?? platformText(ride.platform),
    delivery_no: `${ride.platform.toUpperCase()}${times[10000]}`,
    order_status: state,
    actualfee: isCalledOff ? 0 : ride.price,
    deductfee: 0,
    create_time: times[10000] ?? 0,
    accept_time: times[30000] ?? 0,
    fetch_time: times[50000] ?? 0,
    finish_time: times[70000] ?? 0,
    cancel_time: isCalledOff ? times[state]! : 0,
  }
}
