/*
 * Opens the two drop-down filters and checks what they report and what their button then shows.
 * Every test goes the same way: `open` mounts a filter and taps its button, `press` taps an entry
 * by its text, and the emitted events are compared. The stores supply presets and the shop's name,
 * so they are filled before the filter is mounted.
 */
import { createPinia, setActivePinia } from 'pinia'
import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { toast } from '@/platform/dialogs'
import { useLoginStore } from '@/stores/login'
import CalendarSheet from '../kit/CalendarSheet.vue'
import DateSheet from '../kit/DateSheet.vue'
import DateSelect from './DateSelect.vue'
import DorpdownSelect from './DorpdownSelect.vue'

// The toast is replaced by a spy, so a test can check the message itself.
vi.mock('@/platform/dialogs', () => ({ toast: vi.fn() }))

beforeEach(() => {
  // `panel` searches the whole document, so an earlier test's panel must be gone. The new Pinia
  // likewise forgets its presets and shop.
  document.body.replaceChildren()
  setActivePinia(createPinia())
})

/**
 * The buttons are looked up anew on each call, as opening and choosing change what is there.
 */
const panel = () => [...document.querySelectorAll<HTMLElement>('.drop-panel button')]
const press = async (text: string) => {
  panel()
    .find((button) => button.textContent!.trim() === text)!
    .click()
  // A native click returns nothing to wait for, so the updates it causes are awaited here.
  await flushPromises()
}

async function open(component: any, props: object = {}) {
  const filter = mount(component, { attachTo: document.body, props })
  await filter.get('button').trigger('click')
  await flushPromises()
  return filter
}

describe('DateSelect', () => {
  it('offers the presets of the shop but the one that its own range replaces', async () => {
    useLoginStore().setDictionariesInfo({
      dateDefaultOption: [
        { id: '1', name: '今天', value: 'today' },
        { id: '2', name: '自定义', value: 'custom' },
      ],
    })
    const filter = await open(DateSelect, { showAllOption: true, extraOptions: [{ name: '节日', value: 'fest' }] })
    const names = panel().map((button) => button.textContent!.trim())
    // The preset "自定义" is missing between "今天" and the extra option, and "全部" comes last.
    expect(names.slice(2, 5)).toEqual(['今天', '节日', '全部'])
    await press('全部')
    expect(filter.emitted('selectDateFn')).toEqual([
      [{ searchTime: 'all', startTime: '', endTime: '', showName: '全部' }],
    ])
    expect(filter.get('button').text()).toBe('全部')
    // One event comes with the opening and one with the closing that follows a choice.
    expect(filter.emitted('overlay-change')).toEqual([[true], [false]])
  })

  it.each([
    ['one day', [['选择日期', '2024-05-01']], '2024-05-01', '2024-05-01', '2024-05-01'],
    [
      'a range',
      [['选择开始日期', '2024-05-03'], ['选择结束日期', '2024-05-01'], ['确定']],
      '2024-05-03',
      '2024-05-01',
      '选时段',
    ],
    [
      'a range of a day',
      [['选择开始日期', '2024-05-01'], ['选择结束日期', '2024-05-01'], ['确定']],
      '2024-05-01',
      '2024-05-01',
      '2024-05-01',
    ],
  ])('reports %s', async (_, taps, startTime, endTime, showName) => {
    const filter = await open(DateSelect)
    for (const [button, day] of taps) {
      await press(button!)
      // The calendar's answer is emitted directly, without tapping through its days. A single day
      // is reported at once; a range waits for "确定".
      if (day) filter.findComponent(CalendarSheet).vm.$emit('confirm', day)
      await flushPromises()
    }
    // The two ends are reported as they were chosen, even with the later day first. The button
    // names the day if both are the same, and otherwise shows "选时段".
    expect(filter.emitted('selectDateFn')).toEqual([[{ searchTime: 'custom', startTime, endTime, showName }]])
  })

  it('reports a month, wants both days of a range, and forgets everything without a word', async () => {
    const filter = await open(DateSelect, { defaultShowName: '近30天' })
    await press('选择结束日期')
    filter.findComponent(CalendarSheet).vm.$emit('confirm', '2024-05-01')
    // Only the end has been chosen, so confirming asks for the start and emits nothing.
    await press('确定')
    expect(toast).toHaveBeenCalledWith('请选择开始日期')
    filter.findComponent(DateSheet).vm.$emit('confirm', '2024-02')
    const month = { searchTime: 'byMonth', startTime: '2024-02', endTime: '', showName: '2024-02' }
    // The month replaces the half-finished range: the end day chosen before isn't in the report.
    expect(filter.emitted('selectDateFn')).toEqual([[month]])
    ;(filter.vm as any).reset()
    await flushPromises()
    expect(filter.get('button').text()).toBe('近30天')
    // Still only the month's event: resetting changes the button but doesn't report it.
    expect(filter.emitted('selectDateFn')).toHaveLength(1)
  })
})

describe('DorpdownSelect', () => {
  const list = [
    { id: '1', name: '今天' },
    { id: 9, name: '自定义' },
  ]

  it('reports an entry once, but its own range each time', async () => {
    // The chosen id is the number 1 and the entry's is the text "1". They must count as equal, or
    // tapping "今天" would report a choice that already holds.
    const filter = await open(DorpdownSelect, {
      typeTime: true,
      menuObj: { title: '时间', titleChild: '时间', list },
      selectItemId: 1,
      'onUpdate:selectItemId': (selectItemId: any) => filter.setProps({ selectItemId }),
    })
    await press('今天')
    expect(filter.emitted('selectSussess')).toBeUndefined()
    await press('自定义')
    // The second tap changes no id, yet it must be reported so that the page can ask for its range
    // again.
    await press('自定义')
    expect(filter.emitted('selectSussess')).toEqual(Array(2).fill([{ select: '自定义', selectItem: list[1] }]))
    // Only `title` takes the chosen name; `titleChild` and the list are passed on as they were.
    expect(filter.emitted('update:menuObj')![0]).toEqual([{ title: '自定义', titleChild: '时间', list }])
    expect(filter.get('button').text()).toBe('自定义')
  })

  it("shows the shop's name until something is chosen", async () => {
    useLoginStore().setMyShopInfo({ shopName: '花漾一店' })
    // Without a `menuObj` the control offers entries of its own, among them "本月" with the id "2".
    const filter = await open(DorpdownSelect)
    expect(filter.get('button').text()).toBe('花漾一店')
    await press('本月')
    expect(filter.emitted('update:selectItemId')).toEqual([['2']])
    expect(filter.get('button').text()).toBe('本月')
  })
})
