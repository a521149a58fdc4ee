/*
 * Mounts the search box, the customer picker, the customer filter and the sign-in cover, and
 * checks the events and values that a parent gets from them. Tests that need the backend install a
 * client of their own before mounting, which also lets them decide when a reply arrives. The
 * picker test holds its replies back and answers them out of order, the filter test wires the
 * component to a ref as v-model would, and the cover test drives the login store.
 */
import { createPinia, setActivePinia } from 'pinia'
import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { installClient } from '@/api/endpoint'
import { useLoginStore } from '@/stores/login'
import { h, ref } from 'vue'
import AppCustomerSel from './AppCustomerSel.vue'
import CustomerSearch from './CustomerSearch.vue'
import AppSearchModule from '../lists/AppSearchModule.vue'
import NotLogin from '../page/NotLogin.vue'

vi.mock('@/app/pageTo', () => ({ pageTo: vi.fn() }))

it('the search box starts empty and tells each change', async () => {
  vi.useFakeTimers()
  const search = mount(AppSearchModule, { props: { modelValue: '玫瑰', isBtn: true } })
  const input = search.get('input')
  expect(input.element.value).toBe('玫瑰')
  await input.trigger('focus')
  for (const text of ['a', 'ab']) {
    await input.setValue(text)
    // Fires whatever the box delays by a timer before the next text comes, so that 'a' and 'ab'
    // are told separately.
    vi.runAllTimers()
  }
  // The leading '' comes before anything is typed; the given 玫瑰 is never told.
  expect(search.emitted('input')).toEqual([[''], ['a'], ['ab']])
  expect(search.emitted('update:modelValue')!.at(-1)).toEqual(['ab'])
  await search.get('form').trigger('submit')
  expect(search.emitted('search')).toEqual([['ab']])
  vi.useRealTimers()
})

it('the customer picker keeps to the latest search and hands the customer over before it closes', async () => {
  // Requests stay open until the test calls their answer; the index is the order of asking.
  const asked: [params: any, answer: (reply: any) => void][] = []
  const get = vi.fn((_, params) => new Promise<any>((answer) => void asked.push([params, answer])))
  installClient({ get, post: get })
  const order: string[] = []
  const picker = mount(AppCustomerSel, {
    props: {
      show: true,
      onChange: ({ id }) => order.push(`change ${id}`),
      'onUpdate:show': (show) => order.push(`show ${show}`),
      onHide: () => order.push('hide'),
    },
  })
  picker.getComponent(AppSearchModule).vm.$emit('input', '王')
  // The first request came from opening with show set, the second from the typed name.
  expect(asked.map(([params]) => params)).toEqual([
    { type: '1', name: '' },
    { type: '1', name: '王' },
  ])
  asked[1]![1]({ code: 1, data: { list: [{ id: 2, name: '王' }, { id: 3 }] } })
  // The older request is answered last. Were its reply taken, the rows would show 李.
  asked[0]![1]({ code: 1, data: { list: [{ id: 1, name: '李' }] } })
  await flushPromises()
  const rows = picker.findAll('.customers button')
  expect(rows.map((row) => row.text())).toEqual(['王', ''])
  await rows[1]!.trigger('click')
  // Three handlers write to one array, which shows their order across different events.
  expect(order).toEqual(['change 3', 'show false', 'hide'])
})

it('a list that was opened for one customer goes back to them, until they are cleared', async () => {
  const found = { id: 2, name: '李', avatar: '' }
  installClient({ get: vi.fn().mockResolvedValue({ code: 1, data: { list: [found] } }), post: vi.fn() })
  const customer = ref<{ id: number; name: string } | undefined>({ id: 1, name: '王' })
  const search = mount(
    () => h(CustomerSearch, { modelValue: customer.value, 'onUpdate:modelValue': (one) => (customer.value = one) }),
    {
      global: { stubs: { CustomerRow: { template: '<button class="row" />' } } },
    },
  )
  const box = search.get('input')
  const typeAndLeave = async (text: string) => {
    await box.trigger('focus')
    await box.setValue(text)
    // Lets timers and replies finish before the focus leaves, so that the rows are there to tap.
    await new Promise((resolve) => setTimeout(resolve))
    await flushPromises()
    await box.trigger('focusout')
  }
  await typeAndLeave('李')
  await search.get('.row').trigger('click')
  expect([customer.value?.id, box.element.value]).toEqual([2, '李'])
  await typeAndLeave('')
  // Back to customer 1, with whom the list was opened, not to 2, who was chosen since.
  expect([customer.value?.id, box.element.value]).toEqual([1, '王'])
  await search.get('.clear').trigger('click')
  await typeAndLeave('')
  expect(customer.value).toBeUndefined()
})

it('a page is covered for as long as nobody with a shop is signed in', async () => {
  // The store must be active before the login store is used, so that the test and the layer share
  // it.
  setActivePinia(createPinia())
  const login = useLoginStore()
  const layer = mount(NotLogin)
  const covered = []
  // Shop id 0 counts as no shop; the last {} shows that the cover comes back after a sign-out.
  for (const info of [{}, { admin: { currentShopId: 0 } }, { admin: { currentShopId: 5 } }, {}]) {
    login.setLoginInfo(info)
    await flushPromises()
    covered.push(layer.find('button').exists())
  }
  expect(covered).toEqual([true, true, false, true])
})
