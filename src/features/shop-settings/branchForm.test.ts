/*
 * Checks how a branch's hours are read from one text, and in which order missing fields are
 * reported.
 */
import { expect, it } from 'vitest'
import { emptyBranch, hoursOf, whyNotSaved } from './branchForm'

it.each([
  ['8:00 - 22:00', ['08:00', '22:00']],
  ['09：30至21：00', ['09:30', '21:00']],
  ['8:00-24:00', ['08:00', '24:00']],
  ['8:00 - 24:30', undefined],
  ['全天', ['', '']],
  ['看心情', undefined],
  ['8:00 - 25:00', undefined],
])('reads the hours %s', (text, hours) => {
  const read = hoursOf(text)
  // Undefined stands for a text that is refused, whereas 全天 is accepted with two empty times;
  // 24:00 passes, 24:30 does not.
  expect(read && [read.openStartTime, read.openEndTime]).toEqual(hours)
})

it('names what is missing, the status last', () => {
  const form = { ...emptyBranch(), shopName: '分店', telephone: '0571', province: '浙江省', address: '天一广场' }
  expect(whyNotSaved(form)).toBe('请输入门牌号')
  expect(whyNotSaved({ ...form, floor: '1层' })).toBe('请选择状态')
  expect(whyNotSaved({ ...form, floor: '1层', status: '01' })).toBe('')
})
