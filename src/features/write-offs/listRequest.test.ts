/*
 * Checks when a chosen list keeps its request id and when it gets a new one.
 */
import { expect, it, vi } from 'vitest'
import { lists, type Selection } from '@/selection'
import { listRequest } from './listRequest'

it('names a list once until it has been answered, over a reload too', () => {
  vi.useFakeTimers()
  const open = () => listRequest({ profile: lists.wastage } as Selection)
  const first = open().idFor('[1]')
  expect(open().idFor('[1]')).toBe(first)
  expect(open().idFor('[2]')).not.toBe(first)

  // Naming "[2]" replaced the stored entry, eleven minutes outlast the ten of patience, and done
  // removes the entry: four different ids.
  const later = open().idFor('[1]')
  vi.advanceTimersByTime(11 * 60_000)
  const next = open().idFor('[1]')
  open().done()
  expect(new Set([first, later, next, open().idFor('[1]')]).size).toBe(4)
})
