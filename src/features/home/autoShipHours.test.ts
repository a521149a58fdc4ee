/*
 * Follows the auto-ship hours from typing through the check to the text that is sent, and from the
 * shop's reply back into rows.
 */
import { expect, it } from 'vitest'
import { applyAutoFhRows, autoFhHoursText, checkAutoFhRows, clipAutoFhHours, defaultAutoFhRows } from './autoShipHours'

it.each([
  ['1.234', '1.23'],
  ['1.2.3', '1.23'],
  ['a1小时', '1'],
  ['.5', '.5'],
  ['007', '007'],
])('typing %s leaves %s', (typed, left) => {
  expect(clipAutoFhHours(typed)).toBe(left)
})

it.each([
  ['1.', '', '1'],
  ['', '', '0'],
  ['0.01', '', '0.01'],
  ['168', '', '168'],
  ['168.01', '到店自取最长 168 小时', ''],
  ['.5', '到店自取请输入合法小时数，最多两位小数', ''],
  ['.', '到店自取请输入合法小时数，最多两位小数', ''],
])('%j is sent, or refused in words', (hours, fault, sent) => {
  const rows = defaultAutoFhRows()
  rows[1]!.hours = hours
  expect(checkAutoFhRows(rows)).toBe(fault)
  // An empty field is sent as '0', and hours stay strings under their send type.
  if (!fault) expect(JSON.parse(autoFhHoursText(rows))).toEqual({ 0: '1', 1: sent, 2: '8', 3: '8', 4: '8' })
})

it('takes over the hours that the shop has, whatever it leaves out', () => {
  const rows = applyAutoFhRows([
    { sendType: 0, hours: 0, name: '' },
    { sendType: 4, hours: 2.5, name: '顺丰' },
    { sendType: 9, hours: 1, name: '飞机' },
  ])
  // Hours of 0 are kept, an empty name falls back to the usual one, and the unknown type 9 is
  // dropped.
  expect(rows.map(({ name, hours }) => `${name} ${hours}`)).toEqual([
    '送货上门 0',
    '到店自取 1',
    '跑腿 8',
    '物流 8',
    '顺丰 2.5',
  ])
})
