import type { FeePreview } from '../../src/records/registration'
import { yuan } from '../../src/utils/money'
import { refuse } from '../on'
import {
  invitationOf,
  inviteCode,
  inviterBy,
  isOwn,
  membershipTerms,
  noteInviter,
  openInvitation,
} from '../people/shopInvitations'
import { newId, type ShopBooks, stored } from '../shop'
import { snOf } from '../time'
import { addYear, wasMember } from './membership'

/** A year that a shop wants to pay for. The next year is an order of its own. */
export interface MemberOrder {
  id: number
  orderSn: string
  payAmount: number
  paid: boolean
}

export const memberOrders = stored('memberOrders', (): MemberOrder[] => [])

/** What a year costs with a code. Whoever has no shop yet can't have a code of their own. */
export function feeWith(code: string, shop?: ShopBooks): FeePreview {
  const { price, discount } = membershipTerms
  const isRenewal = !!shop && wasMember(shop)
  const asked = isRenewal ? '' : code.trim()
  const inviter = asked ? inviterBy(asked) : undefined
  const inviteSelf = !!inviter && !!shop && isOwn(shop, inviter)
  const inviteInvalid = !!inviter && !inviteCode(inviter)
  const valid = !!inviter && !inviteSelf && !inviteInvalid
  const hdDiscountAmount = valid ? Math.min(discount, price) : 0
  return {
    price,
    memberTypeName: '年度会员',
    inviteValid: Number(valid),
    inviteNotFound: Number(!!asked && !inviter),
    inviteSelf: Number(inviteSelf),
    inviteInvalid: Number(inviteInvalid),
    hdDiscountAmount,
    showInviteDiscount: Number(hdDiscountAmount > 0),
    payAmount: yuan(price - hdDiscountAmount),
    hasPaidRegisterRenew: Number(isRenewal),
    inviteBenefitAvailable: Number(!isRenewal),
  }
}

const knownCode = (shop: ShopBooks) => invitationOf(shop)?.code ?? ''

/** What the next year costs a shop, with the code by which it came. */
export const nextFee = (shop: ShopBooks): number => feeWith(knownCode(shop), shop).payAmount

/** The order that waits for its payment, at this price; there is never a second one. */
export function orderAt(shop: ShopBooks, payAmount: number): MemberOrder {
  const waiting = memberOrders(shop).find(({ paid }) => !paid)
  if (waiting) return Object.assign(waiting, { payAmount })
  const id = newId()
  const order = { id, orderSn: snOf('HY', id), payAmount }
  memberOrders(shop).push({ ...order, paid: false })
  return memberOrders(shop).at(-1)!
}

/** Orders the next year. The first one is cheaper by the code by which the shop comes, which is kept. */
export function orderWith(shop: ShopBooks, code = knownCode(shop)): MemberOrder {
  const fee = feeWith(code, shop)
  if (!fee.hasPaidRegisterRenew) noteInviter(shop, fee.inviteValid ? inviterBy(code.trim()) : undefined)
  return orderAt(shop, fee.payAmount)
}

/** The money for a year has come. */
export function takeFee(shop: ShopBooks, id: number, amount: number) {
  const order = memberOrders(shop).find((one) => one.id === id) ?? refuse('订单不存在')
  if (order.paid) refuse('已经付过款了')
  // A code that was changed since has made another price, and so has a first year that was paid in another way.
  if (amount !== (wasMember(shop) ? feeWith('', shop).payAmount : order.payAmount)) refuse('费用有变化，请重新提交')
  order.paid = true
  addYear(shop)
  openInvitation(shop, amount, order.orderSn)
}
