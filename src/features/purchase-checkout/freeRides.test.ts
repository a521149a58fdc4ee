/*
 * Pins the wording of free delivery rules and the choice of the nearest one. The helpers build
 * just the fields that the tested functions read, with goods given as price and bundles.
 */
import { expect, it, test } from 'vitest'
import type { SupplierMethod } from '@/records/purchaseTerms'
import { freeRides, nearestRule, ruleTexts } from './freeRides'

const rule = (meetNum: number, meetAmount: number, freeKm: number) => ({ meetNum, meetAmount, freeKm, sort: 0 })
const method = (...reduceRules: object[]) => ({ reduceRules }) as SupplierMethod
const load = (price: number, bigLength: number) => ({ price, bigLength, weight: 1 })

it('tells when a runner costs nothing', () => {
  const hcMap = [{ num: 10, price: 500, distance: 10 }]
  expect(freeRides({ hcFreeKm: 3, hcMap })).toEqual(['3公里内免费配送', '满10扎500元，10公里内免费配送'])
  const lines = ['满15扎，0公里内免运费', '满3扎并且满9元，5公里免运费', '2公里内免跑腿费']
  expect(ruleTexts(method(rule(15, 0, 0), rule(3, 9, 5), rule(0, 0, 2), rule(0, 0, 0)))).toEqual(lines)
})

// In the first case 5 missing bundles score 250 and 100 missing yuan score 100, so the amount
// wins. In the third nothing is missing but the way is 200 metres too long, so the rule's own line
// appears.
test.each([
  ['the cheaper of two', [rule(20, 0, 10), rule(0, 300, 10)], load(200, 15), 3000, '差100元 免跑腿费'],
  ['both, amount first', [rule(20, 300, 10)], load(200.5, 15), 3000, '差99.5元和5扎 免跑腿费'],
  ['the way, by the rule’s own line', [rule(10, 0, 5)], load(0, 10), 5200, '满10扎，5公里内免运费'],
  ['nothing that anybody knows', [], load(0, 10), 5200, '免运费条件'],
])('names what is missing: %s', (_, rules, goods, distance, text) => {
  expect(nearestRule(method(...rules), goods, distance)).toBe(text)
})
