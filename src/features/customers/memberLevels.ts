/*
 * Turns the member levels of the backend into an editable form and back. readLevels fills gaps and
 * derives the discount switch, whyNotSaved checks the edited levels, and sentLevels removes the
 * switch again. Levels are compared with their neighbours, so their order in the list matters.
 */
import type { MemberLevel } from '@/records/customer'
import { isEmpty } from '@/utils/check'

/** A level as the page edits it. What is typed stays a text. */
export interface LevelForm extends Omit<MemberLevel, 'amount' | 'discount'> {
  amount: number | string
  discount: number | string
  discountEnabled: boolean
}

/**
 * The discount that means full price: 9.5 is a reduction, 10 is none.
 */
const none = 10

/**
 * A reduceDay of 0 becomes 30, just like a missing one.
 */
export const readLevels = ({ member = [], reduceDay }: { member?: MemberLevel[]; reduceDay?: number }) => ({
  levels: member.map((level, at): LevelForm => {
    const discount = isEmpty(level.discount) ? none : level.discount
    return {
      ...level,
      member: Number(level.member) || at + 1,
      discount,
      discountEnabled: Number(discount) < none,
      birthdayBenefit: level.birthdayBenefit ?? '',
      benefitDesc: level.benefitDesc ?? '',
    }
  }),
  reduceDay: Number(reduceDay) || 30,
})

/**
 * A switched-off level counts as 10 whatever its field still holds, so leftover text can't fail
 * the checks.
 */
const effective = ({ discountEnabled, discount }: LevelForm) => (discountEnabled ? parseFloat(String(discount)) : none)

/** What keeps the levels from being saved; empty when nothing does. A growth value of 0 is one. */
export function whyNotSaved(levels: LevelForm[]): string {
  if (levels.some(({ amount }) => isEmpty(amount))) return '请填写完整的消费金额'
  // Negated so that NaN from unreadable text is refused too; "< 0" would let it pass.
  if (levels.some(({ amount }) => !(parseFloat(String(amount)) >= 0))) return '请输入有效的消费金额'
  if (levels.some((level) => level.discountEnabled && !(effective(level) > 0 && effective(level) < none))) {
    return '开启折扣后请输入小于10的有效折扣'
  }
  // A higher number is a smaller discount, so no level may exceed the one before it; equal ones
  // pass. findIndex gives -1 when there is none.
  const dearer = levels.findIndex((level, at) => at > 0 && effective(level) > effective(levels[at - 1]!))
  if (dearer > 0) return `${levels[dearer]!.name}的折扣不能高于${levels[dearer - 1]!.name}`
  if (levels.some(({ birthdayBenefit }) => birthdayBenefit.length > 50)) return '生日权益不超过50字'
  return levels.some(({ benefitDesc }) => benefitDesc.length > 500) ? '会员权益说明不超过500字' : ''
}

/**
 * The casts change only the type: a typed '1000' is sent as text.
 */
export const sentLevels = (levels: LevelForm[]): MemberLevel[] =>
  levels.map(({ discountEnabled, ...level }) => ({
    ...level,
    amount: level.amount as number,
    discount: discountEnabled ? (level.discount as number) : none,
  }))
