/*
 * Tests how a money change is shown and when a frozen one leads to its order.
 */
import { expect, it } from 'vitest'
import { canGoDetail, formatRowAmount, formatRowTime } from './moneyChanges'

// An outgoing amount that is already negative gets no second minus, and a text that is no number
// stays as it is.
it.each([
  ['12.50', 0, '-12.5'],
  ['12.50', '1', '+12.5'],
  ['-3', 0, '-3'],
  ['免费', 0, '免费'],
])('%s with io %s reads %s', (amount, io, text) => {
  expect(formatRowAmount({ amount, io })).toBe(text)
})

it('shows day and time, or a shorter time as it is', () => {
  expect(formatRowTime('2026-03-08 12:05:09')).toBe('03-08 12:05')
  expect(formatRowTime('2026-03-08')).toBe('2026-03-08')
  expect(formatRowTime()).toBe('')
})

// The first row keeps an order that opens; each other row spoils one condition.
it.each([
  [{}, true],
  [{ io: 0 }, false],
  [{ relateId: 0 }, false],
  [{ capitalType: 20 }, false],
  [{ event: '扫码付款' }, false],
])('a frozen order with %j opens: %s', (own, opens) => {
  expect(canGoDetail({ io: 1, relateId: 9, capitalType: 0, event: '订单冻结', ...own })).toBe(opens)
})
