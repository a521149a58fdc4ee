import { yuan } from '../../utils/money'

type Amount = number | string | null | undefined

/** The shop's offer on whole orders: from so many bundles and so much money on, so much less. */
export interface ShopOffer {
  meetNum?: Amount
  meetAmount?: Amount
  cutAmount?: Amount
  /** 0: `cutAmount` is taken off. Otherwise it is the rate that is paid. */
  cutStyle?: Amount
}

interface WholeDiscount {
  type: 'member' | 'shop' | 'none'
  save: number
}

const number = (value: Amount) => Number(value) || 0

/** What a member saves who pays `discount` of the price: 0.88 pays 88 %. At least a cent is paid. */
export function calcMemberDiscountSave(price: Amount, discount: Amount): number {
  const full = yuan(price)
  const rate = number(discount)
  if (!(rate > 0 && rate < 1 && full > 0)) return 0
  return Math.max(0, yuan(full - (yuan(full * rate) || 0.01)))
}

export function calcShopMeetCutSave(price: Amount, bundles: number, offer: ShopOffer): number {
  const full = yuan(price)
  const cut = yuan(number(offer.cutStyle) ? full * (1 - number(offer.cutAmount)) : offer.cutAmount)
  const [meetNum, meetAmount] = [number(offer.meetNum), number(offer.meetAmount)]
  const met = meetNum >= 0 && meetAmount > 0 && bundles >= meetNum && full >= meetAmount
  return met && cut > 0 && cut < full ? cut : 0
}

/** The better of both, the member's on a tie. Bookings have no part in the shop's offer. */
export function pickWholeOrderDiscount(
  price: Amount,
  bundles: number,
  { discount, offer, book }: { discount: Amount; offer: ShopOffer; book?: Amount },
): WholeDiscount {
  const member = calcMemberDiscountSave(price, discount)
  const shop = number(book) ? 0 : calcShopMeetCutSave(price, bundles, offer)
  if (member > 0 && member >= shop) return { type: 'member', save: member }
  return shop > 0 ? { type: 'shop', save: shop } : { type: 'none', save: 0 }
}
