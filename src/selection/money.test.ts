/*
 * Checks how chosen rows turn into prices, weights and count texts. Rows built by `row` go through
 * `totals` with a profile from `lists`, which decides the way of pricing and weighing. The same
 * goods and limits also go to `priceParts`, `unitPrice` and `limitTip`, so that the sum and the
 * shown texts are held against each other.
 */
import { expect, it } from 'vitest'
import { limitTip, priceParts, totals, totalText, unitPrice } from './money'
import { lists } from './profiles'
import type { Row } from './types'

const row = (fields: Partial<Row>): Row => ({ id: 1, bigCount: 0, smallCount: 0, ...fields })

/**
 * From 5 bundles on, each costs 8 instead of 10. `prePrice` counts only under a special limit, so
 * 15 turns up in no result.
 */
const offer = { price: 10, bigPrice: 10, smallPrice: 1, prePrice: 15, reachNum: 5, reachPrice: 8 }
const limited = { price: 5, prePrice: 9, bigPrice: 9, smallPrice: 1 }
const limit = { id: '1', isLimit: 1, specialPrice: '1', limitBuy: 10 }

// After the limit record come the total, the shown price, the struck one, the unit price and the
// saving. In the last case -2 + 4 leaves 2 bundles beyond the limit: 2 × 5 + 2 × 9 = 28, less 1
// for each of the 4 bundles, is 24.
it.each([
  ['below the offer', { ...offer, bigCount: 4 }, {}, 40, '¥10', '', 10, 0],
  ['at the offer', { ...offer, bigCount: 6 }, {}, 48, '¥8', '¥10', 8, 12],
  ['stems at their own price', { ...offer, bigCount: 1, smallCount: 3 }, {}, 13, '¥10', '', 10, 0],
  [
    'an amount off',
    { ...offer, reachPrice: null, reachNumDiscount: 1.5, bigCount: 5 },
    {},
    42.5,
    '¥8.5',
    '¥10',
    8.5,
    7.5,
  ],
  [
    'more off than it costs',
    { ...offer, reachPrice: 0, reachNumDiscount: 12, bigCount: 5 },
    {},
    0.05,
    '¥0.01',
    '¥10',
    0.01,
    49.95,
  ],
  ['within the limit', { ...limited, bigCount: 4 }, { ...limit, exceedNum: -6 }, 20, '¥5', '', 9, 0],
  [
    'partly beyond the limit',
    { ...limited, bigCount: 4 },
    { ...limit, hasBuyNum: 8, exceedNum: -2 },
    28,
    '¥5',
    '¥9',
    9,
    0,
  ],
  ['all beyond the limit', { ...limited, bigCount: 3 }, { ...limit, hasBuyNum: 12, exceedNum: 2 }, 27, '¥9', '', 9, 0],
  ['limited, but not cheaper', { ...limited, bigCount: 4 }, { ...limit, specialPrice: false }, 20, '¥9', '', 9, 0],
  [
    'limit and offer',
    { ...limited, reachNum: 3, reachNumDiscount: 1, bigCount: 4 },
    { ...limit, hasBuyNum: 8, exceedNum: -2 },
    24,
    '¥5',
    '¥9',
    8,
    4,
  ],
])('prices goods under a supplier’s offers: %s', (_name, fields, record, total, main, strike, unit, saving) => {
  const goods = row(fields)
  const limits = 'id' in record ? [record] : []
  expect(totals([goods], lists.ghsCart, limits)).toMatchObject({ price: total, saving })
  expect(priceParts(goods, limits)).toEqual({ main, strike })
  // `unitPrice` takes no limits, so a limited row gives 9 here even where its bundles are charged
  // at 5.
  expect(unitPrice(goods)).toBe(unit)
})

it('follows the cart, not the count at the last checkout, in the tip of a limit', () => {
  // `exceedNum` is negative while there is room: 2 more bundles fit. The row's own count is added
  // to it, giving 0, 2 and 4 beyond the limit; `currentBuyNum` isn't read.
  const record = { ...limit, hasBuyNum: 8, exceedNum: -2, currentBuyNum: 4 }
  const tip = (bigCount: number) => limitTip(row({ ...limited, bigCount }), [record])
  expect([tip(2), tip(4), tip(6)]).toEqual([
    '限购 10，未超限购，按特价计算',
    '限购 10，2 扎按特价，超出 2 扎按原价',
    '限购 10，2 扎按特价，超出 4 扎按原价',
  ])
  // With 12 already bought against a limit of 10, no bundle gets the special price.
  expect(limitTip(row({ ...limited, bigCount: 3 }), [{ ...record, hasBuyNum: 12, exceedNum: 2 }])).toBe(
    '限购 10，已超出，按原价计算',
  )
  expect(limitTip(row(limited))).toBe('')
})

// An own price covers bundles and stems alike: (2 + 3) × 5 = 25. The rounding comes last, on the
// sum: 3 × 12.355 = 37.065 becomes 37.07.
it.each([
  ['own price for every unit', 'bill', { userPrice: 5, bigPrice: 30, smallPrice: 2, bigCount: 2, smallCount: 3 }, 25],
  ['list prices without one', 'bill', { userPrice: 0, bigPrice: 30, smallPrice: 2, bigCount: 1, smallCount: '4' }, 38],
  ['nothing without both list prices', 'bill', { userPrice: 5, bigPrice: 30, bigCount: 2 }, 0],
  ['pieces at their own price', 'addOrder', { userPrice: '12.355', bigCount: '3' }, 37.07],
  ['one style', 'styledGoods', { goodsStyle: 0, price: 99, bigCount: 2 }, 198],
  [
    'a chosen style',
    'styledGoods',
    { goodsStyle: 1, goodsStyleList: [{ price: 99 }, { price: 120 }], goodsStyleSelectIndex: 1, bigCount: 1 },
    120,
  ],
] as const)('%s', (_name, list, fields, total) => {
  expect(totals([row(fields)], lists[list]).price).toBe(total)
})

it('weighs a row by its bundles, else by its stems where the list does', () => {
  const rows = [
    row({ weight: 2, ratio: 10, bigCount: 1, smallCount: 5 }),
    row({ weight: 1.5, smallCount: 10 }),
    row({ bigCount: 3 }),
  ]
  // The first row weighs 2 and its stems are ignored. The second has no ratio, so 20 stems make a
  // bundle: 1.5 / 20 × 10 = 0.75.
  expect(totals(rows, lists.catalogueBill)).toMatchObject({ weight: 2.75, bigLength: 4, smallLength: 15 })
  expect(totals(rows, lists.bill).weight).toBe(2)
})

it('sums up counts by the units in which the rows are sold', () => {
  const rows = [
    row({ bigCount: 4, bigUnit: '支' }),
    row({ bigCount: 2, smallCount: 3 }),
    row({ bigCount: 1, bigUnit: '盆' }),
    row({ bigCount: 1, property: 0 }),
  ]
  // Bundles sold by the stem join the loose stems, 4 + 3 = 7. A unit beyond the three preset ones
  // is added behind them, so 盆 comes last.
  expect(totalText(totals(rows, lists.bill))).toBe('2扎7支1份1盆')
})
