/*
 * Checks the rules of a delivery method's form without mounting a page. Records are built by
 * readMethod, bent by a few fields and handed to checkMethod, which returns the first fault as
 * text or an empty text. It also writes the settled interval back into the form, so the interval
 * cases read the same object after the check.
 */
import { describe, expect, it } from 'vitest'
import { checkMethod, readMethod, sortedMethodsText } from './deliveryMethod'

const tariff = { startKm: 3, startPrice: 8, perKmPrice: 2 }
const [own, runner, express] = [0, 2, 4]

it.each([
  ['a name', own, { name: '' }, '请填写别名'],
  ['a short name', own, { name: '送货上门哦' }, '名称最多4个字'],
  ['every note filled', own, { explains: [{ explain: '早上送' }, { explain: '' }] }, '请填写第 2 条说明内容'],
  [
    'an interval',
    express,
    { unMeetLockType: 1, unMeetLockHours: 'abc' },
    '请填写大于 0 的间隔小时（支持小数，如 0.5）',
  ],
  ['no interval where nothing is sold', own, { unMeet: 1, unMeetLockType: 1, unMeetLockHours: '' }, ''],
  [
    'a whole tariff for runners',
    runner,
    { ...tariff, startPrice: '', status: 0 },
    '请完整填写自定义计费规则（起步公里、起步价、超出每公里价）',
  ],
  ['no tariff elsewhere', own, {}, ''],
])('a record needs %s', (_, style, fields, fault) => {
  expect(checkMethod({ ...readMethod(style, { name: '送货' }), ...fields } as never)).toBe(fault)
})

describe('the interval after which a fee is charged again', () => {
  const saved = (fields: object) => {
    const form = { ...readMethod(own, { name: '送货' }), ...fields }
    expect(checkMethod(form)).toBe('')
    return [form.unMeetLockType, form.unMeetLockSeconds, form.unMeetLockHours]
  }
  it('is kept in whole seconds', () => {
    // 1.23456 h is 4444.416 s, rounded to 4444; the hours are then worked out again from those
    // seconds, 4444 / 3600 = 1.2344.
    expect(saved({ unMeetLockType: 1, unMeetLockHours: '1.23456' })).toEqual([1, 4444, 1.2344])
    expect(saved({ unMeetLockType: 0, unMeetLockSeconds: 0 })).toEqual([0, 1800, 0.5])
    // With unMeet at 1 the interval has no use, so the lock type falls back to 0 and the empty
    // hours are no fault.
    expect(saved({ unMeetLockType: 1, unMeet: 1, unMeetLockHours: '' })[0]).toBe(0)
  })
})

it('reads a record with texts and gaps, and keeps what it does not know', () => {
  const read = readMethod(runner, { minAmount: '12.50', calcType: 7, explains: [{ explain: '早', id: 8 } as never] })
  expect(read).toMatchObject({ style: 2, status: 1, minAmount: 12.5, calcType: 0, unMeetLockHours: 0.5 })
  expect(read.explains).toEqual([{ explain: '早', id: 8, color: 1, fontWeight: 1 }])
})

it('names the enabled ways in their order', () => {
  const methods = [
    { style: 0, name: '送货', status: 1, sort: 2 },
    { style: 2, name: '跑腿', status: 1, sort: 1 },
    { style: 1, name: '自取', status: 1, sort: 1 },
    { style: 3, name: '物流', status: 0, sort: 0 },
  ]
  // 自取 and 跑腿 share sort 1, so the lower style goes first; 物流 is left out for its status 0.
  expect(sortedMethodsText(methods)).toBe('自取 - 跑腿 - 送货')
  expect(sortedMethodsText([])).toBe('暂无启用的配送方式')
})
