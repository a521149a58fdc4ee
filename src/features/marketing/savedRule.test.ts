/*
 * Checks how saved rules are read back, whether they come as JSON text or as objects, and under
 * older field names.
 */
import { expect, test } from 'vitest'
import { occasionFrom, settingsFrom } from './savedRule'

test('saved red packets have all fields, and what can’t be read is not taken for none', () => {
  expect(settingsFrom('[{"hbAmount":5,"effectiveType":"2"}]')).toMatchObject([
    { hbAmount: 5, effectiveType: 2, effectiveDays: 0 },
  ])
  // Nothing saved gives an empty list; broken JSON or something other than a list gives undefined,
  // so that a caller can tell the two apart.
  expect([settingsFrom(''), settingsFrom(undefined), settingsFrom('[{'), settingsFrom('{}')]).toEqual([
    [],
    [],
    undefined,
    undefined,
  ])
})

// `target` wins over `targetType`, hence 1 in the second case.
test.each([
  [
    { unOrderDays: 30, monthDay: '15', sendObject: 2 },
    { recallDays: 30, sendDay: 15, sendTime: '09:00', targetType: 2 },
  ],
  ['{"recallDays":7,"target":1,"targetType":2}', { recallDays: 7, sendDay: 1, sendTime: '09:00', targetType: 1 }],
  [undefined, { recallDays: '', sendDay: 1, sendTime: '09:00', targetType: 1 }],
])('an occasion saved as %o', (saved, occasion) => expect(occasionFrom(saved)).toEqual(occasion))
