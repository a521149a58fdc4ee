/*
 * Checks how a retail price is derived from a wholesale price, and what is sent when prices are
 * saved.
 */
import { expect, it } from 'vitest'
import { type PricedFlower, salePrices, skPriceFor } from './salePrices'

const flower = (own: Partial<PricedFlower>): PricedFlower => ({
  id: 1,
  name: '',
  cgPrice: 0,
  cost: 0,
  skMore: 2.5,
  autoPrice: '8',
  autoSkPrice: '9',
  ...own,
})

// With `skMore` at 2.5, 10 gives 12.5. For 0 or an empty text the `earlier` argument, 9, comes
// back, not the 3.5 that the flower holds itself.
it.each([
  ['10', '12.5'],
  ['0.1', '2.6'],
  ['0', '9'],
  ['', '9'],
])('lets the retail price follow a wholesale price of %j: %s', (autoPrice, skPrice) => {
  expect(skPriceFor(flower({ autoPrice, autoSkPrice: '3.5' }), '9')).toBe(skPrice)
})

it('saves no price that is not above 0', () => {
  expect(salePrices([flower({}), flower({ id: 2, autoPrice: '' })])).toEqual([
    { id: 1, price: 8, skPrice: 9, skMore: 2.5 },
    { id: 2, price: undefined, skPrice: 9, skMore: 2.5 },
  ])
})
