import type { Customer, MemberLevel } from '../../src/records/customer'
import type { LevelChange } from '../../src/records/customerMoney'
import { moneyOf, refuse } from '../on'
import { newId, stored, type ShopBooks } from '../shop'
import { nowText } from '../time'

export const levelChanges = stored('levelChanges', (): (LevelChange & { customId: number })[] => [])

export const levelSettings = stored('levelSettings', () => ({ reduceDay: 30 }))

/** The levels that a shop begins with, until it saves its own. */
export const usualLevels = (): MemberLevel[] =>
  (
    [
      ['普通会员', 10, 0, '生日当天送小雏菊一束'],
      ['银卡会员', 9.8, 1000, '生日当天送小雏菊一束'],
      ['金卡会员', 9.5, 3000, '生日当天送玫瑰花束'],
      ['钻石会员', 9, 8000, '生日当天送玫瑰花束，免费送货'],
      ['至尊会员', 8.8, 20000, '生日当天送主题花束，免费送货'],
    ] as const
  ).map(([name, discount, amount, birthdayBenefit], index) => ({
    level: index + 1,
    member: index + 1,
    name,
    discount,
    amount,
    birthdayBenefit,
    benefitDesc: discount < 10 ? `全场${discount}折` : '',
  }))

export const levelsOf = ({ memberLevels }: ShopBooks): MemberLevel[] =>
  memberLevels.length ? memberLevels : usualLevels()

const share = (discount: number) => (discount > 0 && discount <= 10 ? discount : refuse('请输入有效的折扣'))

/** Takes over what the levels promise; whoever holds one pays by it from now on. */
export function saveLevels(shop: ShopBooks, sent: MemberLevel[], reduceDay: number) {
  const known = levelsOf(shop)
  if (sent.length !== known.length) refuse('会员等级不完整，请刷新后重试')
  const levels = known.map((level) => {
    const { amount, discount, birthdayBenefit, benefitDesc } =
      sent.find(({ member }) => Number(member) === level.member) ?? refuse('会员等级不完整，请刷新后重试')
    return {
      ...level,
      amount: moneyOf(amount, '请输入有效的消费金额'),
      discount: share(Number(discount)),
      birthdayBenefit: String(birthdayBenefit ?? '').slice(0, 50),
      benefitDesc: String(benefitDesc ?? '').slice(0, 500),
    }
  })
  const dearer = levels.findIndex(({ discount }, at) => at > 0 && discount > levels[at - 1]!.discount)
  if (dearer > 0) refuse(`${levels[dearer]!.name}的折扣不能高于${levels[dearer - 1]!.name}`)
  shop.memberLevels = levels
  levelSettings(shop).reduceDay = reduceDay || 30
  for (const customer of shop.customers) setPrice(shop, customer)
}

/** What a customer pays of the price follows from level and membership. */
export function setPrice(shop: ShopBooks, customer: Customer) {
  const level = levelsOf(shop).find(({ member }) => member === customer.member)
  customer.discount = customer.vip && level ? Math.round(level.discount * 1000) / 10_000 : 1
}

export function changeLevel(shop: ShopBooks, customer: Customer, wanted: unknown, staffName: string) {
  if (!shop.memberLevels.length) refuse('请先设置会员等级')
  const level = shop.memberLevels.find(({ member }) => member === Number(wanted)) ?? refuse('没有这个会员等级')
  if (level.member === customer.member) refuse(`客户已经是${level.name}`)
  levelChanges(shop).push({
    id: newId(),
    customId: customer.id,
    addTime: nowText(),
    event: level.member > customer.member ? '手动升级' : '手动降级',
    staffName,
    beforeName: customer.memberName || '无等级',
    afterName: level.name,
  })
  // Whoever gets a first level becomes a member with it; a membership that was closed stays so.
  if (!customer.member) customer.vip = 1
  Object.assign(customer, { member: level.member, memberName: level.name })
  setPrice(shop, customer)
}
