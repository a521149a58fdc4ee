/*
 * Plays taps on a fake clock against the 600 ms that `accept` sets.
 */
import { expect, it, vi } from 'vitest'
import { accept, isMeant } from './pageTo'

it('chooses nothing by the tap that opened the page, and the last row of a quick thumb once the app leads on', async () => {
  vi.useFakeTimers()
  accept()
  await vi.advanceTimersByTimeAsync(200)
  expect(await isMeant()).toBe(false)
  await vi.advanceTimersByTimeAsync(100)
  const wrong = isMeant()
  // At 450.4 ms 149.6 are left; rounded up to 150, the timer ends at 600.4, when `accept` already
  // agrees.
  await vi.advanceTimersByTimeAsync(150.4)
  const right = isMeant().then((counts) => counts && accept())
  await vi.advanceTimersByTimeAsync(150)
  expect(await Promise.all([wrong, right])).toEqual([false, true])
})
