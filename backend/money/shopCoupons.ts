import type { ShopCoupon } from '../../src/records/redPacket'
import { stored } from '../shop'

/** Money off the shop's next purchases, each from one supplier. */
export const shopCoupons = stored('shopCoupons', (): ShopCoupon[] => [])
