/**
 * Periods to choose from on birthdays: the text shown and its id.
 */
export const birthdayPeriods = [
  { name: '今天', id: 'today' },
  { name: '明天', id: 'tomorrow' },
  { name: '近一周', id: 'week' },
  { name: '全部', id: 'all' },
]
