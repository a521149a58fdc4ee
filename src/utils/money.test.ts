/*
 * Checks the money helpers on values where binary fractions, wide characters or missing input
 * would easily give a wrong amount: rounding and cutting first, then the texts for display and the
 * cleaning of typed input.
 */
import { describe, expect, it } from 'vitest'
import { floatFormat, formatPrice, groupedMoney, numberFormat, typedAmount, yuan } from './money'

// 1.005 * 100 is slightly below 100.5 and would round down; moving the point in the text gives
// exactly 100.5, so 101 cents.
describe('yuan', () => {
  it.each([
    [19.99, 19.99],
    [1.005, 1.01],
    [-1.005, -1.01],
    [0.1 + 0.2, 0.3],
    [3 * 1.1, 3.3],
    [8.165 * 3, 24.5],
    ['12.345', 12.35],
    [99999999.995, 100000000],
    [1e-7, 0],
    ['', 0],
    [null, 0],
    ['abc', 0],
  ])('%s is %s', (value, rounded) => expect(yuan(value)).toBe(rounded))
})

describe('floatFormat cuts on the decimal text', () => {
  it.each([
    [1.239, 2, 1.23],
    [-1.239, 2, -1.23],
    [19.99, 2, 19.99],
    [0.29, 2, 0.29],
    [1.1 * 3, 2, 3.3],
    [1234567.891, 1, 1234567.8],
    [7.9, 0, 7],
    [1e-7, 2, 0],
  ])('%s to %i decimals is %s', (value, decimals, cut) => expect(floatFormat(value, decimals)).toBe(cut))
})

it.each([
  [12.5, '12.50'],
  ['8.005', '8.01'],
  [-3, '-3.00'],
  [0, 0],
  ['0.00', 0],
  [undefined, 0],
])('formatPrice shows %s as %s', (value, text) => expect(formatPrice(value)).toBe(text))

// 123456 becomes 12.3456 and is cut to 12.3; exactly 10000 is not above the limit and stays a
// number.
it.each([
  [123456, '12.3 万'],
  [20000, '2.0 万'],
  [10000, 10000],
  ['12.50', 12.5],
])('numberFormat shows %s as %s', (value, text) => expect(numberFormat(value)).toBe(text))

// Later points are dropped but their digits kept: 1.2.3 becomes 1.23.
it.each([
  ['12.345', '12.34'],
  ['12.', '12.'],
  ['.5', '0.5'],
  ['007', '7'],
  ['0', '0'],
  ['0.05', '0.05'],
  ['¥1,234.50', '1234.50'],
  ['3。5', '3.5'],
  ['１２。５', '12.5'],
  ['８．０５', '8.05'],
  ['1.2.3', '1.23'],
  ['-8元', '8'],
  ['', ''],
])('typedAmount keeps of "%s" "%s"', (typed, kept) => expect(typedAmount(typed)).toBe(kept))

it.each([
  ['1234567.8', '1,234,567.80'],
  [-1234.5, '-1,234.50'],
  [999, '999.00'],
  ['x', '0.00'],
])('groupedMoney shows %s as %s', (value, text) => expect(groupedMoney(value)).toBe(text))
