// @vitest-environment node
import { expect, it } from 'vitest'
import { intraCityApi } from '../../src/api/intra-city'
import { orderApi } from '../../src/api/order'
import { counterBill, openCounter, orderOf, owner, sell, shop } from './testCounter'

openCounter()

const home = { province: '浙江省', city: '杭州市', dist: '西湖区', address: '文三路259号', floor: '3楼' }
const onMap = { lat: '30.2768', long: '120.1269' }

/**
 * With `getGoods: 0` a paid order isn't handed over at once but waits to be sent, which these
 * tests start from.
 */
const order = async (own = {}) => (await sell(counterBill({ getGoods: 0, sendType: 0, ...own }))).id
const record = async (id: number) => (await owner(orderApi.orderSendDet, { id })).data
/**
 * Newest step first, so index 0 is what the order asks for next, or its last stage once it has
 * left the shop.
 */
const signs = async (id: number) => (await record(id)).map(({ actionSign }) => actionSign)

it('leads an order without an address from its sheet to its classification', async () => {
  // There is neither a sheet nor an address, so sending is refused, and so is printing with option
  // 2, which needs a receiver. Code 0 is a refusal, code 1 a success.
  const id = await order()
  expect(await signs(id)).toEqual(['printOrder', 'placeOrder'])
  expect(await owner(orderApi.orderSend, { id, sendType: 2 })).toMatchObject({ code: 0 })
  expect(await owner(orderApi.printOrder, { id, option: 2 })).toMatchObject({ code: 0 })

  const { dist: _, ...typed } = home
  await owner(orderApi.updateSheet, { id, sendType: 2, ...typed, receiveUserName: '王芳', latitude: '30.1' })
  const [sheet] = await record(id)
  // The form has filled in the address, yet the step stays open: a written sheet still has to be
  // printed, and that state outranks the address.
  expect(sheet).toMatchObject({ actionSign: 'printOrder', finishTime: 0, receive: { receiveUserName: '王芳' } })
  await owner(orderApi.printOrder, { id, option: 2 })
  expect(await signs(id)).toEqual(['deliver', 'printOrder', 'placeOrder'])

  await owner(orderApi.orderSend, { id, option: 1, sendType: 2 })
  // The order has left by now, so a second sending is refused. Classifying is refused too until
  // the order has been reached.
  expect(await owner(orderApi.orderSend, { id, option: 1, sendType: 2 })).toMatchObject({ code: 0 })
  expect(await owner(orderApi.orderClass, { id, categoryId: shop.categories[0]!.id, usageId: 1 })).toMatchObject({
    code: 0,
  })
  await owner(orderApi.orderReach, { id, option: 1 })
  // Empty ids match no category and no usage, so they are refused and the next call starts from an
  // unclassified order.
  expect(await owner(orderApi.orderClass, { id, categoryId: '', usageId: '' })).toMatchObject({ code: 0 })
  await owner(orderApi.orderClass, { id, categoryId: shop.categories[0]!.id, usageId: 1 })
  const [reached, delivered] = await record(id)
  expect(reached!.finishTime).toBeGreaterThan(0)
  expect(reached!.classify).toEqual({ usage: '送恋人', category: shop.categories[0]!.categoryName })
  expect(delivered).toMatchObject({ option: 1, status: 1, sendInfo: '' })
})

it('knows of unpaid orders only that they were placed, and of a sheet of the shop’s own no receiver', async () => {
  expect(await signs(await order({ hasPay: 0 }))).toEqual(['placeOrder'])
  const id = await order()
  await owner(orderApi.printOrder, { id, option: 1 })
  // Option 1 makes the shop's own sheet, which finishes the step but names no receiver. The three
  // entries are deliver, printOrder and placeOrder.
  expect((await record(id)).map(({ receive }) => receive)).toEqual(['', '', ''])
  expect(await owner(orderApi.selfSend, { id })).toMatchObject({ code: 1 })
})

it('asks of an order that is fetched only whether it was', async () => {
  const id = await order({ sendType: 1 })
  // Fetching needs no address: the sheet counts as done and the open step is `reach` instead of
  // `deliver`.
  expect((await record(id))[0]).toMatchObject({ actionSign: 'reach', status: 0 })
  await owner(orderApi.orderReach, { id, option: 1 })
  expect(orderOf(id).status).toBe(4)
  expect((await record(id))[0]!.finishTime).toBeGreaterThan(0)
})

it('sends a parcel once, to the new address and at the price that was asked', async () => {
  const id = await order({ ...home, ...onMap, sendType: 4 })
  // A copy, because the order itself is changed by the sending below.
  const before = { ...orderOf(id) }
  const there = { province: '北京市', city: '北京市', address: '国贸三期', floor: '8层', long: '', lat: '' }
  const fee = async (expressId: number) => (await owner(orderApi.freight, { id, expressId, ...there })).data.sedCost
  // Company 1 asks 18 within the province and 26 beyond it, company 2 asks 15 and 22, so the two
  // differ wherever the shop is.
  expect(await fee(2)).not.toBe(await fee(1))
  const send = (sendCost: number | string) =>
    owner(orderApi.sendExpressage, { id, expressId: 2, ...there, sendCost, sendTime: '15:00', requestId: 'a' })
  // An empty price counts as 0 and doesn't match the fee. The refusal comes before anything is
  // written, so status and address are still the old ones.
  expect(await send('')).toMatchObject({ code: 0 })
  expect(orderOf(id)).toMatchObject({ status: 2, address: '文三路259号' })
  const cost = await fee(2)
  expect(await send(cost)).toMatchObject({ code: 1 })
  // By now the order is no longer waiting to be sent, so a fresh request would be refused. The
  // repeat succeeds because it carries the same `requestId`; the refused attempt above had not
  // used it up.
  expect(await send(cost)).toMatchObject({ code: 1 })
  const { sendCost, orderPrice, actPrice } = before
  // Province and city have the same name here, and the full address shows it once.
  expect(orderOf(id)).toMatchObject({ status: 3, sendType: 4, fullAddress: '北京市国贸三期8层', lat: '' })
  expect(orderOf(id).showAddress).toBe('北京市国贸三期8层')
  // The freight is the shop's expense: it is kept with the carrier and leaves the prices of the
  // order alone.
  expect(orderOf(id)).toMatchObject({ sendCost, orderPrice, actPrice, reachPeriod: '15:00' })
  // It would arrive at the old address all the same.
  expect(await owner(orderApi.updateOrder, { id, address: '别处' })).toMatchObject({ code: 0 })
  expect((await record(id))[1]!.sendInfo).toMatchObject({ expressName: '京东快递', cost, status: 2 })
})

it('keeps an address whole whose floor alone changes', async () => {
  const id = await order({ ...home, ...onMap })
  const { province, city, address } = home
  // The form sends no `dist`. As the street is the same, the district and the point on the map
  // have to survive the new floor.
  await owner(orderApi.updateSheet, { id, province, city, address, floor: '5楼' })
  expect(orderOf(id)).toMatchObject({ fullAddress: '浙江省杭州市西湖区文三路259号5楼', ...onMap })
})

it('takes from a sheet only what was changed in it', async () => {
  const id = await order({ ...home, ...onMap, remark: '送到后门' })
  const before = { ...orderOf(id) }
  // Address and remark differ from the order too, but `changed` doesn't list them, so they must
  // not overwrite what it holds.
  await owner(orderApi.updateSheet, { id, address: '别处', remark: '', cardInfo: '生日快乐', changed: 'id,cardInfo' })
  const { address, remark, lat, dist } = before
  expect(orderOf(id)).toMatchObject({ address, remark, lat, dist, cardInfo: '生日快乐' })
})

it('rides within the city to the order’s own address, and tells what was reported last', async () => {
  const id = await order({ ...home, ...onMap })
  const form = { orderId: id, weight: 2, packageNum: 1, user_name: '王芳', user_phone: '138', note: '' }
  // The address must equal district, street and floor joined without a gap: 西湖区 + 文三路259号 + 3楼.
  // Any other text is refused, as the call for 别处 shows.
  const there = { user_address: '西湖区文三路259号3楼', user_lng: onMap.long, user_lat: onMap.lat }
  expect(await owner(intraCityApi.getStoreFee, { ...form, ...there, user_lng: 0, user_lat: 0 })).toMatchObject({
    code: 0,
    msg: '客户地址不完善，无法获取运力',
  })
  const { est_fee } = (await owner(intraCityApi.getStoreFee, { ...form, ...there })).data
  const callFor = (own = {}) => owner(intraCityApi.createExpressOrder, { ...form, ...there, ...own })
  expect(await callFor({ user_address: '别处' })).toMatchObject({ code: 0 })
  await callFor()
  // The order has a ride already, so it can't be given a second one.
  expect(await callFor()).toMatchObject({ code: 0 })
  await owner(intraCityApi.mockNotify, { wxOrderId: `wx${id}`, orderStatus: 30000 })
  const { msg } = await owner(intraCityApi.getExpressOrder, { orderId: id })
  expect(msg).toMatchObject({ order_status: 30000, actualfee: est_fee, service_trans_id: 'DADA' })
  const [reach, deliver] = await record(id)
  expect(reach).toMatchObject({ actionSign: 'reach', finishTime: 0 })
  // Option 2 stands for somebody from outside, and status 2 for a ride that no longer waits for
  // its runner.
  expect(deliver).toMatchObject({ option: 2, sendInfo: { sideName: '达达', status: 2 } })
})
