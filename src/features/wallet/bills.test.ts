/*
 * Checks the amounts, names and payment texts of bills, mostly at their edges.
 */
import { expect, it } from 'vitest'
import { getOrderClearBillLabel, orderDisplayPrice, orderGrossPrice, payWayOf, showStruckPrice } from './bills'

// Only tkPrice is added to the gross and only nextDayTkPrice comes off: 100 + 20 = 120 and 100 -
// 30 = 70. Giving back 150 of 100 stops at 0.
it.each([
  [{ actPrice: 100, tkPrice: 20, nextDayTkPrice: 30 }, [120, 70, true]],
  [{ actPrice: 100, tkPrice: 20, nextDayTkPrice: 150 }, [120, 0, true]],
  [{ actPrice: 12.5, tkPrice: 0, nextDayTkPrice: 0 }, [12.5, 12.5, false]],
  [{ actPrice: 10.1, tkPrice: 0.2, nextDayTkPrice: 0 }, [10.3, 10.1, true]],
])('counts an order less what was given back: %o', (order, shown) => {
  expect([orderGrossPrice(order), orderDisplayPrice(order), showStruckPrice(order)]).toEqual(shown)
})

// A blank number is trimmed to nothing, so its index 2 gives 3.
it('calls a bill by the end of its number, else by its place', () => {
  const labels = [{ clearSn: 'JZ20261231' }, { clearSn: 'A12' }, { clearSn: '  ' }, {}].map(getOrderClearBillLabel)
  expect(labels).toEqual(['结账单1231', '结账单A12', '结账单3', '结账单4'])
})

// onlinePay 1 means outside the app.
it.each([
  [4, 1, '现金', ''],
  [0, 2, '微信', '（线上）'],
  [1, 1, '支付宝', '（线下）'],
  [3, 1, '--', ''],
])('says how a bill was paid: %d, %d', (payWay, onlinePay, text, mark) => {
  expect(payWayOf({ payWay, onlinePay })).toMatchObject({ text, mark })
})
