import type { SupplierRecharge } from '../../src/records/supplierAccount'
import { giveCoupon } from '../money/shopCoupons'
import { refuse } from '../on'
import { findSupplier } from '../people/suppliers'
import { newId, stored, type ShopBooks } from '../shop'
import { now, nowText, snOf } from '../time'
import { payIn } from './purchases'
import { tiersAt } from './supplierTiers'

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

/** So long whoever is paying keeps the offer that they have chosen, though the supplier ends it meanwhile. */
const kept = 30 * 60_000

function isOver(shop: ShopBooks, { ghsId, amount, gift, addTime }: HeldRecharge): boolean {
  const isOffered = tiersAt(findSupplier(shop, ghsId)).some(
    (tier) => tier.amount === amount && tier.num === gift!.num && tier.hbAmount === gift!.hbAmount,
  )
  return !isOffered && now().getTime() - Date.parse(addTime.replace(' ', 'T')) > kept
}

/** The money of a recharge has come. */
export function takeRecharge(shop: ShopBooks, recharge: HeldRecharge) {
  if (recharge.payStatus === 1) refuse('已经充值过了')
  const { id: relateId, ghsId, amount, staffName, remark, rechargeType, gift } = recharge
  if (gift && isOver(shop, recharge)) refuse('充值优惠已结束，请重新选择')
  payIn(shop, ghsId, amount, { event: rechargeType ? '充值返现' : '充值', staffName, remark, relateId })
  for (let given = 0; gift && given < gift.num; given++) giveCoupon(shop, ghsId, '充值返红包', gift.hbAmount)
  Object.assign(recharge, { payStatus: 1, balance: findSupplier(shop, ghsId).balance })
}
