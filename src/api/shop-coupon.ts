/*
 * Coupons from two sides: those of a supplier, found by `ghsId`, and those that the shop's
 * customers hold. The welcome coupon is read and saved here too.
 */
import type { Code } from '../records/codes'
import type { CouponCounts, CustomerCoupon, ShopCoupon } from '../records/redPacket'
import type { WelcomeCoupon } from '../records/settings'
import { changeByGet, get, type Paged, post } from './endpoint'

/**
 * `getList` and `getListB` share one path; the second adds types and `shows`. `couponAssetDet` may
 * leave fields out, and `couponAssetUpdate` accepts any subset of the same keys.
 */
export const shopCouponApi = {
  getList: get('/coupon/list'),
  shopCouponList: get<{ status?: Code; ghsId?: Code; page?: Code }, Paged<ShopCoupon>>('/shop-coupon/list', {
    shows: ['purchases'],
  }),
  shopHouponHas: get<{ amount: number; ghsId: Code }, { has: number }>('/shop-coupon/has'),
  getListB: get<{ status?: Code; page?: Code }, Paged<CustomerCoupon> & { asset: CouponCounts }>('/coupon/list', {
    shows: ['customers'],
  }),
  couponAssetDet: get<void, Partial<WelcomeCoupon>>('/coupon-asset/detail'),
  couponAssetUpdate: post<Partial<Record<keyof WelcomeCoupon, Code>>, void>('/coupon-asset/update'),
  receiveGift: post('/invite/get-new-gift'),
  ghsSendHb: changeByGet('/shop-coupon/ghs-send-hb'),
}
