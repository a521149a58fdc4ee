import type { CommissionTier, DistributionRule } from '../../src/records/distributionRule'
import { refuse } from '../on'
import { newId, type ShopBooks, stored } from '../shop'

const rules = stored('distributionRule', (): DistributionRule => ({
  id: 0,
  status: 0,
  settleDays: 5,
  bonusType: 1,
  bonusRate: 0,
  timeStartType: 1,
  tiers: [],
}))

/** A shop's rule. Those that paid a fixed share before there were rules go on with it until they save one. */
export function distributionRule(shop: ShopBooks): DistributionRule {
  const rule = rules(shop)
  const former = shop.more.dividendRule as { rate: number } | undefined
  if (former && !rule.id) Object.assign(rule, { id: newId(), status: 1, settleDays: 0, bonusRate: former.rate })
  return rule
}

const isRate = (rate: number) => rate > 0 && rate <= 100

/** Each tier begins the day after the one before it has ended, and only the last one has no end. */
const isSeamless = (tiers: CommissionTier[]) =>
  tiers.every(({ minDays, maxDays }, at) => {
    const isLast = at === tiers.length - 1
    const first = at ? tiers[at - 1]!.maxDays + 1 : 0
    return minDays === first && (isLast ? maxDays === 0 : Number.isSafeInteger(maxDays) && maxDays >= minDays)
  })

/** A shop has one rule. It holds for what is sold from now on. */
export function saveRule(shop: ShopBooks, rule: Omit<DistributionRule, 'id'>) {
  const { settleDays, bonusType, bonusRate, tiers } = rule
  if (!(Number.isInteger(settleDays) && settleDays >= 0 && settleDays <= 365)) refuse('佣金发放时间请填写0-365天')
  if (bonusType === 1 && !isRate(bonusRate)) refuse('请填写正确的佣金比例（0-100）')
  if (bonusType === 2) {
    if (!tiers.length) refuse('请至少添加一个佣金阶梯')
    if (!isSeamless(tiers)) refuse('时间区间不可重叠或留空')
    if (!tiers.every((tier) => isRate(tier.bonusRate))) refuse('请填写正确的佣金比例（0-100）')
  }
  const held = distributionRule(shop)
  // What the other way of sharing had is kept for the day when it is chosen again, if it makes sense.
  const kept = {
    bonusRate: isRate(bonusRate) ? bonusRate : 0,
    tiers: isSeamless(tiers) && tiers.every((tier) => isRate(tier.bonusRate)) ? tiers : [],
  }
  Object.assign(held, rule, kept, { id: held.id || newId() })
}

/** The percentage for an order so many days after the binding; 0 where nobody earns. */
export function rateAfter({ status, bonusType, bonusRate, tiers }: DistributionRule, days: number): number {
  if (!status) return 0
  return bonusType === 1 ? bonusRate : (tiers.findLast(({ minDays }) => minDays <= days)?.bonusRate ?? 0)
}
