/*
 * Checks that statistics are read alike from answers of different shapes, and that each kind of
 * red packet gets a name.
 */
import { expect, test } from 'vitest'
import { readStats } from './packetStats'

// 3 used of 7 is 42.857, shown as 42.9. A lone `summary` serves counts and amounts alike, hence 20
// and 20. A rate of 150 is cut to 100.
test.each([
  [{ issueSummary: { issueCount: 7, usedCount: '3' }, amountSummary: { issueAmount: '70.5' } }, 7, 70.5, 42.9],
  [{ summary: { total: 20, used: 5 } }, 20, 20, 25],
  [{ all: 4, unUse: 4 }, 4, 0, 0],
  [{ useRate: 150, issueSummary: { count: 2 } }, 2, 0, 100],
  [{ countSummary: { issueCount: 10, used: 1, useRate: 12.34 } }, 10, 0, 12.3],
  [{}, 0, 0, 0],
])('%o: %i issued, worth %d, %d per cent used', (data, issued, amount, rate) => {
  const { counts, amounts, useRate } = readStats(data)
  expect([counts.issued, amounts.issued, useRate]).toEqual([issued, amount, rate])
})

test('a kind goes by the name that comes with it, or by its code', () => {
  const { kinds } = readStats({ list: [{ getType: 5, all: 2 }, { getType: 9 }, { getType: 1, getTypeName: '节日' }] })
  expect(kinds.map(({ name, issued }) => [name, issued])).toEqual([
    ['会员日红包', 2],
    ['未知红包', 0],
    ['节日', 0],
  ])
})
