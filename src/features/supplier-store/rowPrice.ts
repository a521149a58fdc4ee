import type { LimitBuy, Row } from '@/selection'
import type { Amount } from '@/selection/types'
import { offerPrice, unitPrice } from '@/selection/money'
import { yuan } from '@/utils/money'

export interface RowPrice {
  /** What a bundle costs now. */
  now: number
  /** What it costs otherwise; 0 when it is the same. */
  was: number
  isMember: boolean
  /** An offer for many bundles holds. */
  isReached: boolean
}

/** The price on a flower's row. It follows what is chosen of the flower, as the sum does. */
export function rowPrice(row: Row, limits: readonly LimitBuy[] = [], showsOrdinary = true): RowPrice {
  const { reachDiscountActive: isReached } = offerPrice(row)
  const { special } = offerPrice({ ...row, bigCount: Number(row.bigCount) || 1 }, limits)
  const isMember = Number(row.myLevel) === 2
  const show = (now: Amount, was: Amount = 0) => ({ now: yuan(now), was: yuan(was), isMember, isReached })

  // Nothing is left of what costs less.
  if (special === 'none') return show(row.prePrice)
  if (isReached) return show(unitPrice(row), row.price)
  if (Number(row.discountPrice) > 0) return show(row.price, row.prePrice)
  const ordinary = Number(row.defaultGradePrice)
  return show(row.price, isMember && showsOrdinary && ordinary !== Number(row.price) ? ordinary : 0)
}

/** "7.5折" for 7.5 instead of 10. */
export const discountText = ({ discountPrice, prePrice }: Row): string =>
  Number(discountPrice) > 0 && Number(prePrice) > 0
    ? `${Math.round(yuan(Number(discountPrice) / Number(prePrice)) * 100) / 10}折`
    : ''
