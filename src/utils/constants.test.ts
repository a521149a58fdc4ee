/*
 * Checks the lookup of status tables: by number, text or label, with an unknown table name, and
 * through a copy, whose changed label must not show up in the table that later calls read.
 */
import { expect, it } from 'vitest'
import { constFilter, getDefined, getDefinedCopy, getDefinedValue } from './constants'

it('reads the label of a status, as number or text', () => {
  expect([2, '2', 9].map((status) => constFilter(status, 'ORDER_STATUS'))).toEqual(['待发货', '待发货', undefined])
  expect(getDefinedValue('PROXY_STATUS', '已付费', 'label')).toEqual({ label: '已付费', value: 3 })
  expect(getDefinedValue('PROXY_STATUS', 99)).toEqual({})
})

it('names a table that does not exist', () => {
  expect(() => constFilter(1, 'toString' as 'ORDER_STATUS')).toThrow("constant dosen't find toString")
})

it('hands out copies that may be changed', () => {
  getDefinedCopy('SEND_STATUS')[0]!.label = '改'
  expect(getDefined('SEND_STATUS')[0]!.label).toBe('待接单')
})
