/*
 * Checks a customer row's texts: a debt reads without its minus, so only the class shows the sign.
 */
import { expect, it } from 'vitest'
import type { CustomerRow } from '@/records/customer'
import { amountClass, amountText, statusText } from './customerRow'

it.each([
  [-35.5, '35.5', 'negative'],
  ['120.00', '120', 'positive'],
  [0, '0', 'zero'],
  [undefined, '0', 'zero'],
])('a balance of %s reads %s, %s', (balance, text, sign) => {
  const row = { balance } as CustomerRow
  expect([amountText(row), amountClass(row)]).toEqual([text, sign])
})

// Review status 0 hides the idle text, and 0 days has none.
it.each([
  [0, 10000, '待审核'],
  [1, 10000, '没有下过'],
  [1, 180, '半年未下'],
  [1, 0, ''],
])('review %s, %s days: "%s"', (passStatus, overTimeUnExpend, text) => {
  expect(statusText({ passStatus, overTimeUnExpend } as CustomerRow)).toBe(text)
})
