/*
 * Tests the self-saving draft against a backend played by hand: each save is noted in sent as its
 * changed parts and the licence name, and waits in answers for a reply. Every test uses the same
 * id, and drafts left unanswered live in the module beyond a page, so a test must end with none
 * kept.
 */
import { mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import type { Reply } from '@/api/endpoint'
import { pageKey } from '@/app/usePage'
import { toast } from '@/platform/dialogs'
import type { OnboardingForm } from '@/records/onboarding'
import { useSelfSaving } from './useSelfSaving'

vi.mock('@/platform/dialogs', () => ({ toast: vi.fn() }))

const formOf = (licenseName: string, legalName = '') =>
  ({
    license: { licenseName, legalName, attachments: [] },
    merchant: {},
    settlement: {},
    shop: {},
    business: {},
  }) as unknown as OnboardingForm

let sent: string[]
let answers: ((reply?: Partial<Reply>) => void)[]

/** A page with the draft as the backend has it. */
async function openPage(held: OnboardingForm) {
  const hooks = { hide: new Set<() => unknown>(), unload: new Set<() => unknown>() }
  const page = {
    form: undefined as OnboardingForm | undefined,
    draft: undefined as unknown as ReturnType<typeof useSelfSaving>,
  }
  const setup = () => {
    page.draft = useSelfSaving(
      '7',
      () => page.form && { form: page.form, currentStep: 1 },
      ({ form: { license }, changed }) => {
        sent.push(`${changed} ${license.licenseName}`)
        return new Promise((resolve) => answers.push((reply) => resolve(reply as Reply)))
      },
    )
    return () => null
  }
  mount({ setup }, { global: { provide: { [pageKey as symbol]: { hooks } } } })
  // The form is handed to the page only after this, because open leaves the work untouched once
  // the page has a form.
  const { form } = await page.draft.open(async () => ({ form: held, currentStep: 1 }))
  page.form = form
  return {
    ...page.draft,
    form,
    type(text: string) {
      form.license.licenseName = text
      page.draft.persistSoon()
    },
    // Both hooks run, as when a page goes for good. Their saves share one running promise, so
    // nothing is sent twice at once.
    leave: () => Promise.all([...hooks.hide, ...hooks.unload].map((handler) => handler())),
  }
}

/** The same to every call, and to those that follow. */
async function answerAll(reply?: Partial<Reply>) {
  // Lets pending promises run, so that a save just begun has put its answer in the list; the loop
  // does the same for follow-up saves.
  await vi.advanceTimersByTimeAsync(0)
  for (let answer = answers.pop(); answer; answer = answers.pop()) {
    answer(reply)
    await vi.advanceTimersByTimeAsync(0)
  }
}

beforeEach(() => {
  vi.useFakeTimers()
  sent = []
  answers = []
})

it('saves once a pause, one at a time, and the newest state last', async () => {
  const { type, form, persist } = await openPage(formOf(''))
  type('a')
  type('ab')
  await vi.advanceTimersByTimeAsync(800)
  type('abc')
  await vi.advanceTimersByTimeAsync(800)
  form.license.licenseName = 'abcd'
  const saved = persist()
  expect(sent).toEqual(['license.licenseName ab'])
  answers[0]!({ code: 1 })
  await vi.advanceTimersByTimeAsync(0)
  expect(sent.slice(1)).toEqual(['license.licenseName abcd'])
  answers[1]!({ code: 1 })
  expect(await saved).toBe(true)
})

it('saves what is cleared again, though an older answer has come meanwhile', async () => {
  const page = await openPage(formOf(''))
  for (const text of ['错', '']) {
    page.type(text)
    await vi.advanceTimersByTimeAsync(800)
    await answerAll({ code: 1 })
    // The old form still has an empty name. Were it taken as what the backend knows, clearing the
    // name would look like no change and never be sent.
    await page.open(async () => ({ form: formOf(''), currentStep: 1 }))
  }
  expect(sent).toEqual(['license.licenseName 错', 'license.licenseName '])
})

it('sends nothing of a form that was only looked at', async () => {
  const { leave, persist } = await openPage(formOf('花漾'))
  // With no news, persist is true at once, without a call.
  expect(await persist()).toBe(true)
  await leave()
  expect(sent).toEqual([])
})

it('sends what is changed back after a lost answer, for the backend may have the change', async () => {
  const { type, persist } = await openPage(formOf('花漾'))
  type('花样')
  await vi.advanceTimersByTimeAsync(800)
  // No reply: the part is now unsure, so it is sent below although the name equals the known one
  // again. The answer with code 1 clears that, and the last persist sends nothing.
  await answerAll()
  type('花漾')
  const saved = persist()
  await answerAll({ code: 1 })
  expect(await saved).toBe(true)
  expect(sent).toEqual(['license.licenseName 花样', 'license.licenseName 花漾'])
  expect(await persist()).toBe(true)
  expect(sent).toHaveLength(2)
})

it('goes on with what had no answer when the page was left, beside what a colleague has typed', async () => {
  const first = await openPage(formOf(''))
  first.type('typed')
  const left = first.leave()
  await vi.advanceTimersByTimeAsync(0)
  // The first save is still open here. The work was put by before sending, so this page finds it
  // and lays the typed name over the colleague's newer form.
  const second = await openPage(formOf('', '林晓月'))
  expect(second.form.license).toMatchObject({ licenseName: 'typed', legalName: '林晓月' })
  await answerAll()
  await left
  // No earlier test leaves with an unanswered save, so this one toast is the whole count.
  expect(toast).toHaveBeenCalledTimes(1)

  // What is refused is not tried for ever.
  const leaving = second.leave()
  // A refusal is an answer too, so the unload handler drops the work, and the next page shows the
  // backend's form alone.
  await answerAll({ code: 0 })
  await leaving
  expect((await openPage(formOf('', '林晓月'))).form.license.licenseName).toBe('')
})
