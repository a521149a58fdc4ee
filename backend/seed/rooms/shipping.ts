/*
 * Puts orders at different stages of delivery on the shop's books and picks the ones that the
 * delivery pages open on. Each order goes through bouquet inside at, which runs a step under an
 * earlier time of day and hands back its result, so that placing, calling a runner and reporting
 * get rising times. The page parameters are functions that search shop.orders when they are
 * called, so they rely on the seed having run before.
 */
import { OrderStatus, SendType } from '../../../src/records/order'
import { findOrder } from '../../orders/orders'
import { carriers, parcelFee, sendParcel } from '../../orders/parcels'
import { callRunner, runnerReports } from '../../orders/runners'
import { createOrder } from '../../orders/sale'
import type { HeldOrder, ShopBooks } from '../../shop'
import { at } from '../../time'
import { earlierToday } from '../random'
import { openWith, seed } from '../seeds'
import './orders'

/** What a runner's platform can report, and what it has reported before. */
const rides = [
  [10000],
  [30000],
  [30000, 40000],
  [30000, 50000],
  [30000, 60000],
  [30000, 50000, 70000],
  [20000],
  [20001],
  [30000, 90000],
]

/** Flowers for somebody else than the customer who pays. */
const gift = {
  bookName: '陈先生',
  bookMobile: '13700001111',
  receiveUserName: '欧阳若曦（前台代收）',
  receiveMobile: '13700002222',
  province: '浙江省',
  city: '杭州市',
  dist: '西湖区',
  address: '黄龙世纪广场',
  floor: 'C座17层1708室',
  showAddress: '杭大路9号',
  lat: '30.2712',
  long: '120.1345',
  cardInfo: '生日快乐，天天开心！',
}

/**
 * `own` is spread last, so a caller can replace the customer found here or the send type. A shop
 * needs goods with a priceType and without own stock or specs, and a customer with a `lat` and
 * passStatus 1; without them the lookups throw.
 */
function bouquet(shop: ShopBooks, own: object): HeldOrder {
  const goods = shop.goods.find(({ priceType, stockSet, status, specList }) => {
    return priceType && !stockSet && status && !specList.length
  })!
  const product = [{ productId: goods.id, num: 1, property: 0 }]
  const customId = shop.customers.find(({ lat, passStatus }) => lat && passStatus === 1)!.id
  const common = { orderType: 1, product, customId, hasPay: 1, payWay: 0, sendType: SendType.own }
  return createOrder(shop, shop.staff[0]!, { ...common, ...own })
}

// All of it early in the day: what came in last stands on top of the lists, and is the counter's.
seed('shipping', (shop) => {
  // Somebody has called, and the address is yet to come.
  at(earlierToday(0.01), () => bouquet(shop, { customId: 0, bookName: '林女士', bookMobile: '13700003333' }))
  at(earlierToday(0.02), () => bouquet(shop, gift))
  at(earlierToday(0.03), () => {
    const order = bouquet(shop, { ...gift, sendType: SendType.express })
    const [carrier] = carriers
    const sendCost = String(parcelFee(shop, carrier!.id, order))
    // The parcel repeats the address that the order holds, and its fee is worked out for the same
    // carrier that goes along as expressId.
    const { province, city, address, floor, lat, long } = order
    sendParcel(
      shop,
      order,
      { province, city, address, floor, lat, long, expressId: String(carrier!.id), sendCost },
      order.getStaffName,
    )
  })
  rides.forEach((reports, index) => {
    // The ride at index 5 is ordered at 0.09, its runner is called at 0.10, and its three reports
    // come at 0.11, 0.13 and 0.15.
    const begun = 0.04 + index / 100
    const order = at(earlierToday(begun), () => bouquet(shop, { ...gift, sendType: SendType.runner }))
    at(earlierToday(begun + 0.01), () =>
      callRunner(shop, order, { en_name: index % 2 ? 'shunfeng' : 'dada', name: '', price: 1250, distance: 2300 }),
    )
    reports.forEach((state, step) =>
      at(earlierToday(begun + 0.02 + step / 50), () => runnerReports(shop, order, state)),
    )
  })
})

const waiting = (shop: ShopBooks, has: (order: HeldOrder) => boolean) =>
  shop.orders.findLast((order) => order.status === OrderStatus.waitSend && !order.groupBuyId && has(order))!

/**
 * Many orders here share the gift's mobile number, so sendStatus has to narrow them down.
 */
const gifts = (shop: ShopBooks) => ({
  id: waiting(shop, (order) => order.receiveMobile === gift.receiveMobile && order.sendStatus === -4).id,
})
const unaddressed = (shop: ShopBooks) => ({ id: waiting(shop, (order) => order.bookName === '林女士').id })
const forOrder = (shop: ShopBooks) => ({ orderId: gifts(shop).id })

// The success page needs a ride that stands at 50000. The fourth row of rides ends there, while
// the sixth goes on to 70000.
openWith({
  '/admin/delivery/allDelivery': forOrder,
  '/admin/express/create': forOrder,
  '/admin/express/success': (shop) => ({
    orderId: shop.orders.find(({ shipment }) => shipment?.ride?.state === 50000)!.id,
  }),
  '/admin/delivery/shopDetail': () => ({ platformId: 'fengniao' }),
  '/pagesOrder/ship': gifts,
  '/pagesOrder/shipInfo': (shop) => {
    const { id: orderId } = gifts(shop)
    return { orderId, id: findOrder(shop, orderId).customId }
  },
  '/admin/order/ship': unaddressed,
  '/admin/order/fill-form': unaddressed,
})
