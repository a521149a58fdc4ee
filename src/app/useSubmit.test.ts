import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { emit } from './events'
import { pageKey } from './usePage'
import { useSubmit } from './useSubmit'

it('lets whoever has waited long enough try again, and a late answer lets nobody try twice', async () => {
  const answers: (() => void)[] = []
  const action = vi.fn(() => new Promise<void>((answer) => answers.push(answer)))
  let submit!: ReturnType<typeof useSubmit>
  const setup = () => ((submit = useSubmit(action)), () => null)
  mount({ setup }, { global: { provide: { [pageKey as symbol]: { hooks: { show: new Set() } } } } })
  const taps = async (before?: () => void) => {
    before?.()
    await flushPromises()
    void submit()
    void submit()
    return action.mock.calls.length
  }
  expect(await taps()).toBe(1)
  expect(await taps(() => emit('waited', true))).toBe(2)
  expect(await taps(answers[0])).toBe(2)
  expect(await taps(answers[1])).toBe(3)

  // Its answer has come after all: the page says so for a moment before it closes.
  emit('waited', true)
  expect(await taps(() => emit('waited', false))).toBe(3)
  expect(await taps(answers[2])).toBe(4)
})
