/*
 * Checks that thousands are grouped, needless decimals go, and what is no number reads "0".
 */
import { expect, it } from 'vitest'
import { moneyText } from './rechargeStat'

it.each([
  [0, '0'],
  ['12.50', '12.5'],
  [100, '100'],
  [1234567.5, '1,234,567.5'],
  [-1234.5, '-1,234.5'],
  ['无', '0'],
  [undefined, '0'],
])('shows %s as %s', (amount, text) => expect(moneyText(amount)).toBe(text))
