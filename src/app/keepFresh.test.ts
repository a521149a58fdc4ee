import { expect, it } from 'vitest'
import { mayChange } from './keepFresh'

const areas = ['order', 'refund', 'delivery', 'custom']

it.each([
  ['/order/send', true],
  ['/order/debt', true],
  ['/order/code-pay-check', true],
  ['/refund/create-order', true],
  ['/delivery/cancel-order', true],
  ['/custom/modify-address', true],
  // A list that reloaded for its own request would never come to rest.
  ['/order/list', false],
  ['/order/print-order', false],
  ['/delivery/address', false],
  ['/delivery/all-delivery-quotes', false],
  ['/refund/check-next-day-eligible', false],
  ['/goods/update', false],
])('%s changes orders or customers: %s', (path, expected) => {
  expect(mayChange(path, areas)).toBe(expected)
})
