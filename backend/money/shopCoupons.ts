import { fitsPurchase, type ShopCoupon } from '../../src/records/redPacket'
import { newId, type ShopBooks, stored } from '../shop'
import { now, nowText, timeText } from '../time'

/** Money off the shop's next purchases, each from one supplier. */
export const shopCoupons = stored('shopCoupons', (): Omit<ShopCoupon, 'ghsName'>[] => [])

type HeldCoupon = ReturnType<typeof shopCoupons>[number]

/** Money off any purchase from this supplier in the next 30 days. */
export function giveCoupon(shop: ShopBooks, ghsId: number, name: string, amount: number) {
  const end = new Date(now())
  end.setDate(end.getDate() + 30)
  const times = { beginTime: nowText(), endTime: timeText(end) }
  shopCoupons(shop).push({ id: newId(), ghsId, name, amount, miniCost: 0, ...times, take: 0 })
}

/** Whether a purchase of this amount can be paid with it now. */
export const isCouponUsable = (coupon: HeldCoupon, ghsId: number, price: number): boolean =>
  coupon.ghsId === ghsId && !coupon.purchaseId && fitsPurchase(coupon, price, nowText())

/** 1 unused, 2 used, 3 expired. */
export function couponState({ purchaseId, endTime }: HeldCoupon): number {
  if (purchaseId) return 2
  return endTime > nowText() ? 1 : 3
}
