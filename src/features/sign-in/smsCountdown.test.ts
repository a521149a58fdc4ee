/*
 * Checks `secondsLeft` against a fixed `now`: 20,900 ms are floored to 20 s, which leaves 40 of
 * 60.
 */
import { expect, it } from 'vitest'
import { secondsLeft } from './smsCountdown'

const now = 1_800_000_000_000

it.each([
  ['just sent', now, 60],
  ['20 s ago', now - 20_900, 40],
  ['a minute ago', now - 60_000, 0],
  ['never', 0, 0],
  ['in the future, since the clock was set back', now + 5000, 0],
  ['no number', NaN, 0],
])('%s', (_, sentAt, left) => {
  expect(secondsLeft(sentAt, now)).toBe(left)
})
