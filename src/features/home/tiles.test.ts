/*
 * Tests what a tap on a tile does and whom quick billing bills. Navigation, session and dialogs
 * are mocked, while the login store is the real one on a new Pinia for each test, so a test makes
 * the shop a wholesale one by filling that store. Outcomes are read from the mocks: a page opened,
 * or a toast shown instead.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import type { Page } from '@/app/usePage'
import { useLoginStore } from '@/stores/login'
import { goItemKjKd, goPage } from './tiles'

/**
 * `vi.mock` is moved above the imports, so what its factories return has to come from `vi.hoisted`
 * to exist by then.
 */
const pageTo = vi.hoisted(() => vi.fn())
const toast = vi.hoisted(() => vi.fn())
const knownShop = vi.hoisted(() => vi.fn())
const page = { open: vi.fn() } as unknown as Page
vi.mock('@/app/pageTo', () => ({ pageTo }))
vi.mock('@/app/session', () => ({ knownShop }))
vi.mock('@/platform/dialogs', () => ({ toast, showLoading: vi.fn(() => vi.fn()), hideLoading: vi.fn() }))

beforeEach(() => {
  setActivePinia(createPinia())
  vi.resetAllMocks()
})

it('keeps a wholesale shop out of what only florists use', () => {
  const tile = { name: '调拨出库', icon: 'allot-out', url: '/allot', pf: 0 } as const
  goPage(tile, page)
  expect(pageTo).toHaveBeenCalledWith({ url: '/allot' })

  useLoginStore().setLoginInfo({ pfShopId: 501 })
  goPage(tile, page)
  expect(toast).toHaveBeenCalledWith('开发中')
  // With `pf` 1 the same shop gets through, which makes the second call of `pageTo`; the refused
  // tap before it added none.
  goPage({ ...tile, pf: 1 }, page)
  expect(pageTo).toHaveBeenCalledTimes(2)
})

it('bills the customer of quick billing, unless the shop has none', async () => {
  // The two answers are used up in order: 25 opens the bill, 0 ends in the toast and leaves `open`
  // at one call.
  knownShop.mockResolvedValueOnce({ defaultCustomId: 25 }).mockResolvedValueOnce({ defaultCustomId: 0 })
  await goItemKjKd(page)
  expect(page.open).toHaveBeenCalledWith({ url: '/admin/billing/index2', query: { customId: 25 } })
  await goItemKjKd(page)
  expect(toast).toHaveBeenCalledWith('请设置快捷开单的对应客户')
  expect(page.open).toHaveBeenCalledOnce()
})
