import { fitsPurchase, type ShopCoupon } from '../../src/records/redPacket'
import { stored } from '../shop'
import { nowText } from '../time'

/** Money off the shop's next purchases, each from one supplier. */
export const shopCoupons = stored('shopCoupons', (): Omit<ShopCoupon, 'ghsName'>[] => [])

type HeldCoupon = ReturnType<typeof shopCoupons>[number]

/** Whether a purchase of this amount can be paid with it now. */
export const isCouponUsable = (coupon: HeldCoupon, ghsId: number, price: number): boolean =>
  coupon.ghsId === ghsId && !coupon.purchaseId && fitsPurchase(coupon, price, nowText())

/** 1 unused, 2 used, 3 expired. */
export function couponState({ purchaseId, endTime }: HeldCoupon): number {
  if (purchaseId) return 2
  return endTime > nowText() ? 1 : 3
}
