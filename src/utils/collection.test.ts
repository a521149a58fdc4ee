/*
 * Checks the helpers for copying, removing duplicates and shortening picture addresses, including
 * whether they touch the value passed in.
 */
import { expect, it } from 'vitest'
import { copyObject, imgSubstr, unique } from './collection'

it('copies deeply', () => {
  const order = { rows: [{ id: 1 }], sum: () => 1 }
  const copy = copyObject(order)
  copy.rows[0]!.id = 2
  expect([order.rows[0]!.id, copy]).toEqual([1, { rows: [{ id: 2 }] }])
  // `typeof null` is 'object', so null survives the trip through JSON, while a plain text gives
  // undefined.
  expect([copyObject(null), copyObject('text')]).toEqual([null, undefined])
})

it('keeps the first record of each class, in the same list', () => {
  const rows = [
    { classId: 1, n: 1 },
    { classId: 2, n: 2 },
    { classId: 1, n: 3 },
    { classId: '1', n: 4 },
  ]
  // The same list object must come back, because the records are removed in place. The text '1' is
  // another class than the number 1, so the fourth record stays.
  expect(unique(rows)).toBe(rows)
  expect(rows.map(({ n }) => n)).toEqual([1, 2, 4])
})

it.each([
  ['https://img.shop/uploads/a/rose.jpg?x=1&y=uploads/', 'uploads/a/rose.jpg'],
  ['/static/rose.jpg?x=1', '/static/rose.jpg'],
  [
    ['http://a/uploads/1.png?2', 'uploads/2.png'],
    ['uploads/1.png', 'uploads/2.png'],
  ],
  ['', []],
])('cuts the picture address %s', (address, cut) => expect(imgSubstr(address as string)).toEqual(cut))
