/*
 * Checks the wording of delivery quotes and distances, then the free-delivery rules. Each row of
 * the rule table goes through both checkMapRule and ruleFee against one shared shop, so a free row
 * must also cost 0.
 */
import { expect, test } from 'vitest'
import type { Quote } from '@/records/quote'
import { distanceText, readQuotes } from '@/components/places/quotes'
import { checkMapRule, type FreeDelivery, ruleFee } from './freeDelivery'

test('quotes are shown by what platforms say, without those that can’t come', () => {
  const quote = (en_name: string, name: string, more = {}): Quote => ({ en_name, name, isAble: true, ...more })
  // An `isAble` of false drops a quote while undefined keeps it, so 顺丰 comes third.
  const [didi, uu, late] = readQuotes([
    quote('dada', '达达', { isAble: false }),
    quote('didi', '滴滴 (特惠)', { price: 1234, type: '普通' }),
    quote('uu', 'UU跑腿(专送)(快)', { price: '1250', type: '普通' }),
    quote('sf', '顺丰', { isAble: undefined }),
  ])
  expect(didi).toMatchObject({ displayName: '滴滴', bracketContent: '特惠', type: '特惠', priceNumber: 12.3 })
  expect(uu).toMatchObject({ displayName: 'UU跑腿', bracketContent: '专送', type: '普通', priceText: '12.5' })
  expect(late).toMatchObject({ displayName: '顺丰', bracketContent: '', priceText: '0.0', priceNumber: 0 })
})

test.each([
  [80, '80 米'],
  [100, '100 米'],
  [160, '0.2公里'],
  [2360, '2.4公里'],
])('%i metres read %s', (metres, text) => expect(distanceText(metres)).toBe(text))

/**
 * `hcMap` as text and `hsFreeKm` as a string make rowsOf and metres convert them.
 */
const shop: FreeDelivery = {
  hcFreeKm: 2,
  hcMap: '[{"num":5,"price":200,"distance":5}]',
  hsFreeKm: '3',
  hsAddFee: 2,
}

// Limits are inclusive: 2000 m is still free, 5001 m misses the 5 km row. In the last row 1200 m
// lie beyond the free 3 km: two begun kilometres at 2 each make 4.
test.each([
  { rule: 0, distance: 500, bundles: 9, price: 900, free: false, fee: 13.5 },
  { rule: 1, distance: 2000, bundles: 1, price: 10, free: true, fee: 0 },
  { rule: 1, distance: 4000, bundles: 6, price: 250, free: true, fee: 0 },
  { rule: 1, distance: 4000, bundles: 4, price: 250, free: false, fee: 13.5 },
  { rule: 1, distance: 5001, bundles: 6, price: 250, free: false, fee: 13.5 },
  { rule: 2, distance: 3000, bundles: 1, price: 10, free: true, fee: 0 },
  { rule: 2, distance: 4200, bundles: 9, price: 900, free: false, fee: 4 },
] as const)('rule $rule, $distance m, $bundles bundles for $price: $fee', ({ rule, free, fee, ...load }) => {
  expect(checkMapRule(rule, load, shop)).toBe(free)
  expect(ruleFee(rule, 13.5, load, shop)).toBe(fee)
})
