import { changeByGet, get, post } from './endpoint'

export const shopCouponApi = {
  getList: get('/coupon/list'),
  shopCouponList: get('/shop-coupon/list'),
  shopHouponHas: get('/shop-coupon/has'),
  getListB: get('/coupon/list'),
  couponAssetDet: get('/coupon-asset/detail'),
  couponAssetUpdate: post('/coupon-asset/update'),
  receiveGift: post('/invite/get-new-gift'),
  ghsSendHb: changeByGet('/shop-coupon/ghs-send-hb'),
}
