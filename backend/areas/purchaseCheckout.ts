/*
 * Answers what a shop asks at the checkout of a wholesaler, and then places the order. Ways of
 * delivery, carriers, freight, runner quotes and coupons are each worked out for one supplier, who
 * is looked up among those of the caller's shop. createOrder comes last: `order` gives back either
 * a purchase or what stands in its way, and only a purchase goes on to placedOnce, which ties it
 * to the requestId.
 */
import { deliveryApi } from '../../src/api/delivery'
import { ghsApi } from '../../src/api/ghs'
import { purchaseApi } from '../../src/api/purchase'
import { shopCouponApi } from '../../src/api/shop-coupon'
import { carriedWeight } from '../../src/selection/money'
import { byPlace } from '../lists'
import { isCouponUsable, shopCoupons } from '../money/shopCoupons'
import { listOf, on, reply } from '../on'
import { isDone } from '../once'
import { logistics } from '../orders/logistics'
import { findSupplier, shopOfSupplier } from '../people/suppliers'
import { methodsOf, order, readRows } from '../purchases/checkout'
import { placedOnce } from '../purchases/placedOnce'
import { rideAhead, ridesTo, tariffRide } from '../purchases/runner'

on(purchaseApi.getShMethod, ({ ghsId }, { shop }) => ({ method: methodsOf(findSupplier(shop, ghsId)) }))

on(ghsApi.getWlList, ({ id }, { shop }) => {
  const wholesaler = shopOfSupplier(findSupplier(shop, id))
  // A supplier may have no shop in these books; it then has no carriers to list.
  return { list: wholesaler ? byPlace(logistics(wholesaler)).map((row) => ({ id: row.id, name: row.name })) : [] }
})

on(ghsApi.calcCustomPtFee, ({ id }, { shop }) => {
  const { fee: sendCost, distance } = tariffRide(shop, findSupplier(shop, id))
  return { sendCost, distance }
})

// A weight that is missing or isn't a number counts as 0.
on(purchaseApi.freight, ({ ghsId, weight }, { shop }) => ({
  fee: rideAhead(shop, findSupplier(shop, ghsId), Number(weight) || 0).fee,
}))

on(deliveryApi.allDeliveryQuotes, ({ ghsId, selectList }, { shop }) => {
  const supplier = findSupplier(shop, ghsId)
  // The weight comes from the flowers selected, not from a weight sent with them.
  const rows = readRows(shop, supplier, listOf(selectList))
  return { deliveryList: ridesTo(shop, supplier, carriedWeight(rows)) }
})

on(shopCouponApi.shopHouponHas, ({ amount, ghsId }, { shop }) => ({
  has: shopCoupons(shop).some((coupon) => isCouponUsable(coupon, Number(ghsId), Number(amount))) ? 1 : 0,
}))

on(purchaseApi.createOrder, (form, caller) => {
  const { shop, staff } = caller
  // A repeated form must not reach `order` again, which would take the flowers off the shelf a
  // second time.
  const placed = isDone(caller, form.requestId)
    ? undefined
    : order(shop, findSupplier(shop, form.ghsId), staff.name, form)
  // Short stock and a passed limit return before placedOnce, so the requestId isn't used up and
  // the buyer can send the form again under it.
  if (placed && 'hasLackError' in placed) return placed
  if (placed && 'productId' in placed) {
    const { msg, ...data } = placed
    return reply({ code: -1, msg, data })
  }
  // `placed` is missing only for a requestId that is done already, and then the earlier purchase
  // answers and the function isn't needed.
  return placedOnce(caller, form.requestId, () => placed!)
})
