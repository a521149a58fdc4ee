/*
 * Checks the label of a month, and the period that `useMonth` makes of a query and of a later
 * pick.
 */
import { expect, it } from 'vitest'
import { monthLabel } from '@/utils/date'
import { useMonth } from './useMonth'

it('names months', () => {
  expect(['2025-03', '2025-11', ''].map(monthLabel)).toEqual(['2025年3月', '2025年11月', '选择月份'])
})

it('asks for the month that was picked, whatever days it was opened for', () => {
  const { period, month, canPick } = useMonth({ searchTime: 'thisMonth' }, ['byMonth', 'thisMonth'])
  expect(canPick).toBe(true)
  // Writing the computed month replaces the whole period, so `thisMonth` gives way to `byMonth`.
  month.value = '2025-03'
  expect(period.value).toEqual({ searchTime: 'byMonth', startTime: '2025-03', endTime: '' })
})

it('shows the days for which it was opened', () => {
  expect(useMonth({ searchTime: 'byMonth', startTime: '2025-03' }).month.value).toBe('2025-03')
  expect(useMonth({ searchTime: 'thisMonth', month: '2025-04' }).period.value.startTime).toBe('2025-04')
  // `all` is not in the default list of kinds, hence no picking.
  expect(useMonth({ searchTime: 'all' })).toMatchObject({ canPick: false, dateName: '全部时间' })
})
