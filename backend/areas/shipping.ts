/*
 * Takes orders through their delivery: sending, fetching, parcels, the delivery sheet and arrival.
 * Handlers for one order look it up in the caller's own shop and leave the change to the functions
 * of the orders folder, mostly with the name of the staff member who did it. Several requests
 * share one function, so a change there reaches all of them.
 */
import { orderApi } from '../../src/api/order'
import { on, oneOf, refuse, reply } from '../on'
import { changesOf, once } from '../once'
import { classify, finishSheet, sendRecord } from '../orders/fulfilment'
import { findOrder, orderName } from '../orders/orders'
import { sendParcel } from '../orders/parcels'
import { changeDelivery, deliverSelf, fetchOrder, reachOrder, sendOrder, shipAll } from '../orders/shipping'
import { shipmentOf } from '../shop'
import { nowText } from '../time'

on(orderApi.sendOrder, ({ id }, { shop, staff }) => sendOrder(findOrder(shop, id), staff.name))
on(orderApi.fetchOrder, ({ id }, { shop, staff }) => fetchOrder(findOrder(shop, id), staff.name))
// Does the same as fetchOrder under a second name.
on(orderApi.freeShipping, ({ id }, { shop, staff }) => fetchOrder(findOrder(shop, id), staff.name))
on(orderApi.reachOrder, ({ id }, { shop, staff }) => reachOrder(findOrder(shop, id), staff.name))

/**
 * Shipping nothing is answered as a failure, not as a success with a count of 0.
 */
const shipped = (count: number) => (count ? reply({ msg: `已发货${count}单` }) : refuse('没有可以发货的订单'))

on(orderApi.batchFh, ({ ids = '' }, { shop, staff }) => {
  // The ids come as one text: '3,5' becomes [3, 5]. String lets a single id sent as a number pass
  // too. Ids that match no order of this shop drop out without a message.
  const wanted = String(ids).split(',').map(Number)
  return shipped(
    shipAll(
      shop.orders.filter(({ id }) => wanted.includes(id)),
      staff.name,
    ),
  )
})
// Hands over every order of the shop, so it relies on shipAll to pick those that can go.
on(orderApi.batchFhAll, (_, { shop, staff }) => shipped(shipAll(shop.orders, staff.name)))

// The id is split off first, so it can't end up among the changes.
on(orderApi.updateOrder, ({ id, ...form }, { shop }) => changeDelivery(findOrder(shop, id), changesOf(form)))

on(orderApi.orderSendDet, ({ id }, { shop }) => sendRecord(findOrder(shop, id)))

// The form's latitude and longitude are stored as lat and long. The sheet is marked as written
// after the change, so a refused change leaves its state as it was.
on(orderApi.updateSheet, ({ id, latitude, longitude, ...form }, { shop }) => {
  const order = findOrder(shop, id)
  changeDelivery(order, changesOf({ ...form, lat: latitude, long: longitude }))
  shipmentOf(order).sheet = { state: 'written', time: nowText() }
})
// The option must be 1 or 2, and finishSheet receives true for 1 and false for 2.
on(orderApi.printOrder, ({ id, option }, { shop }) =>
  finishSheet(shop, findOrder(shop, id), oneOf(option, [1, 2]) === 1),
)
on(orderApi.selfSend, ({ id }, { shop, staff }) => deliverSelf(findOrder(shop, id), staff.name))
// The wizard offers no other way.
on(orderApi.orderSend, ({ id }, { shop, staff }) => deliverSelf(findOrder(shop, id), staff.name))
// The requestId guards against sending a second parcel when the same request comes again. The
// order is looked up inside the callbacks, so its lookup belongs to the guarded work.
on(orderApi.sendExpressage, ({ id, requestId, ...parcel }, caller) =>
  once(
    caller,
    requestId,
    () => sendParcel(caller.shop, findOrder(caller.shop, id), parcel, caller.staff.name),
    () => `快递 ${orderName(findOrder(caller.shop, id))}`,
  ),
)
on(orderApi.orderReach, ({ id }, { shop, staff }) => reachOrder(findOrder(shop, id), staff.name))
on(orderApi.orderClass, ({ id, categoryId, usageId }, { shop }) =>
  classify(shop, findOrder(shop, id), categoryId, usageId),
)
