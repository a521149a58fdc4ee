import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import { useLoginStore } from '@/stores/login'
import { goItemKjKd, goPage } from './tiles'

const pageTo = vi.hoisted(() => vi.fn())
const toast = vi.hoisted(() => vi.fn())
const loadConsole = vi.hoisted(() => vi.fn())
vi.mock('@/app/pageTo', () => ({ pageTo }))
vi.mock('@/app/session', () => ({ loadConsole }))
vi.mock('@/platform/dialogs', () => ({ toast }))

beforeEach(() => {
  setActivePinia(createPinia())
  vi.resetAllMocks()
})

it('keeps a wholesale shop out of what only florists use', () => {
  const tile = { name: '调拨出库', icon: 'allot-out', url: '/allot', pf: 0 } as const
  goPage(tile)
  expect(pageTo).toHaveBeenCalledWith({ url: '/allot' })

  useLoginStore().setLoginInfo({ pfShopId: 501 })
  goPage(tile)
  expect(toast).toHaveBeenCalledWith('开发中')
  goPage({ ...tile, pf: 1 })
  expect(pageTo).toHaveBeenCalledTimes(2)
})

it('bills the customer of quick billing, and waits for the shop record to know them', async () => {
  loadConsole.mockImplementation(async () => useLoginStore().setMyShopInfo({ id: 1, defaultCustomId: 25 }))
  await goItemKjKd()
  expect(pageTo).toHaveBeenCalledWith({ url: '/admin/billing/index2', query: { customId: 25 } })

  useLoginStore().setMyShopInfo({ id: 1, defaultCustomId: 0 })
  await goItemKjKd()
  expect(toast).toHaveBeenCalledWith('请设置快捷开单的对应客户')
  expect([pageTo, loadConsole].map(({ mock }) => mock.calls.length)).toEqual([1, 1])
})
