/*
 * Checks the messages for a wrong recharge rule, and how rates and amounts are written.
 */
import { expect, test } from 'vitest'
import { formatAmountDisplay, getDiscountRate, newEntry, wrongRechargeRule } from './rechargeRule'

/**
 * An entry that passes, so that each case below breaks one thing.
 */
const entry = { ...newEntry(), hbAmount: '5', hbNum: '1', duration: '0', miniCost: '0' }

// The first fault found is the one named. "5.555" is a number above 0 and fails only at the cents,
// while "-5" doesn't match the digits and counts as not filled in.
test.each([
  ['100.5', {}, ''],
  ['', {}, '请输入充值金额'],
  ['0', {}, '请输入充值金额'],
  ['100.505', {}, '充值金额最小到分'],
  ['100', { hbAmount: '5.555' }, '红包金额最小到分'],
  ['100', { hbAmount: '-5' }, '请输入第1项单个红包金额'],
  ['100', { hbNum: '1.5' }, '请输入第1项红包数量'],
  ['100', { duration: '' }, '请输入第1项有效时长'],
  ['100', { duration: '1.5' }, '有效时长必须为正整数'],
  ['100', { miniCost: '12abc' }, '请输入第1项最低消费'],
  ['100', { miniCost: '0.001' }, '最低消费最小到分'],
])('a recharge of "%s" with %o: "%s"', (amount, own, msg) =>
  expect(wrongRechargeRule({ amount, rules: [{ ...entry, ...own }] })).toBe(msg),
)

test('rates and amounts are shown as short as they can be', () => {
  // 1000 paid for 1200 is 8.33 of ten, hence "8.3". Nothing paid gives "0.0".
  expect([
    getDiscountRate({ recharge: 1000, give: '200' }),
    getDiscountRate({ recharge: '500', give: 0 }),
    getDiscountRate({ recharge: '', give: 5 }),
  ]).toEqual(['8.3', '10.0', '0.0'])
  expect(['100.00', '99.50', 30, ''].map(formatAmountDisplay)).toEqual(['100', '99.50', '30', ''])
})
