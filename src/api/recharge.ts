import { get, post } from './endpoint'

export const rechargeApi = {
  getRechargeCode: get('/recharge/get-recharge-code'),
  toManRecharge: post('/recharge/man-recharge'),
  rechargeBalance: get('/recharge/balance'),
  rechargeList: get('/recharge/list'),
  rechargeStat: get('/recharge/stat'),
  refundRecharge: post('/recharge/refund'),
  rechargeRenew: get('/recharge/renew'),
  rechargeRenewPay: get('/recharge/renew-pay'),
  rechargeRenewSuccess: get('/recharge/renew-success'),
  getGhsHb: get('/recharge-hb/get-ghs-hb'),
  getMallRechargeShortLink: get('/recharge/get-mall-recharge-short-link'),
}
