/*
 * Checks with plain records, and no mocks, how orders are read, put into words and summed up after
 * refunds.
 */
import { expect, it } from 'vitest'
import {
  addressText,
  type Order,
  orderStatusText,
  payWayText,
  platformText,
  reachDayText,
  readOrder,
  refundsOf,
  sendStatusText,
  sendTypeText,
} from '.'

it('reads codes and amounts that come as text, and missing ones', () => {
  const order = readOrder<Partial<Order>>({
    status: '2' as never,
    sendStatus: '' as never,
    payWay: undefined,
    realPrice: '12.50' as never,
    actPrice: '' as never,
  })
  expect(order).toMatchObject({ status: 2, realPrice: 12.5, tkPrice: 0, actPrice: '' })
  // The empty text parses to NaN, which fails every comparison; read as 0 it would pass for a
  // placed runner order.
  expect(order.sendStatus! > -4).toBe(false)
  expect(payWayText(order.payWay)).toBe('其它')
})

it('names codes outside its tables', () => {
  const texts = [orderStatusText(9), payWayText(9), sendTypeText(9), sendStatusText(9), platformText('pigeon')]
  expect(texts).toEqual(['待付款', '其它', '未知', '未知', 'pigeon'])
})

it.each([
  ['2027-01-01', '今天'],
  ['2027-01-02', '明天'],
  ['2026-12-30', '12-30'],
  ['2027-01-05', '2027-01-05'],
  ['', ''],
])('says the day %s as %s', (reachDate, text) => {
  // The year is passed in so that the result doesn't hang on the clock: 2026-12-30 loses its year,
  // 2027-01-05 keeps it.
  expect(reachDayText({ reachDate, today: '2027-01-01', tomorrow: '2027-01-02' }, 2026)).toBe(text)
})

it.each([
  [{ showAddress: '杭州市西湖区湖滨银泰2幢' }, '杭州市西湖区湖滨银泰2幢 小林 13800000000'],
  [{ showAddress: '东坡路7号' }, '杭州市西湖区湖滨银泰2幢（东坡路7号） 小林 13800000000'],
  [{ dist: undefined, receiveMobile: undefined }, '杭州市湖滨银泰2幢 小林 '],
])('copies an address with %o', (own, text) => {
  const address = { city: '杭州市', dist: '西湖区', address: '湖滨银泰', floor: '2幢' }
  // `own` comes last so that its undefined fields override the defaults; a missing mobile still
  // leaves the space before it.
  expect(addressText({ ...address, receiveUserName: '小林', receiveMobile: '13800000000', ...own })).toBe(text)
})

it.each([
  [
    { realPrice: 30, tkPrice: 0, nextDayTkPrice: 50 },
    { total: 50, finalPrice: 0 },
  ],
  [
    { realPrice: 100.1, tkPrice: 0.1, nextDayTkPrice: 0.2 },
    { total: 0.3, finalPrice: 99.9 },
  ],
])('works out what refunds leave of %o', (order, left) => {
  // 30 - 50 is held at 0. 0.1 + 0.2 needs rounding to give 0.3, and only the later day's 0.2 comes
  // off 100.1.
  expect(refundsOf(order as Order)).toEqual(left)
})
