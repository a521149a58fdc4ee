/*
 * Checks the month in which a report's days end, and the name of a range. Most cases pass their
 * own today, so the clock doesn't matter.
 */
import { expect, it } from 'vitest'
import { getDateName, monthOf } from './reportQuery'

it.each([
  ['lastMonth', '2026-03-31', '2026-02'],
  ['lastMonth', '2026-01-01', '2025-12'],
  ['yesterday', '2026-03-01', '2026-02'],
  // A Sunday still belongs to its week.
  ['lastWeek', '2026-03-01', '2026-02'],
  ['lastWeek', '2026-06-07', '2026-05'],
  ['lastWeek', '2026-06-08', '2026-06'],
  ['thisWeek', '2026-03-01', '2026-03'],
  ['today', '2026-03-01', '2026-03'],
])('%s on %s ends in %s', (searchTime, today, month) => {
  // A date with a time is read as local, while a bare date would be UTC and could fall on the day
  // before.
  expect(monthOf({ searchTime }, new Date(`${today}T12:00`))).toBe(month)
})

it('takes the month of a range, and names it', () => {
  const range = { searchTime: 'custom', startTime: '2024-05-03', endTime: '2024-05-09' }
  expect([monthOf(range), getDateName(range)]).toEqual(['2024-05', '选时段'])
  expect(getDateName({ ...range, endTime: range.startTime })).toBe('2024-05-03')
})
