/*
 * Puts one question after another to AskDialog, with a stubbed modal whose button emits the click.
 * `late` stays unanswered until `answer` is called and `next` settles at once, so the test decides
 * which comes first.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { pageKey } from '@/app/usePage'
import AskDialog from './AskDialog.vue'

it('a late answer neither closes the next question nor holds it up', async () => {
  const page: any = { hooks: { show: new Set() } }
  const app = { template: '<div v-if="show"><slot /><button @click="$emit(\'click\', 1)" /></div>', props: ['show'] }
  const dialog = mount(AskDialog, { global: { provide: { [pageKey as symbol]: page }, stubs: { AppModal: app } } })
  const isOpen = () => dialog.find('button').exists()
  let answer = () => {}
  const [late, next] = [vi.fn(() => new Promise<void>((settle) => (answer = settle))), vi.fn(async () => undefined)]
  const ask = async (send: (value: string) => Promise<unknown>) => {
    dialog.vm.ask({ title: '报损数量', send })
    await flushPromises()
  }

  await ask(late)
  for (let tap = 0; tap < 2; tap++) await dialog.get('button').trigger('click')
  expect(late).toHaveBeenCalledTimes(1)
  await ask(next)
  answer()
  await flushPromises()
  expect(isOpen()).toBe(true)

  // Now the old question is still unanswered when the new one is sent, which must go out once and
  // close the dialog all the same.
  await ask(late)
  await dialog.get('button').trigger('click')
  await ask(next)
  await dialog.get('button').trigger('click')
  await flushPromises()
  expect([next.mock.calls.length, isOpen()]).toEqual([1, false])
})
