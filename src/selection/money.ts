import { isEmpty } from '../utils/check'
import { yuan } from '../utils/money'
import { countedZero } from '@/records/stock'
import { counts } from './countText'
import { number, type Rows } from './rows'
import type { Item, Profile, Row } from './types'

/** How a buyer stands with a supplier's limited goods, as the backend tells it at checkout. */
export interface LimitBuy {
  id: number | string
  isLimit?: unknown
  /** The limited quantity costs less; the excess costs `prePrice`. */
  specialPrice?: unknown
  limitBuy?: number | string
  hasBuyNum?: number | string
  exceedNum?: number | string
  [field: string]: any
}

export interface Totals {
  price: number
  bigLength: number
  smallLength: number
  /** The same by the units in which the rows are sold, such as bundles, stems, pieces. */
  units: Record<string, number>
  weight: number
  /** The sum that offers have taken off. */
  saving: number
}

/** "2扎3支1份": flowers by the bundle and the stem, goods by the piece. */
export const totalText = ({ units = {} }: Partial<Totals>, between = ''): string =>
  Object.entries(units)
    .filter(([, count]) => count > 0)
    .map(([unit, count]) => `${count}${unit}`)
    .join(between)

/** A row's price, unrounded when no offer applies. */
export function lineTotal(row: Row, profile: Profile, limits: readonly LimitBuy[] = []): number {
  const bundles = Math.max(0, number(row.bigCount))
  const stems = Math.max(0, number(row.smallCount))
  if (profile.bundlesOnly) return bundles * number(row.userPrice)
  if (profile.price === 'offers') return offerPrice(row, limits).total
  if (profile.price === 'styles') return bundles * number(stylePrice(row))
  if (profile.entry.price === 'total' && number(row.itemPrice) > 0) return number(row.itemPrice)
  if (isEmpty(row.bigPrice) || isEmpty(row.smallPrice)) return 0
  if (profile.price === 'own' && number(row.userPrice) > 0) return (bundles + stems) * number(row.userPrice)
  return bundles * number(row.bigPrice) + stems * number(row.smallPrice)
}

const stylePrice = ({ goodsStyle, goodsStyleList, goodsStyleSelectIndex, price }: Item) =>
  number(goodsStyle) ? goodsStyleList?.[goodsStyleSelectIndex]?.price : price

export function totals(rows: Rows, profile: Profile, limits: readonly LimitBuy[] = []): Totals {
  let [price, bigLength, smallLength, weight, saving] = [0, 0, 0, 0, 0]
  const units: Totals['units'] = { 扎: 0, 支: 0, 份: 0 }
  for (const row of rows) {
    price += lineTotal(row, profile, limits)
    if (!(profile.entry.countsZero && number(row.bigCount) === countedZero)) {
      bigLength += number(row.bigCount)
      for (const { count, unit } of counts(row)) units[unit] = (units[unit] ?? 0) + count
    }
    smallLength += number(row.smallCount)
    if (profile.price === 'offers') saving += reachSaving(row)
    if (profile.weighs === 'bundles') weight += number(row.weight) * number(row.bigCount)
    else weight = yuan(weight + rowWeight(row))
  }
  return { price: yuan(price), bigLength, smallLength, units, weight: yuan(weight), saving: yuan(saving) }
}

/** The weight for a runner: stems count only when there are no bundles. */
export const carriedWeight = (rows: Rows): number => yuan(rows.reduce((sum, row) => sum + rowWeight(row), 0))

const rowWeight = ({ weight, ratio, bigCount, smallCount }: Row) =>
  number(bigCount) > 0
    ? number(weight) * number(bigCount)
    : (number(weight) / (number(ratio) || 20)) * number(smallCount)

/** A bundle's price before any offer. */
const basePrice = ({ bigPrice, price }: Item) => number(bigPrice) || number(price)

const isReached = ({ reachNum, bigCount }: Item) => number(reachNum) > 0 && number(bigCount) >= number(reachNum)

/** A bundle's price once enough of them are taken. */
export function reachPrice(item: Item): number {
  if (!number(item.reachNum) || number(item.reachPrice) > 0) return number(item.reachPrice)
  const discount = number(item.reachNumDiscount)
  return discount > 0 ? Math.max(0.01, yuan(basePrice(item) - discount)) : basePrice(item)
}

export const reachSaving = (row: Row): number =>
  isReached(row) ? Math.max(0, yuan(number(row.bigCount) * (basePrice(row) - reachPrice(row)))) : 0

/** The current price of a bundle of this row. */
export const unitPrice = (row: Row): number => (isReached(row) ? reachPrice(row) : basePrice(row))

const isTrue = (value: unknown) => value === true || value === 1 || value === '1'

/** The limit on a row that costs less up to it. */
const specialLimit = (row: Item, limits: readonly LimitBuy[]) =>
  limits.find(
    ({ id, isLimit, specialPrice }) => String(id) === String(row.id) && isTrue(isLimit) && isTrue(specialPrice),
  )

export interface OfferPrice {
  total: number
  /** The special price holds for: all bundles, none, or those within the limit. Absent without such a limit. */
  special?: 'all' | 'none' | 'some'
  /** Bundles beyond the limit. */
  exceedNum: number
  limitBuy: number
  reachDiscountActive: boolean
}

/** A row under the supplier's offers: a special price up to a limit, a lower price from so many bundles on. */
export function offerPrice(row: Row, limits: readonly LimitBuy[] = []): OfferPrice {
  const bundles = number(row.bigCount)
  const stems = number(row.smallCount) * number(row.smallPrice)
  const reachDiscountActive = isReached(row)
  const limit = specialLimit(row, limits)
  if (!limit) {
    const total = reachDiscountActive ? yuan(bundles * reachPrice(row) + stems) : bundles * number(row.price) + stems
    return { total, exceedNum: 0, limitBuy: 0, reachDiscountActive }
  }

  const exceedNum = number(limit.exceedNum) + bundles
  const special = exceedNum <= 0 ? 'all' : number(limit.hasBuyNum) >= number(limit.limitBuy) ? 'none' : 'some'
  const dear = { all: 0, none: bundles, some: exceedNum }[special]
  let total = (bundles - dear) * number(row.price) + dear * number(row.prePrice) + stems
  if (reachDiscountActive) total = yuan(Math.max(0.01, total - number(row.reachNumDiscount) * bundles))
  return { total, special, exceedNum, limitBuy: number(limit.limitBuy), reachDiscountActive }
}

/** The price shown on a confirmation: the one that holds, and the one struck through beside it. */
export function priceParts(row: Row, limits: readonly LimitBuy[] = []): { main: string; strike: string } {
  const { special, reachDiscountActive } = offerPrice(row, limits)
  const show = (main: unknown, strike?: unknown) => ({
    main: `¥${number(main as number)}`,
    strike: strike === undefined ? '' : `¥${number(strike as number)}`,
  })
  if (special === 'some') return show(row.price, row.prePrice)
  if (special) return show(special === 'all' ? row.price : row.prePrice)
  if (reachDiscountActive) return show(reachPrice(row), reachPrice(row) < basePrice(row) ? basePrice(row) : undefined)
  return show(number(row.bigCount) > 0 ? row.bigPrice : row.smallPrice)
}

/** Tells how a limit splits the row's price; empty for a row without one. */
export function limitTip(row: Row, limits: readonly LimitBuy[] = []): string {
  const { special, exceedNum, limitBuy } = offerPrice(row, limits)
  if (!special) return ''
  if (special === 'all') return `限购 ${limitBuy}，未超限购，按特价计算`
  if (special === 'none') return `限购 ${limitBuy}，已超出，按原价计算`
  return `限购 ${limitBuy}，${number(row.bigCount) - exceedNum} 扎按特价，超出 ${exceedNum} 扎按原价`
}
