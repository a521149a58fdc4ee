import { post } from './endpoint'

export const customRechargeApi = {
  rechargeFn: post('/custom-recharge/recharge'),
  rechargePayStatus: post('/custom-recharge/pay-status'),
}
