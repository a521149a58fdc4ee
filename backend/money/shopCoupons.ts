import type { ShopCoupon } from '../../src/records/redPacket'
import { stored } from '../shop'
import { nowText } from '../time'

/** Money off the shop's next purchases, each from one supplier. */
export const shopCoupons = stored('shopCoupons', (): ShopCoupon[] => [])

/** Whether a purchase of this amount can be paid with it now. */
export function isCouponUsable(coupon: ShopCoupon, ghsId: number, price: number): boolean {
  const { miniCost, take, purchaseId, beginTime, endTime } = coupon
  const time = nowText()
  const isFree = !purchaseId && take !== 2 && beginTime <= time && endTime > time
  return coupon.ghsId === ghsId && isFree && price >= miniCost
}
