/*
 * Checks the texts for a supplier's offer and distance and for the workbench title, each case
 * giving input and exact wording.
 */
import { describe, expect, it } from 'vitest'
import { distanceText, offerText, workbenchTitle } from './suppliers'

/**
 * With every threshold at 0, a case sets only what it needs; a cut without a threshold reads as
 * nothing.
 */
const offer = { cutStyle: 0, meetNum: 0, meetAmount: 0, cutAmount: 0 }

describe('offerText', () => {
  it.each([
    [{ cutStyle: 1, meetNum: 10, cutAmount: 0.9 }, '满10扎9折'],
    [{ cutStyle: 1, meetNum: 10, cutAmount: 0.85 }, '满10扎85折'],
    // 0.55 × 100 is a little more than 55 in the machine, 0.905 × 100 needs its decimal.
    [{ cutStyle: 1, meetAmount: 300, cutAmount: 0.55 }, '满300元55折'],
    [{ cutStyle: 1, meetAmount: 300, cutAmount: 0.905 }, '满300元90.5折'],
    [{ meetNum: 10, meetAmount: 500, cutAmount: 20 }, '满10扎和500元优惠20元'],
    [{ meetNum: 10, cutAmount: 0 }, ''],
    [{ cutAmount: 20 }, ''],
  ])('%j reads "%s"', (given, text) => {
    expect(offerText({ ...offer, ...given })).toBe(text)
  })
})

// Metres are shown up to and including 1000; beyond that whole kilometres, with 2500 rounded up to
// 3.
it.each([
  [0, ''],
  [1000, '1000m'],
  [1001, '1km'],
  [2500, '3km'],
])('%d metres read "%s"', (metres, text) => {
  expect(distanceText(metres)).toBe(text)
})

// A shop named 首店 is left out of the title.
it.each([
  [undefined, 'Petalyst'],
  [{ shopName: '首店', merchantName: '' }, 'Petalyst'],
  [{ shopName: '首店', merchantName: '花漾时光' }, '花漾时光'],
  [{ shopName: '西湖店', merchantName: '花漾时光' }, '花漾时光 · 西湖店'],
])('%j is titled "%s"', (shop, title) => {
  expect(workbenchTitle(shop)).toBe(title)
})
