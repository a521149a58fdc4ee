/*
 * Checks the day ranges that `period` derives from a query and the slices that `paged` cuts from a
 * list. The fixed `now` goes into each `period` call, so no result depends on the clock; its month
 * counts from 0, so 2 is March.
 */
import { expect, it } from 'vitest'
import { paged, period } from './lists'

// A Sunday, so that a week that began on Sunday would show.
const now = new Date(2026, 2, 1, 15, 30)

// Weeks start on Monday: for this Sunday `(0 + 6) % 7` is 6, so `thisWeek` reaches back six days
// to 23 February.
it.each([
  [{ searchTime: 'today' }, '2026-03-01', '2026-03-01'],
  [{ searchTime: 'yesterday' }, '2026-02-28', '2026-02-28'],
  [{ searchTime: 'thisWeek' }, '2026-02-23', '2026-03-01'],
  [{ searchTime: 'lastWeek' }, '2026-02-16', '2026-02-22'],
  [{ searchTime: 'thisMonth' }, '2026-03-01', '2026-03-31'],
  [{ searchTime: 'lastMonth' }, '2026-02-01', '2026-02-28'],
  [{ searchTime: 'last7Days' }, '2026-02-23', '2026-03-01'],
  [{ searchTime: 'last30Days' }, '2026-01-31', '2026-03-01'],
  [{ searchTime: 'today', startTime: '2020-01-01', endTime: '2020-01-02' }, '2026-03-01', '2026-03-01'],
  [{ searchTime: 'custom', startTime: '2025-12-30', endTime: '2026-01-02' }, '2025-12-30', '2026-01-02'],
  [{ searchTime: 'byMonth', startTime: '2026-02' }, '2026-02', '2026-02'],
  [{ searchTime: 'all', startTime: '2020-01-01' }, '', ''],
  [{}, '', ''],
])('%o is from %s to %s', (query, start, end) => {
  expect(period(query, now)).toMatchObject({ start, end })
})

it('holds the whole last day, and every day of a month', () => {
  expect(period({ searchTime: 'yesterday' }, now).has('2026-02-28 23:59:59')).toBe(true)
  expect(period({ searchTime: 'yesterday' }, now).has('2026-03-01 00:00:00')).toBe(false)
  // Month bounds have seven characters, so `has` compares only that much of a time: "2026-02-28"
  // counts as "2026-02".
  const february = period({ searchTime: 'byMonth', startTime: '2026-02', endTime: '2026-02' }, now)
  expect(['2026-01-31', '2026-02-01', '2026-02-28', '2026-03-01'].map(february.has)).toEqual([false, true, true, false])
})

it('promises more only while a further page exists', () => {
  const rows = Array.from({ length: 40 }, (_, index) => index)
  expect(paged(rows, { page: '1' })).toMatchObject({ moreData: true, totalPage: 2, totalNum: 40 })
  expect(paged(rows, { page: '2' })).toMatchObject({ moreData: false, list: rows.slice(20) })
  expect(paged(rows, { pageSize: '10000' }).list).toHaveLength(40)
  expect(paged(rows)).toMatchObject({ list: rows, moreData: false, totalPage: 1 })
  // `{}` wants all 40 rows and 1e9 far more, so both are cut to 30; -1 is raised to a single row.
  for (const query of [{}, { pageSize: '1e9' }, { pageSize: '-1' }]) {
    expect(paged(rows, query, 30).list.length).toBeLessThanOrEqual(30)
  }
  // The size is at least 1 even without rows, so the page count is 0 / 1, not NaN.
  expect(paged([], {})).toEqual({ list: [], moreData: false, totalPage: 0, totalNum: 0 })
})
