/*
 * Mounts the goods card, the footer and the count input, and checks what each shows and which
 * events it sends up. The backend is one mock that answers both get and post, emptied before each
 * test, so every test queues the answers it needs. Cards get a reactive item, because the page
 * that owns it changes it in place and the card has to follow.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { reactive } from 'vue'
import { CallFailure, installClient } from '@/api/endpoint'
import { useCountInput } from '@/app/useCountInput'
import type { Item } from '@/selection/types'
import AllSelectInput from '../forms/AllSelectInput.vue'
import Commodity from './Commodity.vue'
import FooterCart from './FooterCart.vue'

vi.mock('@/app/pageTo', () => ({ pageTo: vi.fn() }))
// Every question is answered with yes at once, so a click goes straight on to the request.
vi.mock('@/platform/dialogs', () => ({ confirmed: async () => true, toastDone: vi.fn() }))

const get = vi.fn()
installClient({ get, post: get })
beforeEach(() => get.mockReset())

/**
 * Three in stock against a warning at four, with nothing chosen yet; a test overrides just the
 * fields it is about.
 */
const rose = (own: object = {}): Item =>
  reactive({ id: 7, name: '玫瑰', price: '12.50', stock: 3, stockWarning: 4, bigCount: 0, smallCount: 0, ...own })

describe('Commodity', () => {
  it('hands the entry to the page and shows what the page makes of it', async () => {
    const info = rose()
    const card = mount(Commodity, { props: { info } })
    expect(card.get('.price').text()).toBe('￥12.5')
    expect(card.find('[aria-label=减少]').exists()).toBe(false)
    await card.get('[aria-label=增加]').trigger('click')
    // The card sends the entry with the count's kind and the action, and leaves the counting to
    // its parent.
    expect(card.emitted('replaceItemFn')![0]).toEqual([info, 0, 'add'])
    expect(card.emitted('showAddModelFn')).toBeUndefined()
    // Stands in for the page's answer to the event: the counts change on the same object, and the
    // card has to show them without new props.
    Object.assign(info, { bigCount: 2, smallCount: 5 })
    await flushPromises()
    expect(card.get('.count').text()).toBe('2扎5支')
    await card.get('.body').trigger('click')
    expect(card.emitted('showAddModelFn')![0]).toEqual([info])
    // The dialog gets an equal copy, so what is typed there can't change the listed item before
    // the page takes it over.
    expect(card.emitted('showAddModelFn')![0]![0]).not.toBe(info)
  })

  it.each([
    [true, 'bill', ['goToSpecialVariety']],
    [true, 'cg', ['replaceItemFn', 'showAddModelFn']],
    [false, 'bill', ['replaceItemFn', 'showAddModelFn']],
  ])('leads to the varieties only in the full card of a bill (%j, %s)', async (full, selectJobType, events) => {
    const card = mount(Commodity, { props: { full, selectJobType, info: rose({ variety: 1, bigCount: 1 }) } })
    for (const part of ['[aria-label=增加]', '[aria-label=减少]', '.body']) await card.get(part).trigger('click')
    // Vue Test Utils records native clicks that reach the root element too; they are left out so
    // that the card's own events remain. The keys stand in the order in which the events first
    // came.
    expect(Object.keys(card.emitted()).filter((event) => event !== 'click')).toEqual(events)
  })

  // The full card adds what is on the road to the stock of 3: with 2 more it has 5, above the
  // warning at 4. With 1 more it has exactly 4, which still counts as short, so the limit itself
  // is included. The other card compares the bare 3.
  it.each([
    [false, 2, 4, true],
    [true, 2, 4, false],
    [true, 1, 4, true],
    [false, 0, 2, false],
  ])('warns of a short stock (full %j, %i on the road, warning at %i): %j', (full, onStock, stockWarning, short) => {
    const card = mount(Commodity, { props: { full, info: rose({ onStock, stockWarning }) } })
    expect(card.get('.stock').text()).toBe('剩3')
    expect(card.get('.stock').classes('short')).toBe(short)
  })

  // The label takes whole bundles and stems, 31 and 19, and not the decimal 31.95.
  it('counts the stock as the florist does', () => {
    const card = mount(Commodity, { props: { info: rose({ stock: 31.95, bigNum: 31, smallNum: 19 }) } })
    expect(card.get('.stock').text()).toBe('剩31扎19支')
  })

  it('deletes a remark once the backend has, and shows one that is written again', async () => {
    const info = rose({ itemRemark: ' 花头大 ' })
    const card = mount(Commodity, { props: { info } })
    // A refused call has to leave the remark in place; it goes after the second click, which
    // succeeds.
    get.mockRejectedValueOnce(new CallFailure({ code: 0 }))
    await card.get('.remark button').trigger('click')
    await flushPromises()
    expect(card.get('.remark b').text()).toBe('花头大')
    get.mockResolvedValueOnce({ code: 1, msg: '' })
    await card.get('.remark button').trigger('click')
    await flushPromises()
    // The item itself loses the remark, not just the card's view of it, and the event carries the
    // item's id.
    expect([info.itemRemark, card.find('.remark').exists(), card.emitted('remarkCleared')]).toEqual(['', false, [[7]]])
    info.itemRemark = '浅水'
    await flushPromises()
    expect(card.get('.remark b').text()).toBe('浅水')
  })
})

// Units at zero are left out, as is a discount that isn't positive, while a price of 0 is still
// shown.
it.each([
  [{ price: 0, count: { units: { 扎: 0 } } }, '￥0'],
  [{ price: 21, count: { units: { 扎: 0, 支: 7 } }, discountAmount: '3.50' }, '已选 7支￥21省¥3.5'],
  [{ price: 21, count: { units: { 扎: 2 } }, discountAmount: -1 }, '已选 2扎￥21'],
  [{ price: 21, count: { units: { 扎: 2, 支: 4, 份: 1 } } }, '已选 2扎4支1份￥21'],
  [{ price: 21, count: { units: { 扎: 2 } }, offPrice: true }, ''],
  [{ price: 21, count: { bigLength: 0, smallLength: 7 }, simple: true }, '数量 0￥21'],
  [{ price: 21, count: {}, simple: true, showPrice: false }, '数量'],
])('FooterCart sums up %j', (props, sum) => {
  // The template's line breaks become single spaces, and those before a price or a discount are
  // dropped, so layout doesn't decide the result.
  expect(
    mount(FooterCart, { props })
      .get('.left')
      .text()
      .replace(/\s+/g, ' ')
      .replace(/ (?=[￥省])/g, ''),
  ).toBe(sum)
})

// The first focus and blur leave 5 as it was. On the second, 1二2 keeps just its digits: the count
// is empty while typing goes on and becomes 12 on blur, with nothing of the old 5 in it.
it('a typed count replaces the old one whole, and leaving without typing keeps it', async () => {
  const customData = reactive<{ bigCount: any; smallCount: any }>({ bigCount: 5, smallCount: 0 })
  const counts = reactive(useCountInput(customData))
  const Dialog = {
    components: { AllSelectInput },
    setup: () => ({ customData, counts }),
    template: `<AllSelectInput :value="customData.bigCount" :is-active="counts.isActive" @init-all-input="counts.initAllInput"
      @delete-input-val="counts.deleteInputVal" @move-all-input="counts.moveAllInput" />`,
  }
  const input = mount(Dialog).get('input')
  await input.trigger('focus')
  expect(input.classes('marked')).toBe(true)
  await input.trigger('blur')
  expect([customData.bigCount, input.classes('marked')]).toEqual([5, false])
  await input.trigger('focus')
  await input.setValue('1二2')
  expect(customData.bigCount).toBe('')
  await input.trigger('blur')
  expect([customData.bigCount, input.element.value]).toEqual(['12', ''])
})
