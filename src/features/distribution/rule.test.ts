/*
 * Checks how tiers are added, joined and removed, which rates are accepted, and what the backend
 * is sent. Each test starts from `none`, which `readRule` turns into a fresh form.
 */
import { expect, it } from 'vitest'
import { formBody } from '@/utils/query'
import { addTier, buildPayload, joinLastTier, readRule, removeTier, ruleProblem, tierProblem } from './rule'

/**
 * The empty list makes `readRule` fill in the three usual tiers, and the rate of 0 becomes an
 * empty field.
 */
const none = { id: 0, status: 0, settleDays: 5, bonusType: 1, bonusRate: 0, timeStartType: 1, tiers: [] }
const days = (form: ReturnType<typeof readRule>) => form.tiers.map(({ minDays, maxDays }) => `${minDays}-${maxDays}`)

it('puts a tier before the last one, which follows it', () => {
  const form = readRule(none)
  addTier(form.tiers)
  expect(days(form)).toEqual(['0-30', '31-60', '61-', '61-0'])
  expect(tierProblem(form.tiers)).toBe('请填写第3阶梯的结束天数')
  Object.assign(form.tiers[2]!, { maxDays: '90', bonusRate: '3' })
  joinLastTier(form.tiers)
  expect(days(form)).toEqual(['0-30', '31-60', '61-90', '91-0'])
  // Only the start of the last tier is worked out anew, so 61-90 keeps its days.
  removeTier(form.tiers, 1)
  expect(days(form)).toEqual(['0-30', '61-90', '91-0'])
  // The first tier can't be removed, so the call changes nothing.
  removeTier(form.tiers, 0)
  expect(form.tiers).toHaveLength(3)
})

it.each([
  [{ bonusRate: '' }, '请填写佣金比例'],
  [{ bonusRate: '100' }, ''],
  [{ bonusRate: '100.5' }, '请填写正确的佣金比例（0-100）'],
  [{ bonusRate: '0' }, '请填写正确的佣金比例（0-100）'],
  [{ bonusType: 2, bonusRate: '' }, ''],
])('%j: %s', (typed, problem) => {
  expect(ruleProblem({ ...readRule(none), ...typed })).toBe(problem)
})

it('sends all tiers and no empty lists', () => {
  // Since `productScope` is followed directly by the tiers, the empty `goodsIds` and `categoryIds`
  // have left no trace.
  const body = decodeURIComponent(formBody(buildPayload(readRule(none))))
  expect(body).toContain(
    'productScope=1&tiers[0][minDays]=0&tiers[0][maxDays]=30&tiers[0][bonusRate]=10&tiers[0][sort]=0',
  )
})
