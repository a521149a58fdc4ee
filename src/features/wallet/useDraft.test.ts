/*
 * Tests the draft keeper inside a mounted component, with fake timers and a save that stays open
 * until the test answers it. The setup collects the page's hooks, so that leaving the page is a
 * matter of calling its unload handlers.
 */
import { mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import type { Reply } from '@/api/endpoint'
import { pageKey } from '@/app/usePage'
import { toast } from '@/platform/dialogs'
import { takeLeft, useDraft } from './useDraft'

vi.mock('@/platform/dialogs', () => ({ toast: vi.fn() }))

const hooks = { hide: new Set<() => unknown>(), unload: new Set<() => unknown>() }
let text: string
let sent: string[]
let answers: ((reply?: Partial<Reply>) => void)[]
let draft: ReturnType<typeof useDraft>

beforeEach(() => {
  vi.useFakeTimers()
  hooks.hide.clear()
  hooks.unload.clear()
  text = ''
  sent = []
  answers = []
  const save = (typed: string) => {
    sent.push(typed)
    return new Promise<Reply | undefined>((resolve) => answers.push((reply) => resolve(reply as Reply)))
  }
  const setup = () => {
    draft = useDraft('7', () => text || undefined, save)
    return () => null
  }
  mount({ setup }, { global: { provide: { [pageKey as symbol]: { hooks } } } })
})

const type = (typed: string) => {
  text = typed
  draft.persistSoon()
}
const leave = () => Promise.all([...hooks.unload].map((handler) => handler()))

it('saves once a pause, one at a time, and the newest state last', async () => {
  type('a')
  type('ab')
  await vi.advanceTimersByTimeAsync(800)
  type('abc')
  await vi.advanceTimersByTimeAsync(800)
  text = 'abcd'
  // While "ab" is unanswered, the timer for "abc" and this call only mark the draft as changed.
  // The next round reads the text afresh, so "abc" itself is never sent.
  const saved = draft.persist()
  expect(sent).toEqual(['ab'])
  answers[0]!({ code: 1 })
  await vi.advanceTimersByTimeAsync(0)
  expect(sent).toEqual(['ab', 'abcd'])
  answers[1]!({ code: 1 })
  expect(await saved).toBe(true)
})

it('hands what the line has taken away to whoever comes back, but nothing that was refused', async () => {
  text = 'typed'
  // Code 0 is an answer, so nothing is kept; no reply at all keeps the draft and shows the one
  // toast.
  for (const reply of [{ code: 0 }, undefined]) {
    const left = leave()
    answers.pop()!(reply)
    await left
    expect(takeLeft('7')).toBe(reply ? undefined : 'typed')
  }
  // The take in the loop has already removed it.
  expect(takeLeft('7')).toBeUndefined()
  expect(toast).toHaveBeenCalledTimes(1)
})
