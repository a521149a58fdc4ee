import { changeByGet, get, post } from './endpoint'

export const rechargeApi = {
  getRechargeCode: get('/recharge/get-recharge-code'),
  toManRecharge: post('/recharge/man-recharge'),
  rechargeBalance: changeByGet('/recharge/balance'),
  rechargeList: get('/recharge/list'),
  rechargeStat: get('/recharge/stat'),
  refundRecharge: post('/recharge/refund'),
  rechargeRenew: changeByGet('/recharge/renew'),
  rechargeRenewPay: changeByGet('/recharge/renew-pay'),
  rechargeRenewSuccess: changeByGet('/recharge/renew-success'),
  getGhsHb: get('/recharge-hb/get-ghs-hb'),
  getMallRechargeShortLink: get('/recharge/get-mall-recharge-short-link'),
}
