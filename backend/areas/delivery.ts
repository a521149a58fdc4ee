import { deliveryApi } from '../../src/api/delivery'
import { expressApi } from '../../src/api/express'
import { intraCityApi } from '../../src/api/intra-city'
import { orderApi } from '../../src/api/order'
import { platformText } from '../../src/records/order'
import { findCustomer } from '../money/ledger'
import { on, refuse } from '../on'
import { findOrder } from '../orders/orders'
import { callRunner, cancelRunner, platformFee, platforms, quotes, runnerReports } from '../orders/runners'
import { shopById } from '../shop'
import { shopTitle } from './shop'

// The demo shop has an account with every platform that gives quotes.
on(deliveryApi.getPlatformList, () => ({
  platformList: platforms.map((id) => ({
    id,
    name: platformText(id),
    logo: '🛵',
    is_authorized: true,
    access_type: '商家自有账号',
    balance: 200,
  })),
}))

on(deliveryApi.address, ({ orderId }, { shop }) => {
  const { receiveUserName, fullAddress, lat, long } = findOrder(shop, orderId)
  return {
    sender: { name: shopTitle(shop), address: shop.info.fullAddress, long: shop.info.long, lat: shop.info.lat },
    receiver: { name: receiveUserName, address: fullAddress, long, lat },
  }
})

on(deliveryApi.hdAllDeliveryQuotes, ({ orderId, weight }, { shop }) => ({
  deliveryList: quotes(shop, findOrder(shop, orderId), Number(weight) || 1),
}))

on(deliveryApi.quickOrderAllDeliveryQuotes, ({ customId, weight }, { shop }) => ({
  deliveryList: quotes(shop, findCustomer(shop, customId), Number(weight) || 1),
}))

on(deliveryApi.createDeliveryOrder, ({ orderId, platform, weight }, { shop }) => {
  const order = findOrder(shop, orderId)
  const quote = quotes(shop, order, Number(weight) || 1).find(({ name }) => name === platform)
  if (!quote?.isAble) return refuse('该平台暂无运力，请选择其他平台')
  callRunner(order, quote.en_name)
})

const reasons = ['没有配送员接单', '配送员没来取货', '顾客取消订单', '订单填写错误']

on(deliveryApi.getCancelReason, () => ({
  reasonList: [
    ...reasons.map((order_cancel_desc, index) => ({ order_cancel_code: index + 1, order_cancel_desc })),
    { order_cancel_code: 0, order_cancel_desc: '其他' },
  ],
}))

on(deliveryApi.cancelDeliveryOrder, ({ hdOrderId }, { shop }) => cancelRunner(findOrder(shop, hdOrderId)))

on(expressApi.expressDetail, ({ orderId }, { shop }) => ({ wxOrderId: `wx${findOrder(shop, orderId).id}` }))

on(intraCityApi.mockNotify, ({ orderStatus = '', wxOrderId = '' }, { shop }) =>
  runnerReports(findOrder(shop, wxOrderId.replace(/^wx/, '')), orderStatus),
)

on(orderApi.freight, (query, { shop }) => {
  const fee = platformFee(shopById(Number(query.shopId)) ?? shop, query)
  return { sndCost: fee, sedCost: fee }
})
