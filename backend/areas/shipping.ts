import { orderApi } from '../../src/api/order'
import { on, refuse, reply } from '../on'
import { findOrder } from '../orders/orders'
import { changeDelivery, fetchOrder, reachOrder, sendOrder, shipAll } from '../orders/shipping'

on(orderApi.sendOrder, ({ id }, { shop }) => sendOrder(findOrder(shop, id)))
on(orderApi.fetchOrder, ({ id }, { shop }) => fetchOrder(findOrder(shop, id)))
on(orderApi.freeShipping, ({ id }, { shop }) => fetchOrder(findOrder(shop, id)))
on(orderApi.reachOrder, ({ id }, { shop }) => reachOrder(findOrder(shop, id)))

const shipped = (count: number) => (count ? reply({ msg: `已发货${count}单` }) : refuse('没有可以发货的订单'))

on(orderApi.batchFh, ({ ids = '' }, { shop }) => {
  const wanted = String(ids).split(',').map(Number)
  return shipped(shipAll(shop.orders.filter(({ id }) => wanted.includes(id))))
})
on(orderApi.batchFhAll, (_, { shop }) => shipped(shipAll(shop.orders)))

on(orderApi.updateOrder, ({ id, ...form }, { shop }) => changeDelivery(findOrder(shop, id), form))
on(orderApi.updateSheet, ({ id, ...form }, { shop }) => changeDelivery(findOrder(shop, id), form))
