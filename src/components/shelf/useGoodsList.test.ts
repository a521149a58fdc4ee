/*
 * Follows the goods list from a failed search to the next attempt. The composable runs inside a
 * mounted component, because it reads its page by injection.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { expect, it, vi } from 'vitest'
import { defineComponent } from 'vue'
import { CallFailure, installClient } from '@/api/endpoint'
import { pageKey } from '@/app/usePage'
import { type GoodsList, useGoodsList } from './useGoodsList'

vi.mock('@/app/session', () => ({ isLogin: () => true, loginByToken: vi.fn() }))

it('a search that got no answer is asked for again as soon as somebody taps', async () => {
  const get = vi.fn(async (url: string) => {
    if (url.startsWith('/category/list')) return { code: 1, msg: '', data: [{ id: 5 }] }
    // Categories answer and goods fail, so the failure comes from the search alone.
    throw new CallFailure()
  })
  installClient({ get, post: get })
  setActivePinia(createPinia())
  let list!: GoodsList
  const page = { hooks: { show: new Set(), hide: new Set() }, shown: true, row: {} }
  mount(
    defineComponent(() => ((list = useGoodsList()), () => null)),
    { global: { provide: { [pageKey as symbol]: page } } },
  )
  await list.reload()
  list.searchText = '玫瑰'
  await flushPromises()
  expect([list.failed, list.loading]).toEqual([true, false])
  // This promise never settles, which holds the list in its loading state.
  get.mockReturnValue(new Promise(() => undefined))
  // Not awaited: both flags must have turned by the time the call returns.
  void list.reload()
  expect([list.failed, list.loading]).toEqual([false, true])
})
