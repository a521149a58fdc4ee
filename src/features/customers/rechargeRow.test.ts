/*
 * Checks how a page's query becomes the first filters of the recharge list, and how one recharge
 * is judged, signed and worded for a refund. The helpers are called with plain objects, so nothing
 * is mounted or fetched.
 */
import { expect, it } from 'vitest'
import type { Recharge } from '@/records/customerMoney'
import { canRefund, filtersOf, rechargeAmount, refundQuestion } from './rechargeRow'

// `100%花` would make decodeURIComponent throw, so that row also holds that the name is passed on
// just as it came.
it.each([
  [{}, '全部', undefined],
  [{ customId: '7', customName: '100%花' }, '全部', { id: 7, name: '100%花' }],
  [{ id: '7' }, '全部', { id: 7, name: '' }],
  [{ searchTime: 'thisWeek', dateName: '本周' }, '本周', undefined],
  [{ searchTime: 'byMonth', startTime: '2026-03' }, '2026-03', undefined],
  [{ searchTime: 'custom', startTime: '2026-03-01', endTime: '2026-03-01' }, '2026-03-01', undefined],
  [{ searchTime: 'custom', startTime: '2026-03-01', endTime: '2026-03-05' }, '选时段', undefined],
])('opened with %o it shows "%s"', (query, days, customer) =>
  expect(filtersOf(query)).toMatchObject({ days, customer, filters: { channelKey: 'all', io: '' } }),
)

it('hands back what was paid in and is still here', () => {
  const row = { amount: 50, payStatus: 1, isRefund: 0, onlinePay: 1 } as Recharge
  expect(canRefund(row, 1)).toBe(true)
  expect(canRefund(row, 0)).toBe(false)
  // Each override breaks one condition alone, so the refusal can have no other cause.
  for (const own of [{ payStatus: 2 }, { isRefund: 1 }, { amount: 0 }])
    expect(canRefund({ ...row, ...own }, 1)).toBe(false)
  expect(rechargeAmount({ ...row, isRefund: 1 })).toBe('-50')
  expect(refundQuestion({ ...row, onlinePay: 2 })).toBe('此单为线上付款，提交后钱会原路退回给客户，确认退款 ¥50 ？')
})
