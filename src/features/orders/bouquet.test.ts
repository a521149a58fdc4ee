/*
 * Checks the bouquet helpers on plain values: the first fault that blocks an order, the total, and
 * the path behind a picture's address.
 */
import { expect, it } from 'vitest'
import { normalizeImgPath, orderTotalPrice, whyNotOrdered } from './bouquet'

const bouquet = { goodsPrice: '19.9', num: 3, flowerNum: 33, bookName: '游客', customId: 3001 }

// Rows with two faults pin the order of the checks. A `num` of 0 passes the digit test but makes
// the total 0, so the price message answers.
it.each([
  [{}, ''],
  [{ goodsPrice: '' }, '请输入单价'],
  [{ goodsPrice: '0', num: '' }, '请输入单价'],
  [{ num: '' }, '请填写数量'],
  [{ num: '1.5' }, '请填写数量'],
  [{ num: 0 }, '请填写单价'],
  [{ goodsPrice: 'x' }, '请填写单价'],
  [{ flowerNum: '', bookName: '' }, '请选择每份用材数量'],
  [{ bookName: '', customId: 0 }, '请填写订花人姓名'],
  [{ customId: undefined }, '没有找到快捷开单的客户'],
])('%o: %s', (own, fault) => {
  expect(whyNotOrdered({ ...bouquet, ...own })).toBe(fault)
})

it('three at 19.9 are 59.7', () => {
  expect(orderTotalPrice(bouquet)).toBe(59.7)
})

// Host, port and query go; a bare host leaves an empty path.
it.each([
  ['https://img.shop-1.cn:8080/uploads/a.jpg?w=200', 'uploads/a.jpg'],
  ['//img.shop.cn/uploads/a.jpg', 'uploads/a.jpg'],
  ['//img.shop.cn', ''],
  ['/uploads/a.jpg', 'uploads/a.jpg'],
  ['uploads/a.jpg', 'uploads/a.jpg'],
  [undefined, ''],
])('the file behind %s', (address, path) => {
  expect(normalizeImgPath(address)).toBe(path)
})
