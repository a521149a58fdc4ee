/*
 * Pins when a red packet may go back: an empty price is no full refund, '0.00' is one.
 */
import { expect, it } from 'vitest'
import { whyPacketStays } from './orderActions'

it.each([
  [{ hbId: '0', actPrice: 0 }, '当前订单无红包可退回'],
  [{ hbId: 12, actPrice: 18 }, '订单全部退款才能退回'],
  [{ hbId: 12, actPrice: '' }, '订单全部退款才能退回'],
  [{ hbId: 12, actPrice: '0.00' }, ''],
])('a red packet of %o: "%s"', (order, reason) => {
  expect(whyPacketStays(order)).toBe(reason)
})
