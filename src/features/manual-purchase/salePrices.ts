import { yuan } from '@/utils/money'

/** A flower that has just been bought, with what it is sold for. */
export interface PricedFlower {
  id: number
  name: string
  /** What a bundle was bought for now, and what one costs the shop. */
  cgPrice: number
  cost: number
  /** Retail customers pay so much more. */
  skMore: number
  autoPrice: string
  autoSkPrice: string
}

export const priceText = (price: number): string => (yuan(price) > 0 ? String(yuan(price)) : '')

/** The retail price follows a new wholesale price. While there is none, it is what it was `earlier`. */
export const skPriceFor = ({ autoPrice, skMore }: PricedFlower, earlier: string): string =>
  Number(autoPrice) > 0 ? String(yuan(yuan(autoPrice) + yuan(skMore))) : earlier

/** What is saved: prices above 0. A flower that has none yet keeps none. */
export const salePrices = (flowers: PricedFlower[]) =>
  flowers.map(({ id, autoPrice, autoSkPrice, skMore }) => ({
    id,
    price: yuan(autoPrice) || undefined,
    skPrice: yuan(autoSkPrice) || undefined,
    skMore,
  }))
