/*
 * Drives `useCodeWait` through its whole wait by fake timers, inside a mounted component.
 */
import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { pageKey } from '@/app/usePage'
import { useCodeWait } from './useCodeWait'

it('counts 120 seconds, and shows the 0 for one', () => {
  vi.useFakeTimers()
  let wait!: ReturnType<typeof useCodeWait>
  const setup = () => {
    wait = useCodeWait()
    return () => null
  }
  mount({ setup }, { global: { provide: { [pageKey as symbol]: { hooks: { unload: new Set() } } } } })
  expect(wait.left.value).toBeUndefined()
  wait.start()
  // The steps add up to 0, 1, 120 and 121 seconds, so undefined comes one tick after the 0.
  const seen = [0, 1, 119, 1].map((seconds) => {
    vi.advanceTimersByTime(seconds * 1000)
    return wait.left.value
  })
  expect(seen).toEqual([120, 119, 0, undefined])
})
