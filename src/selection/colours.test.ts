/*
 * Runs the colour picks of a flower through their checks and through stored JSON. The first test
 * feeds picks, stock and price to `checkPicks`; the other two write with `storePicks` and read
 * back through `readPicks`, the raw list or `picksOf`. Storage is emptied before each test, so no
 * entry carries over.
 */
import { beforeEach, expect, it } from 'vitest'
import { storage } from '@/platform/storage'
import { checkPicks, picksOf, readPicks, storePicks } from './colours'

const colour = (id: number, name: string, stock: number) => ({ id, name, stock, cover: '', bigCover: '' })
const colours = [colour(1, '红色', 3), colour(2, '粉色', 1)]

beforeEach(() => localStorage.clear())

// The rows depend on the order of the checks: each colour's stock, then price, then quantity, then
// the flower's stock. In the fifth row, 3 + 1 bundles pass per colour but exceed 3.9.
it.each`
  picks                | stock  | price       | says
  ${{ 1: 3, 2: 1 }}    | ${4}   | ${'12.5'}   | ${''}
  ${{ 1: '2', 2: '' }} | ${4}   | ${12}       | ${''}
  ${{ 1: 1, 2: 2 }}    | ${4}   | ${12}       | ${'粉色 库存不足 2'}
  ${{ 1: 1, 9: 1 }}    | ${4}   | ${12}       | ${'存在没库存的花材'}
  ${{ 1: 3, 2: 1 }}    | ${3.9} | ${12}       | ${'数量超过总库存'}
  ${{ 1: 0, 2: '' }}   | ${4}   | ${12}       | ${'请填写数量'}
  ${{ 1: 1 }}          | ${4}   | ${''}       | ${'请填写单价'}
  ${{ 1: 1 }}          | ${4}   | ${'12.345'} | ${'请填写单价'}
  ${{ 1: 1 }}          | ${4}   | ${0}        | ${'金额要大于0'}
`('$picks of $stock at $price: "$says"', ({ picks, stock, price, says }) => {
  expect(checkPicks(picks, colours, { stock, price })).toBe(says)
})

it('keeps the picks of one flower beside those of others', () => {
  storePicks('xj7', 77, { 2: 1, 1: 2, 3: '' })
  storePicks('xj7', '78', { 4: 5 })
  expect(readPicks('xj7', '77')).toEqual({ 1: 2, 2: 1 })
  storePicks('xj7', '77', {})
  expect(storage.getJson('xj7')).toEqual([{ ptItemId: '78', list: [{ id: 4, num: 5, ptItemId: '78' }] }])
  expect(readPicks('xj8', 78)).toEqual({})
})

it('sends out the colours that add up to what is on the bill', () => {
  storePicks('xj7', 77, { 1: 1, 2: '2' })
  const sent = (...rows: { itemId: number; bigCount: number | string }[]) =>
    picksOf(
      'xj7',
      rows.map((row) => ({ id: 1, ...row })),
    ).length
  // The picks add up to 1 + 2 = 3, so a count of '3' matches as text too; 4 or a flower absent
  // from the bill drops them.
  expect([sent({ itemId: 77, bigCount: '3' }), sent({ itemId: 77, bigCount: 4 }), sent()]).toEqual([1, 0, 0])
})
