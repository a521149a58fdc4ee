/*
 * Checks three controls for choosing by what they emit and when. The filter sheet and the customer
 * search hold back until a choice is made, while the sorted list reports each move. Search and
 * list run on fake timers, which the tests advance themselves.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, expect, it, vi } from 'vitest'
import { h } from 'vue'
import { installClient } from '@/api/endpoint'
import CustomerSearch from '../people/CustomerSearch.vue'
import ChoiceGroup from './ChoiceGroup.vue'
import FilterSheet from './FilterSheet.vue'
import SortList from './SortList.vue'

afterEach(() => void vi.useRealTimers())

it('filters are applied by the two buttons alone', async () => {
  const options = ['全部', '扫码单'].map((name, id) => ({ name, id }))
  const sheet = mount(FilterSheet<{ kind: number }>, {
    props: { show: true, modelValue: { kind: 0 }, empty: { kind: 0 } },
    slots: {
      // The choice is written straight into the sheet's draft, as a page would do it in this slot;
      // the sheet's own `modelValue` stays untouched.
      default: ({ draft }: { draft: { kind: number } }) =>
        h(ChoiceGroup, {
          options,
          modelValue: draft.kind,
          'onUpdate:modelValue': (id: unknown) => (draft.kind = id as number),
        }),
    },
  })
  const press = (text: string) =>
    sheet
      .findAll('button')
      .find((button) => button.text() === text)!
      .trigger('click')
  await press('扫码单')
  expect(sheet.emitted('update:modelValue')).toBeUndefined()

  // A tap beside the sheet closes it; the next visit begins with what holds.
  await sheet.setProps({ show: false })
  // Opening again must start a new draft from `modelValue`, or the abandoned choice would still be
  // marked.
  await sheet.setProps({ show: true })
  expect(sheet.get('.on').text()).toBe('全部')

  await press('扫码单')
  await press('确定')
  await press('清空')
  // Confirming emits the draft, and clearing emits `empty` at once without a further confirmation.
  expect(sheet.emitted('update:modelValue')).toEqual([[{ kind: 1 }], [{ kind: 0 }]])
})

it('a customer stays chosen while somebody looks for another one', async () => {
  // Every request gets the same single customer, whatever is searched for.
  const get = vi.fn(async () => ({ code: 1, msg: '', data: { list: [{ id: 2, name: '王芳' }] } }))
  installClient({ get, post: get })
  vi.useFakeTimers()
  const search = mount(CustomerSearch, { props: { modelValue: { id: 1, name: '李雷' } } })
  const box = search.get('input')
  await box.trigger('focus')
  await vi.runAllTimersAsync()
  // Entering empties the box for the search, but that alone must not undo the choice.
  expect([box.element.value, search.emitted('update:modelValue')]).toEqual(['', undefined])
  await box.trigger('focusout')
  expect(box.element.value).toBe('李雷')

  await box.setValue('王')
  await vi.runAllTimersAsync()
  await search.get('.list-row').trigger('click')
  expect(search.emitted('update:modelValue')).toEqual([[{ id: 2, name: '王芳' }]])
})

it('rows move by their buttons, one tap at a time, and the order before each is known', async () => {
  vi.useFakeTimers()
  const [a, b, c] = ['a', 'b', 'c'].map((id) => ({ id }))
  // The new order is fed back as `v-model` would do it, so each move starts from the result of the
  // last one.
  const list = mount(SortList<{ id: string }>, {
    props: {
      modelValue: [a!, b!, c!],
      'onUpdate:modelValue': (modelValue: any) => void list.setProps({ modelValue }),
    },
  })
  const tap = (row: number, name: string) => list.findAll('.item')[row]!.get(`[aria-label="${name}"]`).trigger('click')
  await tap(2, '置顶')
  // This tap comes too early and is ignored; otherwise b, now in the last row, would go to the top
  // as well.
  await tap(2, '置顶')
  expect(list.props('modelValue')).toEqual([c, a, b])
  vi.advanceTimersByTime(300)
  await flushPromises()
  // The first row can't go further up, so nothing moves and `moved` has no entry for it.
  await tap(0, '上移一位')
  vi.advanceTimersByTime(300)
  await tap(0, '下移一位')
  expect(list.props('modelValue')).toEqual([a, c, b])
  // `moved` carries the order before the move, which is what a page needs to put it back.
  expect(list.emitted('moved')).toEqual([[[a, b, c]], [[c, a, b]]])
})
