import { isMember } from '../money/membership'
import { newId, type ShopBooks, state, storedForAll } from '../shop'
import { nowText } from '../time'
import { branches } from './shops'

/** What a year costs, what a code takes off the first one, and what whoever gave the code earns by it. */
export const membershipTerms = { price: 399, discount: 50, commission: 80 }

/** A shop that came by the code of another one. There is one row for each, however often it changes the code. */
export interface ShopInvitation {
  id: number
  /** The business that has invited, and the one that came; each by its `merchantId`. */
  inviterId: number
  invitedId: number
  /** The invited shop, as it was when it joined. */
  shopName: string
  shopImg: string
  mobile: string
  code: string
  /** Registered, paid, or paid and given back. */
  state: 'pending' | 'opened' | 'refund'
  inviteTime: string
  /** What follows is empty or 0 until the shop has paid. */
  openTime: string
  orderSn: string
  /** What the invited shop has paid, and what of it its inviter has earned. */
  fee: number
  commission: number
}

/** Of all shops, the newest last. */
export const shopInvitations = storedForAll('shopInvitations', (): ShopInvitation[] => [])

/** Whom a business has invited. */
export const invitedBy = ({ info }: ShopBooks): ShopInvitation[] =>
  shopInvitations().filter(({ inviterId }) => inviterId === info.merchantId)

/** By whom a business was invited. */
export const invitationOf = ({ info }: ShopBooks): ShopInvitation | undefined =>
  shopInvitations().find(({ invitedId }) => invitedId === info.merchantId)

/** The code of a business, in digits, the same in all its shops; none without a membership. */
export const inviteCode = (shop: ShopBooks): string => (isMember(shop) ? String(861_000 + shop.info.merchantId) : '')

/** Whose code this is, whether or not it may still be used. */
export const inviterBy = (code: string): ShopBooks | undefined =>
  state.shops.find(({ info }) => !info.pfShopId && String(861_000 + info.merchantId) === code)

const owners = (shop: ShopBooks) =>
  branches(shop).flatMap(({ staff }) => staff.filter(({ founder }) => founder).map(({ adminId }) => adminId))

/** Nobody earns by their own second shop. */
export const isOwn = (shop: ShopBooks, inviter: ShopBooks): boolean =>
  owners(shop).some((owner) => owners(inviter).includes(owner))

/** Notes by whose code a shop comes, until it has paid; without an inviter, that it comes by none. */
export function noteInviter(shop: ShopBooks, inviter: ShopBooks | undefined) {
  const known = invitationOf(shop)
  if (known && known.state !== 'pending') return
  if (known && !inviter) shopInvitations().splice(shopInvitations().indexOf(known), 1)
  if (!inviter) return
  const from = { inviterId: inviter.info.merchantId, code: inviteCode(inviter) }
  if (known) return void Object.assign(known, from)
  shopInvitations().push({
    id: newId(),
    ...from,
    invitedId: shop.info.merchantId,
    shopName: shop.info.merchantName,
    shopImg: shop.info.avatar,
    mobile: shop.info.mobile,
    state: 'pending',
    inviteTime: nowText(),
    openTime: '',
    orderSn: '',
    fee: 0,
    commission: 0,
  })
}

/** The invited shop has paid, and its inviter earns the commission. */
export function openInvitation(shop: ShopBooks, fee: number, orderSn: string) {
  const invitation = invitationOf(shop)
  if (invitation?.state !== 'pending') return
  Object.assign(invitation, {
    state: 'opened',
    openTime: nowText(),
    orderSn,
    fee,
    commission: membershipTerms.commission,
  })
}
