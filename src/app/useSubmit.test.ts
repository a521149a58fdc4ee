/*
 * Drives `useSubmit` in a mounted component, on a page whose `show` hooks the test fires itself.
 * `taps` submits twice and returns how often the action has run so far.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { pageKey } from './usePage'
import { useSubmit } from './useSubmit'

it('does once what is tapped twice, and a late answer lets nobody try twice', async () => {
  const answers: (() => void)[] = []
  const action = vi.fn(() => new Promise<void>((answer) => answers.push(answer)))
  let submit!: ReturnType<typeof useSubmit>
  const show = new Set<() => void>()
  const setup = () => ((submit = useSubmit(action)), () => null)
  mount({ setup }, { global: { provide: { [pageKey as symbol]: { hooks: { show } } } } })
  const taps = async (before?: () => void) => {
    before?.()
    await flushPromises()
    void submit()
    void submit()
    return action.mock.calls.length
  }
  expect(await taps()).toBe(1)
  expect(await taps(() => show.forEach((free) => free()))).toBe(2)
  // This answer belongs to the first round and must not free the second, still under way.
  expect(await taps(answers[0])).toBe(2)
  expect(await taps(answers[1])).toBe(3)
})
