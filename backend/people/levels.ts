import type { Customer, MemberLevel } from '../../src/records/customer'
import type { LevelChange } from '../../src/records/customerMoney'
import { listOf, moneyOf, refuse } from '../on'
import { newId, stored, type ShopBooks } from '../shop'
import { nowText } from '../time'

export const levelChanges = stored('levelChanges', (): (LevelChange & { customId: number })[] => [])

export const levelSettings = stored('levelSettings', () => ({ reduceDay: 30 }))

const offer = (discount: number) => (discount < 10 ? `全场${discount}折` : '')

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
    benefitDesc: offer(discount),
  }))

export const levelsOf = ({ memberLevels }: ShopBooks): MemberLevel[] =>
  memberLevels.length ? memberLevels : usualLevels()

/** What a level takes and gives, as it was typed; `whose` begins a refusal. */
function termsOf({ amount, discount }: Record<'amount' | 'discount', unknown>, whose = '') {
  const share = Number(discount)
  if (!(share > 0 && share <= 10)) refuse(`${whose}请输入有效的折扣`)
  return { amount: moneyOf(amount, `${whose}请输入有效的消费金额`), discount: share }
}

/** Whoever holds one of the levels pays by it from now on. */
function keepLevels(shop: ShopBooks, levels: MemberLevel[], nameOf: (level: MemberLevel) => string) {
  const dearer = levels.findIndex(({ discount }, at) => at > 0 && discount > levels[at - 1]!.discount)
  if (dearer > 0) refuse(`${nameOf(levels[dearer]!)}的折扣不能高于${nameOf(levels[dearer - 1]!)}`)
  shop.memberLevels = levels
  for (const customer of shop.customers) setPrice(shop, customer)
}

/** Takes over what the levels promise. */
export function saveLevels(shop: ShopBooks, sent: MemberLevel[], reduceDay: number) {
  const known = levelsOf(shop)
  if (sent.length !== known.length) refuse('会员等级不完整，请刷新后重试')
  const levels = known.map((level) => {
    const { amount, discount, birthdayBenefit, benefitDesc } =
      sent.find(({ member }) => Number(member) === level.member) ?? refuse('会员等级不完整，请刷新后重试')
    const terms = termsOf({ amount, discount })
    // "全场9.8折" follows the discount; words of the florist's own stay.
    const isUsual = benefitDesc && benefitDesc === offer(level.discount)
    return {
      ...level,
      ...terms,
      birthdayBenefit: String(birthdayBenefit ?? '').slice(0, 50),
      benefitDesc: isUsual ? offer(terms.discount) : String(benefitDesc ?? '').slice(0, 500),
    }
  })
  keepLevels(shop, levels, ({ name }) => name)
  levelSettings(shop).reduceDay = reduceDay || 30
}

/** Takes over how many levels there are and what each takes, once. The page knows a level by its badge. */
export function submitLevels(shop: ShopBooks, sent: unknown[]) {
  if (shop.memberLevels.length) refuse('客户等级已提交，不能再次修改')
  if (!sent.length) refuse('请至少添加一个等级')
  if (sent.length > 9) refuse('最多9个等级')
  const badge = (level: number) => `VIP${level}`
  const usual = usualLevels()
  const levels = sent.map((row, at): MemberLevel => {
    const [, amount, share] = listOf(row)
    const level = at + 1
    const terms = termsOf({ amount, discount: share }, badge(level))
    // The shop's own offer is typed as 0.95.
    if (terms.discount < 1) refuse(`${badge(level)}的折扣不能小于1折，如95折填9.5`)
    const { name, birthdayBenefit } = usual[at] ?? { name: `${level}级会员`, birthdayBenefit: '' }
    return { level, member: level, name, ...terms, birthdayBenefit, benefitDesc: offer(terms.discount) }
  })
  // Nobody can put it right here afterwards.
  const lower = levels.findIndex(({ amount }, at) => at > 0 && amount < levels[at - 1]!.amount)
  if (lower > 0) refuse(`${badge(lower + 1)}的成长值不能低于${badge(lower)}`)
  keepLevels(shop, levels, ({ level }) => badge(level))
}

/** What a customer pays of the price follows from level and membership. */
export function setPrice(shop: ShopBooks, customer: Customer) {
  const level = levelsOf(shop).find(({ member }) => member === customer.member)
  customer.discount = customer.vip && level ? Math.round(level.discount * 1000) / 10_000 : 1
}

export function changeLevel(shop: ShopBooks, customer: Customer, wanted: unknown, staffName: string, event?: string) {
  if (!shop.memberLevels.length) refuse('请先设置会员等级')
  const level = shop.memberLevels.find(({ member }) => member === Number(wanted)) ?? refuse('没有这个会员等级')
  if (level.member === customer.member) refuse(`客户已经是${level.name}`)
  levelChanges(shop).push({
    id: newId(),
    customId: customer.id,
    addTime: nowText(),
    event: event ?? (level.member > customer.member ? '手动升级' : '手动降级'),
    staffName,
    beforeName: customer.memberName || '无等级',
    afterName: level.name,
  })
  // Whoever gets a first level becomes a member with it; a membership that was closed stays so.
  if (!customer.member) customer.vip = 1
  Object.assign(customer, { member: level.member, memberName: level.name })
  setPrice(shop, customer)
}

/** Makes a member of whoever has paid in enough, with the first level if they had none. */
export function joinByRecharge(shop: ShopBooks, customer: Customer, staffName: string) {
  const [first] = shop.memberLevels
  if (!customer.member && first) changeLevel(shop, customer, first.member, staffName, '充值成为会员')
  customer.vip = 1
  setPrice(shop, customer)
}
