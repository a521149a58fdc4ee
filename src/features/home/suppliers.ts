import type { Shop } from '@/records/shop'
import type { Supplier } from '@/records/supplier'
import { yuan } from '@/utils/money'

type Offer = Pick<Supplier, 'meetNum' | 'meetAmount' | 'cutAmount' | 'cutStyle'>

/** A price fraction as people say it: 0.9 is "9折", 0.85 "85折". */
function rateText(rate: number): number {
  const percent = yuan(rate * 100)
  return percent % 10 ? percent : percent / 10
}

/** "满10扎和500元优惠20元"; empty without an offer. */
export function offerText(offer: Offer): string {
  const [meetNum, meetAmount, cutAmount] = [offer.meetNum, offer.meetAmount, offer.cutAmount].map(Number) as number[]
  if (!(meetNum! > 0 || meetAmount! > 0) || !(cutAmount! > 0)) return ''
  const from = [meetNum! > 0 && `${meetNum}扎`, meetAmount! > 0 && `${meetAmount}元`].filter(Boolean).join('和')
  return `满${from}${Number(offer.cutStyle) === 1 ? `${rateText(cutAmount!)}折` : `优惠${cutAmount}元`}`
}

/** Metres, from a thousand on in whole kilometres; empty for an unknown distance. */
export function distanceText(distance: number): string {
  if (!(distance > 0)) return ''
  return distance > 1000 ? `${Math.round(distance / 1000)}km` : `${distance}m`
}

/** The business and its branch. A first shop goes by the name of its business. */
export function workbenchTitle(shop: Partial<Shop> = {}): string {
  const { merchantName = '', shopName = '' } = shop
  return (shopName && shopName !== '首店' ? `${merchantName} · ${shopName}` : merchantName) || 'Petalyst'
}
