import { yuan } from '../utils/money'
import type { Code } from './codes'

/** Where red packets can be used. */
export interface HbScope {
  /** 1 for everything, 2 for categories of bouquets, 3 for single ones. */
  scopeType: number
  /** The ids of these categories or bouquets, joined with ",". */
  scopeValue: string
  /** 1: also for what is on offer. */
  specialApplicable: number
}

/** A kind of red packet that is given, as it is typed. */
export interface HbSetting {
  name: string
  hbAmount: Code
  /** So many for each customer. */
  hbNum: Code
  /** The least bill that it applies to; 0 for any. */
  miniCost: Code
  /** Valid days; 0 for ever. */
  duration: Code
  /** 1 it starts on `effectiveDate`, at once without one; 2 `effectiveDays` after it was given. */
  effectiveType: number
  effectiveDate: string
  effectiveDays: Code
}

/** How a customer has come to a red packet. */
export const GetType = { newCustomer: 0, given: 1, recharge: 2, invited: 3, recalled: 4, memberDay: 5 } as const

/** Money off the next bill, given to one customer. */
export interface RedPacket extends HbScope {
  id: number
  customId: number
  name: string
  amount: number
  /** The least bill that it applies to; 0 for any. */
  minConsume: number
  /** 0 unused, 1 used, -1 expired or withdrawn. */
  status: number
  /** One of `GetType`. */
  getType: number
  /** What it was given with: all red packets of one send, or the recharge. */
  batchId: number
  /** The rule that has given it; 0 when a person has. */
  ruleId: number
  remark: string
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

/** One that its customer can pay with now. */
export interface UsablePacket extends RedPacket {
  /** It only comes off what is paid from the balance. */
  balanceOnly: boolean
}

/** The end of a red packet that never ends: the year 2100. */
export const neverEnds = 4102416000

/** A line of a bill. Flower materials and what is made to order are no goods of the shop: `goodsId` is 0. */
export interface SoldLine {
  goodsId: number
  catIds?: number[]
  onOffer?: boolean
}

const liesIn = ({ scopeType, scopeValue, specialApplicable }: HbScope, { goodsId, catIds, onOffer }: SoldLine) => {
  if (onOffer && !specialApplicable) return false
  const chosen = String(scopeValue ?? '').split(',')
  if (scopeType === 2) return !!catIds?.some((id) => chosen.includes(String(id)))
  return scopeType === 3 ? goodsId > 0 && chosen.includes(String(goodsId)) : true
}

/** One line in its scope opens a red packet for the whole bill. A bill without lines is an amount that was typed. */
export const isInScope = (scope: HbScope, lines: SoldLine[]): boolean =>
  lines.length ? lines.some((line) => liesIn(scope, line)) : ![2, 3].includes(scope.scopeType)

/** Whether the bill reaches the least consumption, by its whole price, and holds something that it can be used for. */
export const fitsBill = (packet: RedPacket, price: Code, lines: SoldLine[]): boolean =>
  Number(price) >= Number(packet.minConsume) && isInScope(packet, lines)

/** What a bill still costs with a red packet. A cent is left: nobody can book an order of nothing. */
export const priceWith = (price: number, off: Code | undefined): number =>
  Number(off) ? Math.max(0.01, yuan(price - Number(off))) : price

/** Money off the shop's next purchase from one supplier. */
export interface ShopCoupon {
  id: number
  ghsId: number
  ghsName: string
  name: string
  amount: number
  /** The least purchase that it applies to. */
  miniCost: number
  beginTime: string
  endTime: string
  /** 2 can't be used. */
  take: number
  /** The purchase that it was used on. */
  purchaseId?: number
}

/** Whether a purchase of this amount can be paid with it at this time, "2026-12-31 16:00:00". */
export const fitsPurchase = (coupon: Omit<ShopCoupon, 'ghsName'>, amount: Code, time: string): boolean =>
  Number(coupon.miniCost) <= Number(amount) &&
  Number(coupon.take) !== 2 &&
  coupon.beginTime <= time &&
  coupon.endTime > time

/** What the picker of coupons hands over: with `hbId` 0 none is chosen. */
export interface CouponChoice {
  hbId: number
  couponAmount: number | string
  couponSelInx?: number
}

/** What a new customer was given. */
export interface CustomerCoupon {
  id: number
  userId: number
  userName: string
  userAvatar: string
  mobile: string
  amount: number
  miniCost: number
  /** 0 unused, 1 used, 2 expired or withdrawn. */
  status: number
}

export interface CouponCounts {
  totalNum: number
  unUseNum: number
  useNum: number
  invalidNum: number
}
