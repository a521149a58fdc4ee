/*
 * Checks the rounding of discounted totals and the JSON that a bill's goods are turned into.
 */
import { expect, it } from 'vitest'
import { discounted, goodsInfo } from './goodsBill'

// For 0.1 at 0.95 the discount of 0.005 is rounded up to 0.01, which leaves 0.09.
it.each([
  [100, 0.95, '95.00'],
  [0.1, 0.95, '0.09'],
  [1113, 0.9, '1001.70'],
  [19.99, 1, '19.99'],
])('collects of %d at %d: %s', (total, rate, collected) => expect(discounted(total, rate)).toBe(collected))

it('names the chosen style, and none for a goods without styles', () => {
  const goodsStyleList = [{ id: 7 }, { id: 8 }]
  const rows = [
    { id: 1, bigCount: 2, goodsStyle: 1, goodsStyleList, goodsStyleSelectIndex: 1 },
    { id: 2, bigCount: 1, goodsStyle: 0, goodsStyleList, goodsStyleSelectIndex: 1 },
  ]
  // The second row has `goodsStyle` 0, so its list and index are ignored.
  expect(JSON.parse(goodsInfo(rows))).toEqual([
    { goodsId: 1, goodsStyleId: 8, goodsNum: 2 },
    { goodsId: 2, goodsStyleId: 0, goodsNum: 1 },
  ])
})
