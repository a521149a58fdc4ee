/*
 * Checks the goods form from typing to sending: which problem is reported first, how pictures move
 * between a goods and its first spec group, and what is submitted with groups on and off.
 */
import { expect, it } from 'vitest'
import {
  createSpecData,
  emptyGoodsForm,
  getFormValidateError,
  normalizeSpecSubmitData,
  resolveCoverPath,
  toggleSpecs,
} from './goodsForm'

/**
 * `sold` is fixed because `emptyGoodsForm` draws a random one.
 */
const sound = { name: '春日花束', price: '88.5', catIds: [1], shopImg: ['a', 'b'], sold: 200 }
const form = (own = {}) => ({ ...emptyGoodsForm(), ...sound, ...own })

// The empty price passes with `priceType` 0, since a price is then not checked at all.
it.each([
  [{ name: '  ' }, '请输入名称'],
  [{ price: '' }, '请输入价格'],
  [{ price: '0' }, '价格必须是大于0的数字'],
  [{ price: '12abc' }, '价格必须是数字'],
  [{ price: '', priceType: 0 }, ''],
  [{ stockSet: 1, stock: '' }, '请输入库存数量'],
  [{ stockSet: 1, stock: '-1' }, '库存数量必须是大于等于0的数字'],
  [{ stockSet: 1, stock: '1.5' }, '库存数量必须是整数'],
  [{ weight: '0.3' }, ''],
  [{ catIds: [] }, '请选择分类'],
  [{ shopImg: [] }, '请上传图片'],
  [{}, ''],
])('checks a goods with %o', (own, problem) => {
  expect(getFormValidateError(form(own)).problem).toBe(problem)
})

it('names the spec group in which something is wrong', () => {
  const first = createSpecData({ ...sound, specName: '小' })
  const check = (own: object) =>
    getFormValidateError(form({ specEnabled: 1, specList: [first, { ...createSpecData(first), ...own }] }))
  // `group` counts from 0 and the label from 1, so the second group is 1 and 规格2.
  expect(check({ specName: ' ' })).toEqual({ problem: '请输入规格2名称', group: 1 })
  expect(check({ price: '' })).toEqual({ problem: '请输入规格2价格', group: 1 })
  // Pictures are required of the first group only.
  expect(check({ shopImg: [] })).toEqual({ problem: '' })
})

it('hands pictures over between a goods and its first group', () => {
  const goods = form({ cover: 'b' })
  toggleSpecs(goods, true)
  expect(goods.specList).toMatchObject([{ id: 0, specName: '', price: '88.5', shopImg: ['a', 'b'], cover: 'b' }])
  goods.specList[0]!.shopImg = ['c']
  toggleSpecs(goods, false)
  // The cover 'b' is no longer among the pictures, so the first one, 'c', takes its place.
  expect(goods).toMatchObject({ specEnabled: 0, shopImg: ['c'], cover: 'c' })
  expect(resolveCoverPath([], 'b')).toBe('')
})

it('sends the first group as the goods itself, and no group while they are off', () => {
  const goods = form()
  toggleSpecs(goods, true)
  Object.assign(goods.specList[0]!, { specName: '小', price: '66', stockSet: 1, stock: '3', weight: '' })
  // The emptied weight is sent as 1, and typed figures become numbers.
  expect(normalizeSpecSubmitData(goods)).toMatchObject({
    price: 66,
    stock: 3,
    weight: 1,
    specName: '小',
    goodsStyle: 1,
    specList: [{ price: 66, specName: '小' }],
  })
  toggleSpecs(goods, false)
  // Switching off hands back pictures but no figures, so the goods' own 88.5 returns. Without
  // `stockSet` the stock is sent as 9999.
  expect(normalizeSpecSubmitData(goods)).toMatchObject({ price: 88.5, stock: 9999, specName: '', specList: [] })
})
