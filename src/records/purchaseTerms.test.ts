/*
 * Checks what a purchase costs beside its flowers: carrier freight, the runner's ride, packing,
 * and what happens below a method's minimum. The cases feed loads into the pricing functions with
 * one shared set of terms. Where a case needs other terms it spreads them into a copy, so the
 * order of the cases doesn't matter.
 */
import { expect, it, test } from 'vitest'
import { carrierFreight, lackText, purchaseCosts, refusalOf, ridesFree, type SupplierMethod } from './purchaseTerms'

const load = (price: number, bigLength = 10, weight = 5) => ({ price, bigLength, weight })
const terms = {
  pfLevel: 0,
  useNewShMethod: 0,
  needAddPackFreight: 1,
  packCost: 5,
  kmPackCost: [
    { num: 5, amount: 8 },
    { num: 10, amount: 15 },
  ],
  lackExpend: 100,
  transCost: [
    { sign: 1, perKiloCost: 2.5 },
    {
      sign: 2,
      option: [
        { num: 10, amount: 30 },
        { num: 20, amount: 50 },
      ],
    },
  ],
  hcFreeKm: 3,
  hcMap: [{ num: 10, price: 500, distance: 10 }],
}
/**
 * The reduce rules are JSON text here, so waiving a ride also goes through the parsing. It takes
 * 10 bundles and at most 5 km.
 */
const method = (own: Partial<SupplierMethod> = {}): SupplierMethod => ({
  name: '跑腿',
  style: 2,
  status: 1,
  sort: 1,
  calcType: 0,
  minAmount: 100,
  minNum: 10,
  unMeet: 0,
  unMeetFee: 12,
  reduceRules: JSON.stringify([{ meetNum: 10, meetAmount: 0, freeKm: 5 }]),
  ...own,
})

// Beyond the largest tier the freight repeats: 45 bundles are two full loads of 20 at 50 yuan, and
// the 5 left fall in the tier up to 10, for 30 more.
test.each([
  [40, 100],
  [45, 130],
  [15, 50],
  [0, 0],
])('%i bundles travel cold for %i yuan', (bundles, freight) => {
  expect(carrierFreight(terms.transCost, 2, load(0, bundles))).toBe(freight)
})

test.each([
  ['within the free distance', 3000, 0, true],
  ['one metre further', 3001, 0, false],
  ['further with enough in the cart', 9000, 500, true],
  ['before anybody knows how far', 0, 500, false],
])('a runner %s', (_, distance, price, free) => {
  expect(ridesFree(terms, load(price), distance)).toBe(free)
})

it('asks for packing by weight, by carton or by the method, and for carriers only ahead', () => {
  const way = { sendType: 0, transType: 1 }
  const far = { ...terms, pfLevel: 1 }
  expect(purchaseCosts(far, way, load(10))).toEqual({ sendCost: 0, packCost: 8 })
  expect(purchaseCosts(far, { ...way, transType: 4 }, load(10))).toEqual({ sendCost: 0, packCost: 0 })
  // 12 kg lies beyond the last tier of 10, and packing then costs nothing.
  expect(purchaseCosts(far, way, load(10, 10, 12))).toEqual({ sendCost: 0, packCost: 0 })
  const unpacked = { ...far, needAddPackFreight: 0 }
  expect(purchaseCosts(unpacked, way, load(10))).toEqual({ sendCost: 0, packCost: 0 })
  // A booking pays its freight ahead, 5 kg at 2.5, and packing even with `needAddPackFreight` 0.
  expect(purchaseCosts(unpacked, { ...way, book: true }, load(10))).toEqual({ sendCost: 12.5, packCost: 8 })

  const express = { sendType: 4, transType: 4 }
  expect(purchaseCosts(terms, express, load(99.99)).packCost).toBe(5)
  expect(purchaseCosts(terms, express, load(100)).packCost).toBe(0)
  expect(purchaseCosts({ ...terms, useNewShMethod: 1 }, express, load(1)).packCost).toBe(0)
})

it('charges or refuses below the minimum of a method, beside the runner', () => {
  const own = { ...terms, useNewShMethod: 1 }
  const way = { sendType: 2, transType: 4, ride: { fee: 9.5, distance: 5000 } }
  const small = load(88.8, 8)
  // 8 bundles miss the 10 that waive the ride, so the runner's 9.5 and the fee of 12 add up.
  expect(purchaseCosts(own, { ...way, method: method() }, small)).toEqual({ sendCost: 21.5, packCost: 0 })
  expect(purchaseCosts(own, { ...way, method: method({ unMeet: 1 }) }, small)).toEqual({ sendCost: 9.5, packCost: 12 })
  // 10 bundles at 5000 metres just meet the rule: both limits are inclusive.
  expect(purchaseCosts(own, { ...way, method: method() }, load(100))).toEqual({ sendCost: 0, packCost: 0 })
  expect(lackText(method(), small)).toBe('还差2扎和11.2元')
  expect(refusalOf(method({ unMeet: 2 }), small)).toBe('还差2扎和11.2元，即可下单')
  expect(refusalOf(method(), small)).toBe('')
})
