/*
 * Checks how times become text: seconds or milliseconds through $formatDate, patterns with
 * lower-case letters through getFormatDate, and plain days through day. The expected hours hold
 * only in a zone eight hours ahead of UTC.
 */
import { describe, expect, it } from 'vitest'
import { $formatDate, day, getFormatDate } from './date'

// The tests run in the time zone of Shanghai.
const evening = Date.parse('2024-03-05T21:07:09+08:00') / 1000

describe('$formatDate', () => {
  // Three hours after 21:07 it is 00:07, where HH gives 00 but hh gives 12, because an hour of 0
  // on the 12-hour clock falls back to 12.
  it.each([
    [0, undefined, '1970-01-01 08:00'],
    [0, 'MM-DD hh:mm', '01-01 08:00'],
    [0, 'YYYY年M月D日 EEE', '1970年1月1日 星期四'],
    [0, 'YY EE', '70 周四'],
    [evening, 'YYYY/M/D HH:mm:ss', '2024/3/5 21:07:09'],
    [evening, 'h:m', '9:7'],
    [evening, '第q季度', '第1季度'],
    [evening - 9 * 3600, 'hh HH', '12 12'],
    [evening + 3 * 3600, 'hh HH', '12 00'],
    [String(evening), 'HH:mm, HH', '21:07, HH'],
    [undefined, undefined, ''],
    [null, undefined, ''],
    ['', undefined, ''],
    ['0000-00-00', undefined, ''],
  ])('%s by %s is "%s"', (time, pattern, text) => expect($formatDate(time, pattern)).toBe(text))

  it('takes milliseconds with the flag', () => {
    expect($formatDate(1000, 'ss.S', true)).toBe($formatDate(1, 'ss.S'))
  })
})

// Here 0 counts as no time and gives an empty text, while $formatDate shows it as 1970.
it.each([
  [86400, 'MM-dd hh:mm', '01-02 08:00'],
  [evening, 'yyyy-MM-dd hh:mm:ss', '2024-03-05 21:07:09'],
  [evening + 3 * 3600, 'MM-dd hh:mm', '03-06 00:07'],
  [0, 'yyyy-MM-dd', ''],
])('getFormatDate counts hours to 24: %s by %s is "%s"', (time, pattern, text) => {
  expect(getFormatDate(time, pattern)).toBe(text)
})

it('writes a day in the local time zone', () => {
  expect(day(new Date('2024-03-05T23:30:00Z'))).toBe('2024-03-06')
})
