/*
 * Checks the delivery form from order to save: `deliveryDataOf` fills it, `joinAddress` and
 * `leaveMap` keep its address in step with what is typed, and `deliveryChanges` names the fields
 * to send. The tests start from one order record, of which each builds its own form, so edits to a
 * form don't reach the next test.
 */
import { expect, it } from 'vitest'
import { fieldsOf } from '@/components/places/shopPlace'
import { readOrder, type Order } from '@/records/order'
import { deliveryChanges, deliveryDataOf, joinAddress, leaveMap } from './deliveryData'

/**
 * The empty `reachPeriod` and the absent `anonymity` are there to bring out the form's defaults,
 * 12:00 and 0.
 */
const order = readOrder<Partial<Order>>({
  sendType: 2,
  city: '杭州市',
  dist: '西湖区',
  address: '黄龙时代广场',
  floor: '3幢',
  showAddress: '学院路77号',
  lat: '30.27',
  long: '120.13',
  reachPeriod: '',
}) as Order

it.each([
  [0, 2],
  [1, 1],
  [2, 3],
  [3, undefined],
  [4, undefined],
])('shows a record of kind %s as button %s', (sendType, button) => {
  expect(deliveryDataOf({ ...order, sendType })).toMatchObject({ reachPeriod: '12:00', anonymity: 0 })
  expect(deliveryDataOf({ ...order, sendType }).sendType).toBe(button)
})

it('forgets the place on the map once the address is typed, not for another door', () => {
  const form = deliveryDataOf(order)
  form.floor = '4幢'
  // The joined text is built from city, address and floor, so the order's own 学院路77号 gives way to
  // it, while `dist` stays out of it.
  joinAddress(form)
  expect(form).toMatchObject({ lat: '30.27', dist: '西湖区', showAddress: '杭州市黄龙时代广场4幢' })
  form.city = '宁波市'
  leaveMap(form)
  expect(form).toMatchObject({ lat: '', long: '', dist: '', showAddress: '宁波市黄龙时代广场4幢' })
})

it.each([
  [
    { district: '杭州市滨江区', location: '120.2, 30.1' },
    { dist: '滨江区', long: '120.2', lat: '30.1' },
  ],
  [{ district: '西湖区' }, { dist: '西湖区', long: '', lat: '' }],
  [{}, { dist: '', long: '', lat: '' }],
])('takes over a place with %o', (own, expected) => {
  const form = deliveryDataOf(order)
  // A place without a location must clear the old coordinates, or the new address would keep the
  // old point on the map.
  Object.assign(form, fieldsOf({ name: '星光大道', address: '江南大道228号', ...own }, form))
  expect(form).toMatchObject({ address: '星光大道', floor: '', showAddress: '江南大道228号', ...expected })
})

it('names what was changed, and of a place all parts', () => {
  const opened = deliveryDataOf(order)
  // `id` is named although the form holds no such field.
  expect(deliveryChanges({ ...opened, remark: '易碎' }, [opened])).toBe('id,remark')
  const moved = deliveryChanges({ ...opened, address: '星光大道' }, [opened]).split(',')
  // Sorted, because the order of the names doesn't matter here.
  expect(moved.toSorted()).toEqual(['address', 'city', 'dist', 'floor', 'id', 'lat', 'long', 'province', 'showAddress'])
})
