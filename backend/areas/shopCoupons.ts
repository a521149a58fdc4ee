/*
 * Hands out a supplier's welcome red packet and lists the packets that the shop holds. Taking the
 * gift marks the supplier entry and adds a coupon, which the list then shows with the supplier's
 * name beside it.
 */
import { hbApi } from '../../src/api/hb'
import { shopCouponApi } from '../../src/api/shop-coupon'
import { paged } from '../lists'
import { couponState, giveCoupon, shopCoupons } from '../money/shopCoupons'
import { on, refuse, reply } from '../on'
import { findSupplier } from '../people/suppliers'

on(hbApi.getNewGift, ({ ghsId }, { shop }) => {
  const supplier = findSupplier(shop, ghsId)
  if (!supplier.xrFl) refuse('该批发店没有新人红包')
  // `sendNewGift` lives on this shop's entry of the supplier, so the gift is counted once per shop
  // and supplier.
  if (supplier.sendNewGift) refuse('新人红包已经领过了')
  supplier.sendNewGift = 1
  giveCoupon(shop, supplier.id, `${supplier.name} 到店红包`, supplier.xrFlAmount)
  return reply({ msg: '领取成功' })
})

on(shopCouponApi.shopCouponList, (query, { shop }) => {
  // A filter that is missing, empty or 0 doesn't narrow. The state is worked out by `couponState`
  // for each coupon rather than read from a field.
  const coupons = shopCoupons(shop).filter(
    (coupon) =>
      (!Number(query.ghsId) || coupon.ghsId === Number(query.ghsId)) &&
      (!Number(query.status) || couponState(coupon) === Number(query.status)),
  )
  const page = paged(coupons.toReversed(), query)
  // A coupon whose supplier is no longer found stays in the list, with an empty name.
  const nameOf = (wanted: number) => shop.suppliers.find(({ id }) => id === wanted)?.name ?? ''
  return { ...page, list: page.list.map((coupon) => ({ ...coupon, ghsName: nameOf(coupon.ghsId) })) }
})
