/*
 * Checks how a change of balance or score is put into words and links: its sign, the page it came
 * from, the bills behind it and the columns of a score log.
 */
import { expect, it } from 'vitest'
import type { BalanceChange, ScoreChange } from '@/records/customerMoney'
import { linksOf, scoreColumns, signedAmount, sourceOf } from './changes'

/**
 * A row that leads nowhere: type -1 has no page and id 0 is none. Each test adds what it needs.
 */
const row = (own: object) => ({ io: 0, amount: 12.5, capitalType: -1, relateId: 0, ...own }) as BalanceChange

it('shows where the money went', () => {
  // Only an io of 0 is a minus; 2 counts as a plus. Going through Number drops the trailing zeros.
  expect(signedAmount(row({ amount: '12.50' }))).toBe('-12.5')
  expect(signedAmount(row({ io: 2, amount: '30.00' }))).toBe('+30')
})

// Both a known type and an id are needed: type 0 without an id gives no address, nor does type 4
// with one.
it('leads to orders and refunds alone', () => {
  expect(sourceOf(row({ capitalType: 0, relateId: 7 }))).toBe('/admin/order/detail?id=7')
  expect(sourceOf(row({ capitalType: 59, relateId: 8 }))).toBe('/admin/order/refundDetail?id=8')
  expect(sourceOf(row({ capitalType: 0 }))).toBe('')
  expect(sourceOf(row({ capitalType: 4, relateId: 7 }))).toBe('')
})

const settled = { settleId: 3, settleNo: 'J3', settleAmount: '50.00', becomeBalance: 5 }

// The flag tells whether the log is of the whole balance. Only there does a clearing replace the
// settlement; in the logs of the parts the same row shows the settlement and the 5 that became
// balance.
it.each([
  ['nothing', {}, true, []],
  ['a settlement', settled, true, [{ text: '结账单 J3 · 50元', url: '/admin/settle/detail?id=3' }]],
  [
    'a clearing before its settlement',
    { ...settled, clearId: 4, clearSn: 'X4', clearAmount: 20 },
    true,
    [{ text: '结账单 X4 · 本单销20元', url: '/admin/clear/info?id=4' }],
  ],
  ['a number without an id', { settleNo: 'J3' }, true, [{ text: '结账单 J3 · 0元' }]],
  [
    'what became balance, in the logs of its parts',
    { ...settled, clearId: 4 },
    false,
    [{ text: '结账单 J3 · 50元', url: '/admin/settle/detail?id=3' }, { text: '余额 5元' }],
  ],
  [
    'an order',
    { refundOrderId: 9, refundOrderSn: 'D9' },
    false,
    [{ text: '订单 D9', url: '/admin/order/detail?id=9' }],
  ],
])('links %s', (_, own, whole, links) => expect(linksOf(row(own), whole)).toEqual(links))

it('shows a total of 0 as 0', () => {
  // The first two columns, day and event, are skipped. A staffId of 0 hides the name, even though
  // one is given.
  const [, , staff, change, total] = scoreColumns('buyAmount', '累计')
  const bought = { num: 5.5, buyAmount: 0, staffId: 0, staffName: '系统' } as ScoreChange
  expect([staff, change, total].map((column) => column!.text(bought))).toEqual(['', '+5.5', 0])
})
