/*
 * Checks member levels from loading through validation to what is sent, including the defaults for
 * missing fields.
 */
import { expect, it } from 'vitest'
import type { MemberLevel } from '@/records/customer'
import { readLevels, sentLevels, whyNotSaved } from './memberLevels'

const level = (name: string, own: object = {}) => ({ name, amount: 0, discount: 10, ...own }) as MemberLevel
const read = (...member: MemberLevel[]) => readLevels({ member, reduceDay: 0 }).levels

// The first level has no number and gets 1 from its place. Switching off the second one's discount
// sends 10 in place of its 9.5.
it('can save what it has loaded, a growth value of 0 too', () => {
  const levels = read(level('普通'), level('银卡', { member: 2, amount: '1000', discount: '9.5' }))
  expect(levels.map(({ member, discountEnabled }) => [member, discountEnabled])).toEqual([
    [1, false],
    [2, true],
  ])
  expect(whyNotSaved(levels)).toBe('')
  levels[1]!.discountEnabled = false
  expect(sentLevels(levels)[1]).toEqual({
    ...level('银卡'),
    member: 2,
    amount: '1000',
    discount: 10,
    birthdayBenefit: '',
    benefitDesc: '',
  })
  expect(readLevels({}).reduceDay).toBe(30)
})

// A discount of 0 counts as switched on, because it is below 10, and is then refused. In the
// fourth row the levels count as 9, 10 and 8, so the second is the first to be dearer than the one
// before it.
it.each([
  [[level('一', { amount: '' })], '请填写完整的消费金额'],
  [[level('一', { amount: '-1' })], '请输入有效的消费金额'],
  [[level('一', { discount: 0 })], '开启折扣后请输入小于10的有效折扣'],
  [[level('一', { discount: 9 }), level('二'), level('三', { discount: 8 })], '二的折扣不能高于一'],
  [[level('一', { discount: 9 }), level('二', { discount: 9 })], ''],
  [[level('一', { birthdayBenefit: '花'.repeat(51) })], '生日权益不超过50字'],
])('of %j says "%s"', (levels, text) => expect(whyNotSaved(read(...levels))).toBe(text))
