/*
 * Mounts the three line components of an order's detail and compares the text that they show, then
 * clicks goods lines to see where they lead. `pageTo` is replaced by a mock, so a click is
 * recorded and no page opens.
 */
import { mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { pageTo } from '@/app/pageTo'
import DetailGoods from './components/DetailGoods.vue'
import DetailItem from './components/DetailItem.vue'
import DetailWork from './components/DetailWork.vue'

// Vitest lifts this call above the imports, so the components already receive the mock.
vi.mock('@/app/pageTo', () => ({ pageTo: vi.fn() }))
// The mock is shared by the whole file; without the reset, calls from one test would count in the
// next.
beforeEach(() => vi.mocked(pageTo).mockReset())

const textOf = (component: any, props: object) => mount(component, { props }).text().replace(/\s+/g, '')

// A '0' as `sn` or `seckillGoodsId` counts as none, and missing prices and numbers show as 0. An
// empty record shows nothing, even as a group buy.
it.each([
  ['numbered', { sn: '12', name: '玫瑰', price: '12.50', unitPrice: 12.5, num: 1 }, false, '#12玫瑰￥12.5￥12.5×1份'],
  ['without a number', { sn: '0', name: '玫瑰', seckillGoodsId: '0' }, false, '玫瑰￥0￥0×0份'],
  ['with both marks', { name: '玫瑰', seckillGoodsId: '15', price: 9 }, true, '团购秒杀玫瑰￥9￥0×0份'],
  ['empty', {}, true, ''],
])('a goods line: %s', (_, info, isGroupBuy, text) => {
  expect(textOf(DetailGoods, { info, isGroupBuy })).toBe(text)
})

it('a flower line counts in its own unit', () => {
  expect(textOf(DetailItem, { info: { name: '雪山', price: 36, unitPrice: 12, num: 3, unitName: '扎' } })).toBe(
    '雪山￥36￥12×3扎',
  )
})

it.each([
  [{ workSn: 'A7', name: '手捧花', num: 2, status: 1, finishStaffName: '小美' }, 'A7手捧花小美X2已完成'],
  [{ workSn: 'A8', name: '花篮', status: 3 }, 'A8花篮X0'],
  [{}, ''],
])('a task line: %o', (info, text) => {
  expect(textOf(DetailWork, { info })).toBe(text)
})

it('lines lead to what they show; a bouquet made to a photo has no page', async () => {
  await mount(DetailGoods, { props: { info: { goodsId: 0, name: '花束' } } })
    .get('button')
    .trigger('click')
  // Has to stand before the second click, which calls the same mock.
  expect(pageTo).not.toHaveBeenCalled()
  await mount(DetailGoods, { props: { info: { goodsId: 2001, name: '花束' } } })
    .get('button')
    .trigger('click')
  expect(pageTo).toHaveBeenCalledWith({ url: '/admin/goods/detail', query: { id: 2001 } })
})
