/*
 * Fills the shop's coupon list with one coupon for each case the list has to show, and opens the
 * selection page with an amount that divides them. Most are tied to supplier 501 through the
 * defaults in the inner helper.
 */
import { shopCoupons } from '../../money/shopCoupons'
import { purchases } from '../../purchases/purchases'
import { newId, type ShopBooks } from '../../shop'
import { daysAgo } from '../random'
import { buyers, openWith, seed } from '../seeds'
import { supplierOf } from './purchases'

/** Unused, used, run out; one for large purchases alone, one that begins later, one of another wholesaler. */
function coupons(shop: ShopBooks) {
  const { id: ghsId } = supplierOf(shop, 501)
  // `own` comes last and overrides the defaults: a window from six days ago to 24 days ahead, and
  // ghsId.
  const coupon = (name: string, amount: number, miniCost: number, own: object = {}) => {
    const times = { beginTime: daysAgo(6, 9, 0), endTime: daysAgo(-24, 23, 59) }
    shopCoupons(shop).push({ id: newId(), ghsId, name, amount, miniCost, ...times, take: 0, ...own })
  }
  coupon('上月满减红包', 15, 200, { beginTime: daysAgo(40, 9, 0), endTime: daysAgo(10, 23, 59) })
  const purchase = purchases(shop).find((row) => row.ghsId === ghsId)
  // Left out when nothing was bought from this supplier, as there is no purchase to refer to.
  if (purchase) coupon('充值返红包', 20, 100, { purchaseId: purchase.id })
  coupon('元宵节红包', 30, 0, { beginTime: daysAgo(-10, 0, 0) })
  coupon('老客户大额采购专享红包（鲜切花、绿植、资材通用）', 88.8, 5000)
  coupon('老客户红包', 10, 50)
  coupon('新人红包', 5, 0)
  coupon('开春红包', 12, 100, { ghsId: supplierOf(shop, 503).id })
}

seed('shopCoupons', coupons, buyers)

// 120 lies above the minimum costs of 0, 50 and 100, but below 5000.
openWith({ '/admin/coupon/selectCouponList': (shop) => ({ amount: 120, ghsId: supplierOf(shop, 501).id }) })
