/*
 * Connects a shop's orders with delivery platforms and with intra-city runners. A platform is
 * authorised through a page opened by key, which needs no signed-in shop; after that it can be
 * bound to a store and asked for quotes. When a runner is called, the price is worked out again
 * from the order, and `callRunner` receives that fresh quote, not the figure that was sent. Calls
 * that create a delivery pass through `once` with their `requestId`, so a repeated request does
 * not call a second runner.
 */
import { deliveryApi, deliveryShopApi } from '../../src/api/delivery'
import { expressApi } from '../../src/api/express'
import { intraCityApi } from '../../src/api/intra-city'
import { orderApi } from '../../src/api/order'
import { platformText } from '../../src/records/order'
import { yuan } from '../../src/utils/money'
import { app } from '../app'
import { findCustomer } from '../money/ledger'
import { listOf, on, onOpen, refuse, reply } from '../on'
import { once } from '../once'
import { intraCityOrder, intraCityQuote, mustGoToOrder } from '../orders/intraCity'
import { findOrder, orderName } from '../orders/orders'
import { parcelFee } from '../orders/parcels'
import {
  accountOf,
  authorize,
  bindStore,
  isPlatform,
  noPrice,
  platformList,
  platformStores,
  quotes,
  unbindStore,
} from '../orders/platforms'
import { callRunner, cancelRunner, platformFee, runnerReports } from '../orders/runners'
import { shopNamed } from '../people/shops'
import { newSalt, state, stored } from '../shop'
import { testPage } from '../testPage'
import { shopTitle } from './shop'

on(deliveryApi.getPlatformList, (_, { shop }) => ({ platformList: platformList(shop) }))
/** Opened authorisation pages, by the key in their address: whoever has it may authorise the platform. */
const authorizations = stored('deliveryAuthorizations', (): Record<string, string> => ({}))

// Each call makes a new key, so several pages can be open at once. An unknown platform is refused
// before anything is stored under the key.
on(deliveryApi.getAuthUrl, ({ platformId }, { shop, origin }) => {
  const key = newSalt()
  authorizations(shop)[key] = isPlatform(platformId) ? platformId : refuse('没有这个配送平台')
  return { url: `${origin}/test-delivery/${key}` }
})

/**
 * The page knows no shop, so the key has to lead to it. `Object.hasOwn` keeps names that every
 * object inherits, such as `constructor`, from counting as keys.
 */
const shopOfKey = (key = '') => state.shops.find((shop) => Object.hasOwn(authorizations(shop), key))

onOpen(deliveryShopApi.authorizeTest, ({ id = '' }) => {
  const shop = shopOfKey(id) ?? refuse('授权链接已失效')
  authorize(shop, authorizations(shop)[id]!)
  // A key works once; pressing the button again finds no shop. It has to go after `authorize`,
  // which still reads the platform from it.
  delete authorizations(shop)[id]
})

// Looking at the page does not use up the key. Once it has been used, loading the page again gives
// not found.
app.get('/test-delivery/:id', (c) => {
  const key = c.req.param('id')
  const shop = shopOfKey(key)
  if (!shop) return c.notFound()
  return c.html(
    testPage({
      title: '测试授权页',
      note: '演示环境，不会真的开通账号',
      subject: `授权${platformText(authorizations(shop)[key]!)}为${shopTitle(shop)}配送`,
      button: '模拟授权',
      done: '已授权',
      isDone: false,
      path: deliveryShopApi.authorizeTest.path,
    }),
  )
})

// `void` keeps the assigned `false` from becoming the reply.
on(deliveryApi.cancelAuth, ({ platform }, { shop }) => void (accountOf(shop, platform).authorized = false))

on(deliveryShopApi.refreshBalance, ({ platform }, { shop }) => ({ balance: accountOf(shop, platform).balance }))
on(deliveryShopApi.storeList, ({ platform }, { shop }) => platformStores(shop, platform))
on(deliveryShopApi.bindStore, ({ platform, shopId }, { shop }) => bindStore(shop, platform, shopId))
on(deliveryShopApi.unBindStore, ({ platform, shopId }, { shop }) => unbindStore(shop, platform, shopId))

on(deliveryApi.address, ({ orderId }, { shop }) => {
  const { receiveUserName, fullAddress, lat, long } = findOrder(shop, orderId)
  return {
    sender: { name: shopTitle(shop), address: shop.info.fullAddress, long: shop.info.long, lat: shop.info.lat },
    receiver: { name: receiveUserName, address: fullAddress, long, lat },
  }
})

// A missing, zero or unreadable weight is quoted as 1. Platforms without a price stay in this
// list, unlike in the one for quick orders.
on(deliveryApi.hdAllDeliveryQuotes, ({ orderId, weight }, { shop }) => ({
  deliveryList: quotes(shop, findOrder(shop, orderId), Number(weight) || 1),
}))

// Freight without a price would make a bill without a sum.
on(deliveryApi.quickOrderAllDeliveryQuotes, ({ customId, weight }, { shop }) => ({
  deliveryList: quotes(shop, findCustomer(shop, customId), Number(weight) || 1).filter(
    ({ price }) => price !== noPrice,
  ),
}))

const short = (text: unknown) => String(text ?? '').slice(0, 100)

on(deliveryApi.createDeliveryOrder, ({ orderId, platform, price, weight, pickupTime, remark, requestId }, caller) => {
  // Looks everything up afresh: the order, the weight and the quote. `callRunner` comes last,
  // after all refusals.
  function call() {
    const { shop } = caller
    const order = findOrder(shop, orderId)
    // Quotes assume a weight of 1, but an actual delivery must state one above 0.
    const load = Number(weight) > 0 ? Number(weight) : refuse('请输入货物总重量')
    const quote = quotes(shop, order, load).find(({ name }) => name === platform)
    if (!quote) return refuse('该平台暂无运力，请选择其他平台')
    // Somebody has agreed to the price that was shown.
    if (Number(price) !== quote.price) return refuse('运费有变动，请重新加载运力')
    // The brackets turn a missing time into an empty list, so `pickup` is undefined and its label
    // becomes an empty string.
    const [pickup] = listOf<{ label?: unknown }>(`[${pickupTime || ''}]`)
    const wish = { pickupTime: short(pickup?.label), remark: short(remark) }
    callRunner(shop, order, quote, { weight: load, staffName: caller.staff.name, ...wish })
  }
  // The price arrives in hundredths: 1250 is shown as 12.5.
  const ride = () => `${platformText(platform ?? '')} ¥${yuan(Number(price) / 100)}`
  once(caller, requestId, call, () => `配送 ${orderName(findOrder(caller.shop, orderId))} ${ride()}`)
})

const reasons = ['没有配送员接单', '配送员没来取货', '顾客取消订单', '订单填写错误']

// The listed reasons get codes 1 to 4 by position, so inserting one shifts those after it. 0 is
// kept for any other reason.
on(deliveryApi.getCancelReason, () => ({
  reasonList: [
    ...reasons.map((order_cancel_desc, index) => ({ order_cancel_code: index + 1, order_cancel_desc })),
    { order_cancel_code: 0, order_cancel_desc: '其他' },
  ],
}))

// What arrives as `hdOrderId` is looked up as the order's own id.
on(deliveryApi.cancelDeliveryOrder, ({ hdOrderId }, { shop }) => cancelRunner(shop, findOrder(shop, hdOrderId)))

// The id is the order's with `wx` in front, and `mockNotify` strips it again: order 12 becomes
// `wx12` and then 12.
on(expressApi.expressDetail, ({ orderId }, { shop }) => ({ wxOrderId: `wx${findOrder(shop, orderId).id}` }))

on(intraCityApi.mockNotify, ({ orderStatus = '', wxOrderId = '' }, { shop }) =>
  runnerReports(shop, findOrder(shop, wxOrderId.replace(/^wx/, '')), orderStatus),
)

// Renames the coordinates to those an order has, so that `intraCityQuote` serves both an estimate
// and a real order.
on(intraCityApi.getStoreFee, ({ user_lng: long = '', user_lat: lat = '', weight, packageNum }, { shop }) => ({
  est_fee: intraCityQuote(shop, { lat, long }, { weight, packageNum }).price,
}))

on(intraCityApi.createExpressOrder, ({ orderId, requestId, user_address, ...load }, caller) => {
  const { shop, staff } = caller
  function call() {
    const order = findOrder(shop, orderId)
    // The address is checked against the order before a price is worked out or a runner called.
    mustGoToOrder(order, user_address)
    // Weight and package number are taken from the quote, not from the request, and handed to
    // `callRunner` apart from the price.
    const { weight, packageNum, ...quote } = intraCityQuote(shop, order, load)
    callRunner(shop, order, quote, { weight, packageNum, staffName: staff.name })
  }
  once(caller, requestId, call, () => `配送 ${orderName(findOrder(shop, orderId))}`)
})

// This page reads the delivery from `msg`, so it is put there with `reply` instead of being
// returned as data.
on(intraCityApi.getExpressOrder, ({ orderId }, { shop }) =>
  reply({ msg: intraCityOrder(shop, findOrder(shop, orderId)) }),
)

on(orderApi.freight, (query, { shop }) => {
  // Runners ride so far, parcels go everywhere.
  const fee = query.expressId
    ? parcelFee(shop, query.expressId, query)
    : platformFee(shopNamed(query.shopId, shop), query)
  // The same fee goes out under both names.
  return { sndCost: fee, sedCost: fee }
})
