import { applyApi2 } from '../../src/api/apply'
import { rechargeApi } from '../../src/api/recharge'
import { found } from '../lists'
import { nextFee, orderWith } from '../money/memberOrders'
import { addYear } from '../money/membership'
import { on, onOpen } from '../on'
import { membershipTerms } from '../people/shopInvitations'
import { findSupplier } from '../people/suppliers'
import { askRecharge, supplierRecharges, takeRecharge } from '../purchases/recharges'
import { state } from '../shop'
import { askPayment, onPaid } from './cashier'

const features = [
  '柜台开单收款',
  '订单、制作和配送',
  '客户、会员和欠款',
  '花材库存和盘点',
  '向批发店采购',
  '网上商城',
  '红包、充值和生日营销',
  '经营数据报表',
]

onOpen(applyApi2.getMealDet, (_, { shop }) => ({
  detail: {
    name: '年度会员',
    introduce: '一年内全部功能不限量使用',
    price: shop ? nextFee(shop) : membershipTerms.price,
  },
  function: [...features.map((name) => ({ name, has: true })), { name: '代运营', has: false }],
}))

on(applyApi2.renewWxPay, (_, caller) => {
  const { id, payAmount } = orderWith(caller.shop)
  return askPayment(caller, { kind: 'membership', recordId: id, title: '年度会员', amount: payAmount })
})

/** What has to be paid in ahead at a supplier for a year without a fee. */
const prepaid = 3000

on(rechargeApi.rechargeRenew, () => ({
  renew: '免费续期一年',
  recharge: `向任一供货商充值 ¥${prepaid}\n充值金额全部用于采购，送一年会员`,
  userNum: `已有 ${state.shops.filter(({ info }) => !info.pfShopId).length} 家花店在用`,
}))

on(rechargeApi.rechargeRenewPay, ({ ghsId }, caller) => {
  const { shop, staff } = caller
  const { id, name } = findSupplier(shop, ghsId)
  const recharge = askRecharge(shop, { ghsId: id, amount: prepaid, payWay: 0, staffName: staff.name })
  return askPayment(caller, { kind: 'freeRenewal', recordId: recharge.id, title: `充值：${name}`, amount: prepaid })
})

onPaid('freeRenewal', (shop, { recordId }) => {
  takeRecharge(shop, found(supplierRecharges(shop), recordId, '充值单不存在'))
  addYear(shop)
})
