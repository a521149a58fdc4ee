/*
 * Checks the wheels and the times read from them at a fixed opening moment, on New Year's Eve so
 * that tomorrow falls into another year.
 */
import { expect, test } from 'vitest'
import { firstPickup, pickupAt, pickupWheels } from './pickupTimes'

// From minute 50 on, the next hour is skipped: 14:50 offers 16 first, and 22:50 would begin at 24,
// which leaves nothing of today but "立即".
test.each([
  { clock: '14:05', hours: ['立即', '15时', '16时'], places: [0, 0, 0] },
  { clock: '14:49', hours: ['立即', '15时', '16时'], places: [0, 0, 0] },
  { clock: '14:50', hours: ['立即', '16时', '17时'], places: [0, 0, 0] },
  { clock: '22:49', hours: ['立即', '23时'], places: [0, 0, 0] },
  { clock: '22:50', hours: ['立即'], places: [1, 0, 0] },
])('opened at $clock', ({ clock, hours, places }) => {
  const opened = new Date(`2026-12-31T${clock}`)
  expect(firstPickup(opened)).toEqual(places)
  expect(pickupWheels([0, 0, 0], opened)[1]!.slice(0, 3)).toEqual(hours)
  expect(pickupWheels([1, 1, 0], opened).map((wheel) => wheel.slice(0, 2))).toEqual([
    ['今天', '明天'],
    ['0时', '1时'],
    ['0分', '10分'],
  ])
})

test('a time is the one on the wheels, however long they stood open', () => {
  const opened = new Date('2026-12-31T14:49')
  expect(pickupAt([0, 1, 3], opened).value).toBe('2026-12-31 15:30')
  expect(pickupAt([1, 9, 0], opened).label).toBe('2027-01-01 09:00')
  // Only the label is compared, because the value is taken from the running clock.
  expect(pickupAt([0, 0, 0], opened).label).toBe('立即取件')
})
