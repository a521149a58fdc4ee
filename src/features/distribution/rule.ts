/*
 * Carries a commission rule from its stored numbers to typed text and back. `readRule` fills the
 * form, the tier functions change its list in place, and `ruleProblem` returns the first problem
 * or ''. It has to pass before `buildPayload`, which checks nothing and would send an empty field
 * as 0. The last tier is known by its place in the list, and its `maxDays` of '0' means that it
 * has no end.
 */
import type { CommissionTier, DistributionRule } from '@/records/distributionRule'

/** A tier as it is typed. */
export type TierForm = Record<keyof CommissionTier, string>

export type RuleForm = Omit<DistributionRule, 'settleDays' | 'bonusRate' | 'tiers'> & {
  settleDays: string
  bonusRate: string
  tiers: TierForm[]
}

const usualTiers = (): TierForm[] => [
  { minDays: '0', maxDays: '30', bonusRate: '10' },
  { minDays: '31', maxDays: '60', bonusRate: '5' },
  { minDays: '61', maxDays: '0', bonusRate: '2' },
]

/**
 * `missing` stands in for null and undefined only; a stored 0 stays '0'.
 */
const text = (value: unknown, missing = '') => String(value ?? missing)

/** The last tier has no end. */
function normalizeTiers(tiers?: CommissionTier[]): TierForm[] {
  if (!tiers?.length) return usualTiers()
  const typed = tiers.map(({ minDays, maxDays, bonusRate }) => ({
    minDays: text(minDays, '0'),
    maxDays: text(maxDays, '0'),
    bonusRate: text(bonusRate),
  }))
  // The list can't be empty here, as the first line has returned by then.
  typed.at(-1)!.maxDays = '0'
  return typed
}

/**
 * A rate of 0 is shown as an empty field, so `ruleProblem` asks for it.
 */
export const readRule = (rule: DistributionRule): RuleForm => ({
  id: Number(rule.id) || 0,
  status: Number(rule.status) || 0,
  settleDays: text(rule.settleDays, '5'),
  bonusType: Number(rule.bonusType) || 1,
  bonusRate: Number(rule.bonusRate) > 0 ? text(rule.bonusRate) : '',
  timeStartType: Number(rule.timeStartType) || 1,
  tiers: normalizeTiers(rule.tiers),
})

/**
 * The first and the last tier always stay: of three, only index 1 can go.
 */
export const canRemoveTier = (tiers: TierForm[], index: number): boolean => index > 0 && index < tiers.length - 1

/** The last tier begins the day after the one before it has ended. */
export function joinLastTier(tiers: TierForm[]) {
  // With fewer than two tiers this is NaN, and with an empty end 0; either way the last tier is
  // left alone.
  const end = Number(tiers.at(-2)?.maxDays)
  if (end > 0) tiers.at(-1)!.minDays = String(end + 1)
}

/** Puts a tier before the last one; the last one moves on once its end has been typed. */
export function addTier(tiers: TierForm[]) {
  // `splice` refills the same array, so whoever holds it sees the new tiers.
  if (tiers.length < 2) return void tiers.splice(0, tiers.length, ...usualTiers())
  // An end of 60 makes the new tier begin on day 61.
  const minDays = String(Number(tiers.at(-2)!.maxDays) + 1)
  tiers.splice(-1, 0, { minDays, maxDays: '', bonusRate: '' })
}

export function removeTier(tiers: TierForm[], index: number) {
  if (!canRemoveTier(tiers, index)) return
  tiers.splice(index, 1)
  joinLastTier(tiers)
}

/**
 * NaN fails both comparisons, so text that is no number is refused too.
 */
const isRate = (rate: string) => Number(rate) > 0 && Number(rate) <= 100

export function tierProblem(tiers: TierForm[]): string {
  if (!tiers.length) return '请至少添加一个佣金阶梯'
  for (const [index, { minDays, maxDays, bonusRate }] of tiers.entries()) {
    const name = `第${index + 1}阶梯`
    const isLast = index === tiers.length - 1
    if (!minDays) return `请填写${name}的天数`
    if (!isLast && !maxDays) return `请填写${name}的结束天数`
    // Equal days pass, which allows a tier of a single day.
    if (!isLast && Number(maxDays) < Number(minDays)) return `${name}结束天数不能小于起始天数`
    if (!bonusRate) return `请填写${name}的佣金比例`
    if (!isRate(bonusRate)) return `请填写${name}正确的佣金比例（0-100）`
  }
  return ''
}

/**
 * The strict comparison relies on `readRule` having made `bonusType` a number.
 */
export function ruleProblem({ bonusType, bonusRate, tiers }: RuleForm): string {
  if (bonusType === 2) return tierProblem(tiers)
  if (!bonusRate) return '请填写佣金比例'
  return isRate(bonusRate) ? '' : '请填写正确的佣金比例（0-100）'
}

/** The order of the fields is that in which the backend has always got them. */
export const buildPayload = (form: RuleForm) => ({
  id: form.id,
  status: form.status,
  settleDays: Number(form.settleDays) || 0,
  bonusType: form.bonusType,
  bonusRate: Number(form.bonusRate) || 0,
  durationType: 1 as const,
  durationDays: 0 as const,
  timeStartType: form.timeStartType,
  productScope: 1 as const,
  goodsIds: [] as [],
  categoryIds: [] as [],
  tiers: form.tiers.map(({ minDays, maxDays, bonusRate }, sort) => ({
    minDays: Number(minDays) || 0,
    maxDays: Number(maxDays) || 0,
    bonusRate: Number(bonusRate) || 0,
    sort,
  })),
})
