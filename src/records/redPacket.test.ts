/*
 * Checks which bills a red packet's scope opens: lines are matched one by one, and a single
 * fitting line is enough.
 */
import { expect, test } from 'vitest'
import { isInScope, type SoldLine } from './redPacket'

const rose: SoldLine = { goodsId: 12, catIds: [1, 3] }
const stems: SoldLine = { goodsId: 0 }
const bargain: SoldLine = { ...rose, onOffer: true }

// Ids are compared whole, so '13' matches neither category 1 nor 3. A bill without lines fits
// scope type 1 but not 2.
test.each([
  { scope: [1, '', 0], lines: [stems], fits: true },
  { scope: [1, '', 0], lines: [], fits: true },
  { scope: [1, '', 0], lines: [bargain], fits: false },
  { scope: [1, '', 1], lines: [bargain], fits: true },
  { scope: [1, '', 0], lines: [bargain, stems], fits: true },
  { scope: [2, '3,4', 0], lines: [stems, rose], fits: true },
  { scope: [2, '13', 0], lines: [rose], fits: false },
  { scope: [2, '1', 1], lines: [stems], fits: false },
  { scope: [2, '1', 1], lines: [], fits: false },
  { scope: [3, '1,12', 0], lines: [rose], fits: true },
  { scope: [3, '1,2', 0], lines: [rose], fits: false },
  { scope: [3, '', 1], lines: [stems], fits: false },
] as const)('a red packet for $scope fits a bill of $lines: $fits', ({ scope, lines, fits }) => {
  const [scopeType, scopeValue, specialApplicable] = scope
  // The copy is needed because `as const` makes the lists readonly, while `isInScope` takes a
  // mutable array.
  expect(isInScope({ scopeType, scopeValue, specialApplicable }, [...lines])).toBe(fits)
})
