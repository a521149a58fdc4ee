/*
 * Checks which price wins on a flower's row when quantity offers, limited discounts and member
 * prices compete, and how a discount is written. Each row is one base flower with partial fixtures
 * spread over it.
 */
import { expect, it } from 'vitest'
import { discountText, rowPrice } from './rowPrice'

const flower = { id: 1, price: 10, bigPrice: 10, prePrice: 10, smallCount: 0 }
const offer = { reachNum: 5, reachPrice: 9.5 }
const special = { price: 8, bigPrice: 8, discountPrice: 8 }
const member = { myLevel: 2, defaultGradePrice: 12 }
/**
 * The third bundle is over the limit: limit(0) has exceedNum -2, so two are left, while limit(2)
 * has 0.
 */
const limit = (hasBuyNum: number) => [
  { id: 1, isLimit: true, specialPrice: true, limitBuy: 2, hasBuyNum, exceedNum: hasBuyNum - 2 },
]

// An unpicked flower is priced as if one bundle were chosen, so limit(2) already shows 10 at a
// count of 0.
it.each([
  ['an ordinary flower', {}, 3, [], 10, 0],
  ['an offer for many bundles, not yet', offer, 4, [], 10, 0],
  ['an offer for many bundles', offer, 5, [], 9.5, 10],
  ['a limited discount', special, 0, [], 8, 10],
  ['a limited discount beyond its limit', special, 3, limit(0), 8, 10],
  ['a limited discount of which nothing is left', special, 0, limit(2), 10, 0],
  ['a member', member, 1, [], 10, 12],
  ['a member with an offer', { ...member, ...offer }, 5, [], 9.5, 10],
])('shows what a bundle costs: %s', (_, own, bigCount, limits, now, was) => {
  expect(rowPrice({ ...flower, ...own, bigCount }, limits)).toMatchObject({ now, was })
})

it('hides what others pay where the supplier wants it so', () => {
  expect(rowPrice({ ...flower, ...member, bigCount: 1 }, [], false).was).toBe(0)
})

// 2 / 3 rounds to 67 hundredths, hence 6.7.
it.each([
  [8, 10, '8折'],
  [7.5, 10, '7.5折'],
  [2, 3, '6.7折'],
  [0, 10, ''],
])('writes %s instead of %s as %s', (discountPrice, prePrice, text) => {
  expect(discountText({ ...flower, bigCount: 0, discountPrice, prePrice })).toBe(text)
})
