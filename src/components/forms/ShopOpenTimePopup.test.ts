/*
 * Opens ShopOpenTimePopup on differing shop details and checks the form that it posts. `open`
 * prepares the backend's answer, mounts the popup with a page to inject and waits until it has
 * loaded; its `save` taps the button and returns what the first recorded post carried. That is the
 * current test's form only because `beforeEach` clears the calls.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import { installClient } from '@/api/endpoint'
import { pageKey } from '@/app/usePage'
import { toast } from '@/platform/dialogs'
import { useLoginStore } from '@/stores/login'
import OpenTimeWheel from './OpenTimeWheel.vue'
import ShopOpenTimePopup from './ShopOpenTimePopup.vue'

vi.mock('@/platform/dialogs', () => ({ toast: vi.fn(), showLoading: vi.fn(() => vi.fn()), hideLoading: vi.fn() }))

const get = vi.fn()
const post = vi.fn(async (_path: string, _form: any) => ({ code: 1, msg: '', data: {} }))
installClient({ get, post })

beforeEach(() => {
  vi.clearAllMocks()
  setActivePinia(createPinia())
  useLoginStore().setLoginInfo({ shopId: 8 })
})

async function open(info: unknown) {
  get.mockResolvedValue({ code: 1, msg: '', data: { info } })
  const page: any = { hooks: { show: new Set() } }
  const popup = mount(ShopOpenTimePopup, { global: { provide: { [pageKey as symbol]: page } } })
  await popup.vm.open()
  await flushPromises()
  const tap = (name: string) =>
    popup
      .findAll('button')
      .find((button) => button.text() === name)!
      .trigger('click')
  const save = async () => {
    await tap('保存')
    await flushPromises()
    return post.mock.calls[0]![1]
  }
  return { popup, tap, save }
}

// Without a start time `openType` is 0 and both hours go out blank, even where an end of 20:00 was
// loaded. A start of 08:30 alone gives 1, with 18:00 filled in as the end.
it.each([
  [{ id: 8 }, [1, 0, '', '']],
  [{ id: 8, open: '0', openStartTime: '', openEndTime: '20:00' }, [0, 0, '', '']],
  [{ id: 8, open: 1, openStartTime: '08:30' }, [1, 1, '08:30', '18:00']],
])('saves %j as it came: %j', async (info, [open_, openType, openStartTime, openEndTime]) => {
  const { save } = await open(info)
  expect(await save()).toEqual({ shopId: 8, open: open_, openType, openStartTime, openEndTime })
})

it('starts custom hours from nine to six and takes the wheels', async () => {
  const { popup, tap, save } = await open({ id: 8, openStartTime: '08:30', openEndTime: '21:00' })
  // Drops the loaded 08:30 and 21:00 for the default hours; the second wheel then moves only the
  // end, to 17:45.
  await tap('自定义')
  popup.findAllComponents(OpenTimeWheel)[1]!.vm.$emit('change', '17:45')
  expect(await save()).toMatchObject({ openStartTime: '09:00', openEndTime: '17:45' })
})

it('stays closed without a shop', async () => {
  const { popup } = await open([])
  expect(popup.text()).toBe('')
  expect(toast).toHaveBeenCalledWith('获取门店详情失败')
})
