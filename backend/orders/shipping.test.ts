// @vitest-environment node
import { expect, it } from 'vitest'
import { deliveryApi, deliveryShopApi } from '../../src/api/delivery'
import { expressApi } from '../../src/api/express'
import { intraCityApi } from '../../src/api/intra-city'
import { orderApi } from '../../src/api/order'
import { workApi } from '../../src/api/work'
import type { Quote } from '../../src/records/quote'
import { call } from '../testing'
import { counterBill, openCounter, orderOf, owner, sell, shop } from './testCounter'

openCounter()

it('ships orders the way each leaves the shop', async () => {
  const ready = async (own: object) => (await sell(counterBill({ getGoods: 0, ...own }))).id
  const [pickUp, own, group] = [await ready({}), await ready({ sendType: 2 }), await ready({ sendType: 0 })]
  // The group buy is written straight into the held order; with these values the order is paid and
  // still may not be sent or made up.
  Object.assign(orderOf(group), { groupBuyId: 9, groupBuyStatus: 1 })
  expect(await owner(orderApi.sendOrder, { id: group })).toMatchObject({ code: 0, msg: '拼团未成功不能发货' })
  expect(await owner(workApi.needWork, { id: group })).toMatchObject({ code: 0, msg: '拼团未成功不能制作' })
  await owner(orderApi.batchFh, { ids: [pickUp, own, group].join(',') })
  // One order that can't go doesn't stop the batch: the picked-up one is complete at once, the
  // shop's own delivery is on its way, and the group order stays where it was.
  expect([pickUp, own, group].map((id) => orderOf(id).status)).toEqual([4, 3, 2])
  await owner(orderApi.reachOrder, { id: own })
  // The shop has brought it after all: no runner was ever there.
  expect(orderOf(own)).toMatchObject({ status: 4, sendStatus: -4 })
  // Handing over at the counter needs an order that still waits to be sent, and this one is
  // already complete.
  expect(await owner(orderApi.fetchOrder, { id: own })).toMatchObject({ code: 0 })
})

it('keeps an order’s way of sending when a form has no button for it', async () => {
  const { id } = await sell(counterBill({ sendType: 4, getGoods: 0 }))
  const place = { province: '北京市', city: '北京市', dist: '朝阳区', address: '国贸', floor: '3座' }
  // No sendType is sent here, so the order must keep its 4. Province and city have the same name,
  // which the full address gives only once.
  await owner(orderApi.updateOrder, { id, ...place, lat: '', long: '', anonymity: 1 })
  expect(orderOf(id)).toMatchObject({ sendType: 4, fullAddress: '北京市朝阳区国贸3座', lat: '', anonymity: 1 })
  // The form's 3 is the record's 2. Fields that the form leaves out keep their values, so the
  // address survives.
  await owner(orderApi.updateOrder, { id, sendType: 3 })
  expect(orderOf(id)).toMatchObject({ sendType: 2, address: '国贸' })
})

it('follows a runner from the quote to the door, paid from the shop’s account there', async () => {
  // The customer needs a point on the map as well as the district; the test relies on the shop's
  // books holding such a one.
  const customer = shop.customers.find(({ lat, dist }) => lat && dist === '西湖区')!
  const { id } = await sell(counterBill({ customId: customer.id, getGoods: 0, sendType: 2 }))
  const { deliveryList = [] } = (await owner(deliveryApi.hdAllDeliveryQuotes, { orderId: id, weight: 1 })).data
  const wish = { pickupTime: { label: '今天 15:30', value: '1' }, remark: '别按门铃' }
  // The quote's price goes back with the order, so a test can send another one.
  const ride = ({ name, price }: Quote) =>
    owner(deliveryApi.createDeliveryOrder, { orderId: id, platform: name, price, weight: 1, ...wish })
  const money = async (platform: string) => (await owner(deliveryShopApi.refreshBalance, { platform })).data.balance

  const before = await money('dada')
  const [dada, shunfeng] = deliveryList
  // A price that differs from the quote is refused, and the refusal must leave the order free for
  // the proper call that follows.
  expect(await ride({ ...dada!, price: 100 })).toMatchObject({ code: 0 })
  await ride(dada!)
  // The order counts as being sent as soon as a runner is called, but outTime stays empty until a
  // report says that the goods have left.
  expect(orderOf(id)).toMatchObject({ status: 3, sendStatus: 0, deliveryId: 'dada', outTime: '' })
  expect(orderOf(id).shipment!.ride).toMatchObject({ pickupTime: '今天 15:30', remark: '别按门铃' })
  expect(await money('dada')).toBe(before - Number(dada!.price))
  // The address is locked while a runner is under way.
  expect(await owner(orderApi.updateOrder, { id, address: '别处' })).toMatchObject({ code: 0 })
  // Cancelling puts the order back among those waiting to be sent and returns the whole price to
  // the platform's balance; a second cancel finds no ride to end.
  await owner(deliveryApi.cancelDeliveryOrder, { hdOrderId: id, platform: 'dada' })
  expect(orderOf(id)).toMatchObject({ status: 2, sendStatus: -1 })
  expect(await money('dada')).toBe(before)
  expect(await owner(deliveryApi.cancelDeliveryOrder, { hdOrderId: id })).toMatchObject({ code: 0 })

  // After a cancelled ride another platform can take the same order.
  await ride(shunfeng!)
  const { wxOrderId } = (await owner(expressApi.expressDetail, { orderId: id })).data
  // Reports find their ride by wxOrderId. This one fills outTime, and the next completes the
  // order.
  await owner(intraCityApi.mockNotify, { orderStatus: 50000, wxOrderId })
  expect(orderOf(id).outTime).toBeTruthy()
  await owner(intraCityApi.mockNotify, { orderStatus: 70000, wxOrderId })
  expect(orderOf(id)).toMatchObject({ status: 4, sendStatus: 5 })
  // A report that comes in after the end is refused, so it can't take the order back to an earlier
  // state.
  expect(await owner(intraCityApi.mockNotify, { orderStatus: 20000, wxOrderId })).toMatchObject({ code: 0 })
})

it('asks only platforms that the shop has authorised', async () => {
  const customer = shop.customers.find(({ lat, dist }) => lat && dist === '西湖区')!
  // Asks anew on each call, so that every change to a platform's access shows in the next list.
  const asked = async () => {
    const { data } = await owner(deliveryApi.quickOrderAllDeliveryQuotes, { customId: customer.id, weight: 1 })
    return data!.deliveryList!.map(({ en_name }) => en_name)
  }
  // One asks no price until its store is bound.
  expect(await asked()).toEqual(['dada', 'shunfeng', 'shansong'])
  const [first, second] = (await owner(deliveryShopApi.storeList, { platform: 'fengniao' })).data
  await owner(deliveryShopApi.bindStore, { platform: 'fengniao', shopId: first!.id })
  // With one store bound, the platform takes no second one.
  expect(await owner(deliveryShopApi.bindStore, { platform: 'fengniao', shopId: second!.id })).toMatchObject({
    code: 0,
  })
  expect(await asked()).toContain('fengniao')

  await owner(deliveryApi.cancelAuth, { platform: 'dada' })
  expect(await asked()).not.toContain('dada')
  const wish = { pickupTime: '2027-02-14 15:30', deliveryRemark: '别按门铃' }
  const ride = { customId: customer.id, getGoods: 0, sendType: 2, callErrand: 1, deliveryPlatform: 'dada', ...wish }
  // The bill asks for a platform that gives no quote any more. createOrder catches that refusal:
  // the sale stays paid, and sendStatus -2 leaves it waiting for another runner.
  const { id } = await sell(counterBill(ride))
  expect(orderOf(id)).toMatchObject({ status: 2, sendStatus: -2 })

  const { url } = (await owner(deliveryApi.getAuthUrl, { platformId: 'dada' })).data
  // The last part of the link is the key, and it works once: the second try with it is refused.
  const key = url.split('/').pop()
  expect(await call(deliveryShopApi.authorizeTest, { id: key })).toMatchObject({ code: 1 })
  expect(await call(deliveryShopApi.authorizeTest, { id: key })).toMatchObject({ code: 0 })
  expect(await asked()).toContain('dada')
  // The same bill now gets its ride, and the bill's deliveryRemark arrives as the ride's remark.
  const called = orderOf((await sell(counterBill(ride))).id).shipment!.ride
  expect(called).toMatchObject({ pickupTime: '2027-02-14 15:30', remark: '别按门铃' })
})
