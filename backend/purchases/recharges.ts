import type { SupplierRecharge } from '../../src/records/supplierAccount'
import { giveCoupon } from '../money/shopCoupons'
import { refuse } from '../on'
import { findSupplier } from '../people/suppliers'
import { newId, stored, type ShopBooks } from '../shop'
import { nowText, snOf } from '../time'
import { payIn } from './purchases'

interface HeldRecharge extends SupplierRecharge {
  ghsId: number
  /** The red packets that the supplier gives for it. */
  gift?: { num: number; hbAmount: number }
}

/** Money that a shop pays in at its suppliers. A row is there from the start, and counts once it is paid. */
export const supplierRecharges = stored('supplierRecharges', (): HeldRecharge[] => [])

export function askRecharge(
  shop: ShopBooks,
  wanted: Pick<HeldRecharge, 'ghsId' | 'amount' | 'payWay'> & Partial<HeldRecharge>,
): HeldRecharge {
  const id = newId()
  const addTime = nowText()
  const recharge: HeldRecharge = {
    id,
    orderSn: snOf('CZ', id),
    addTime,
    onlinePay: 2,
    payStatus: 0,
    refundStatus: 0,
    staffName: '',
    io: 1,
    rechargeType: 0,
    balance: 0,
    remark: '',
    ...wanted,
  }
  supplierRecharges(shop).push(recharge)
  return recharge
}

/** The money of a recharge has come. */
export function takeRecharge(shop: ShopBooks, recharge: HeldRecharge) {
  if (recharge.payStatus === 1) refuse('已经充值过了')
  const { id: relateId, ghsId, amount, staffName, remark, rechargeType, gift } = recharge
  payIn(shop, ghsId, amount, { event: rechargeType ? '充值返现' : '充值', staffName, remark, relateId })
  for (let given = 0; gift && given < gift.num; given++) giveCoupon(shop, ghsId, '充值返红包', gift.hbAmount)
  Object.assign(recharge, { payStatus: 1, balance: findSupplier(shop, ghsId).balance })
}
