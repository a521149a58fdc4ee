/** Money off the next bill, given to one customer. */
export interface RedPacket {
  id: number
  customId: number
  name: string
  amount: number
  /** The least bill that it applies to; 0 for any. */
  minConsume: number
  /** 0 unused, 1 used, -1 expired or withdrawn. */
  status: number
  /** 0 new customer, 1 given by the shop, 2 with a recharge, 3 invited, 4 called back, 5 member day. */
  getType: number
  scopeText: string
  /** Seconds since the epoch. */
  beginTime: number
  endTime: number
  /** Valid days; 0 for ever. */
  duration: number
  createdAt: string
  /** The order that it was used on. */
  orderId: number
}

/** The end of a red packet that never ends: the year 2100. */
export const neverEnds = 4102416000

/** Money off the shop's next purchase from one supplier. */
export interface ShopCoupon {
  id: number
  ghsId: number
  name: string
  amount: number
  miniCost: number
  beginTime: string
  endTime: string
  take: number
  /** The purchase that it was used on. */
  purchaseId?: number
}

/** What the picker of coupons hands over: with `hbId` 0 none is chosen. */
export interface CouponChoice {
  hbId: number
  couponAmount: number | string
  couponSelInx?: number
}
