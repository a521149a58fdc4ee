// @vitest-environment node
import { expect, it } from 'vitest'
import { merchantCapitalApi } from '../../src/api/merchant-capital'
import { orderApi } from '../../src/api/order'
import { productApi } from '../../src/api/product'
import { pxApplyApi } from '../../src/api/px-apply'
import { openCounter, owner, shop } from '../orders/testCounter'
import { moneyRows } from '../money/shopMoney'
import { total } from '../money/figures'
import { signIn } from '../testing'
import './income'
import './refunds'
import './training'

openCounter()

/**
 * The tuition is sent as text with one decimal and the cover without a leading slash, so the tests
 * can see how both are put into shape.
 */
const course = {
  name: '婚礼花艺班',
  tuition: '1.5',
  target: '花艺师',
  cover: 'uploads/a.jpg',
  summary: '两天',
  requestId: 'a',
}
const classes = async () => (await owner(productApi.getPxClassDataApi)).data.list

it('adds a class once, sells it at its price, and keeps the orders of a deleted one', async () => {
  const before = (await classes()).length
  // Both calls carry the same requestId, so `once` adds a single class.
  for (let time = 0; time < 2; time++) await owner(productApi.pxClassAdd, course)
  const list = await classes()
  expect(list).toHaveLength(before + 1)
  const { id, cover } = list.at(-1)!
  expect(cover).toBe('/uploads/a.jpg')

  // The detail gives the row as it is stored, with the cover's key. The list above gave the
  // address made from it.
  const { data } = await owner(productApi.pxClassDetail, { id })
  expect(data).toMatchObject({ cover: 'uploads/a.jpg', tuition: '1.50', status: '01' })
  // The whole detail goes back as a form. The empty status does no harm, as `readClass` doesn't
  // pass it on and '01' stays.
  await owner(productApi.pxClassUpdate, { ...data, tuition: '880', status: '' })
  expect((await owner(productApi.pxClassDetail, { id })).data).toMatchObject({ tuition: '880.00', status: '01' })

  // The order is made while the class still exists, at the new price of 880.
  await owner(orderApi.createPxClassOrder, { classId: id, name: '小周', mobile: '13700001111', payWay: 0 })
  await owner(productApi.pxClassDel, { id })
  expect(await classes()).toHaveLength(before)
  expect(shop.orders.at(-1)).toMatchObject({ orderPrice: 880, payStatus: 1 })
})

it('lets whoever got the money back for a class apply for it again', async () => {
  const { id } = (await classes())[0]!
  const enrol = () =>
    owner(orderApi.createPxClassOrder, { classId: id, name: '周小满', mobile: '13700001111', payWay: 0 })
  const listed = async () => (await owner(pxApplyApi.pxApplyList, { name: 'zxm' })).data.list.length
  await enrol()
  expect(await enrol()).toMatchObject({ code: 0 })
  // The refused second try has made no order, so the last one belongs to the first enrolment.
  const order = shop.orders.at(-1)!
  // All of the price goes back, which makes the order fully refunded.
  await owner(orderApi.refund, { id: order.id, price: order.orderPrice, refundType: 2 })
  expect(await listed()).toBe(0)
  expect(await enrol()).toMatchObject({ code: 1 })
  // Two applications are stored by now, but the one with the refunded order isn't listed.
  expect(await listed()).toBe(1)
})

// The other fields are valid, so the tuition alone is at fault.
it.each(['', '0', 'abc', '-5'])('refuses the tuition %o', async (tuition) => {
  expect(await owner(productApi.pxClassAdd, { ...course, tuition })).toMatchObject({ code: 0 })
})

it('shows as income what has come into the balance, to those alone who may see the money', async () => {
  const { list } = (await owner(merchantCapitalApi.getListB, { io: 1 })).data
  const came = moneyRows(shop, 'balance').filter(({ io }) => io)
  // The reply has its amounts as text, the shop's rows have numbers.
  expect(total(list, ({ amount }) => Number(amount))).toBe(total(came, ({ amount }) => amount))
  // The reply counts time in seconds, `getTime` in milliseconds.
  expect(list[0]!.addTime * 1000).toBe(new Date(came[0]!.addTime).getTime())
  shop.staff[1]!.finance = 0
  const assistant = await signIn('13800000002')
  expect(await assistant(merchantCapitalApi.getListB, { io: 1 })).toMatchObject({ code: 0 })
})
