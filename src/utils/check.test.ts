/*
 * Pins down which inputs the form checks accept and which message a broken rule gives. The single
 * checks run over lists of right and wrong values, and `validation` runs over one valid record
 * with a small change per case.
 */
import { describe, expect, it } from 'vitest'
import { checkMobile, isEmpty, isMoney, validation, type FieldRules } from './check'

it('isEmpty', () => {
  // A date and a function have no enumerable keys of their own, so they count as empty.
  const empty = [null, undefined, '', 'null', 'undefined', [], {}, new Date(), () => 1]
  // A key with an undefined value is still content, as are zero, false and a blank.
  const filled = [0, false, ' ', '0', [undefined], { a: undefined }]
  // Comparing the misjudged values with an empty list makes a failure show which ones they are.
  expect(empty.filter((value) => !isEmpty(value))).toEqual([])
  expect(filled.filter((value) => isEmpty(value))).toEqual([])
})

const table: [string, (text: string) => boolean, string[], string[]][] = [
  ['isMoney', isMoney, ['0', '0.5', '12.34', '100', '1000000'], ['01', '1.234', '.5', '-1', '12.', '', '1e3', '１']],
  [
    'checkMobile',
    checkMobile,
    ['13800000001', '19912345678'],
    ['12800000001', '1380000000', '138000000012', ' 13800000001', ''],
  ],
]
it.each(table)('%s', (_name, check, right, wrong) => {
  expect(right.filter((text) => !check(text))).toEqual([])
  expect(wrong.filter((text) => check(text))).toEqual([])
})

describe('validation', () => {
  const rules: FieldRules[] = [
    { name: 'name', rule: ['required'], msg: ['请填写名称'] },
    { name: 'stock', rule: ['required'], msg: ['请填写库存'] },
    { name: 'mobile', rule: ['required', 'isMobile'], msg: ['请填写手机号', '手机号格式不对'] },
    { name: 'pics', rule: ['minLength:2'], msg: ['请上传两张图片'] },
    { name: 'again', rule: ['isSame:password'], msg: ['两次密码不一致'] },
  ]
  // A stock of 0 satisfies `required`. Where a case breaks two fields, the message of the earlier
  // one in `rules` is expected.
  const right = { name: '花店', stock: 0, mobile: '13800000001', pics: [1, 2], password: 'a', again: 'a' }
  it.each([
    [{}, ''],
    [{ name: null }, '请填写名称'],
    [{ name: '', mobile: '' }, '请填写名称'],
    [{ mobile: undefined }, '请填写手机号'],
    [{ mobile: '123' }, '手机号格式不对'],
    [{ pics: [1] }, '请上传两张图片'],
    [{ again: 'b' }, '两次密码不一致'],
  ])('%j: "%s"', (change, message) => expect(validation({ ...right, ...change }, rules)).toBe(message))
})
