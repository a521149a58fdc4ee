import type { FreeRunnerRule } from '@/records/deliveryMethod'
import { rowsOf } from '@/records/freeDelivery'
import { type PurchaseLoad, reduceRulesOf, type SupplierMethod } from '@/records/purchaseTerms'
import type { Supplier } from '@/records/supplier'
import { yuan } from '@/utils/money'

const number = (value: unknown) => Number(value) || 0

/** When a supplier's runners cost nothing, line by line. */
export const freeRides = ({ hcFreeKm, hcMap }: Pick<Supplier, 'hcFreeKm' | 'hcMap'>): string[] => [
  ...(number(hcFreeKm) > 0 ? [`${number(hcFreeKm)}公里内免费配送`] : []),
  ...rowsOf(hcMap).map(
    ({ num, price, distance }) => `满${number(num)}扎${number(price)}元，${number(distance)}公里内免费配送`,
  ),
]

/** The same for a rule of a delivery method; empty for one that says nothing. */
export function ruleText({ meetNum, meetAmount, freeKm }: FreeRunnerRule): string {
  const [bundles, amount, km] = [number(meetNum), number(meetAmount), number(freeKm)]
  if (bundles > 0 && amount > 0) return `满${bundles}扎并且满${amount}元，${km}公里免运费`
  if (bundles > 0) return `满${bundles}扎，${km}公里内免运费`
  if (amount > 0) return `满${amount}元，${km}公里内免运费`
  return km > 0 ? `${km}公里内免跑腿费` : ''
}

export const ruleTexts = (method: SupplierMethod): string[] => reduceRulesOf(method).map(ruleText).filter(Boolean)

/** What is missing to the rule that the cart comes closest to. A bundle counts like 50 yuan, the way before both. */
export function nearestRule(method: SupplierMethod, { bigLength, price }: PurchaseLoad, distance: number): string {
  const rules = reduceRulesOf(method).filter(ruleText)
  const scored = rules.map((rule) => {
    const bundles = Math.max(0, number(rule.meetNum) - bigLength)
    const amount = Math.max(0, yuan(number(rule.meetAmount) - price))
    const metres = 1000 * number(rule.freeKm)
    const beyond = metres > 0 && distance > metres ? 1_000_000 + distance - metres : 0
    return { rule, bundles, amount, score: beyond + amount + 50 * bundles }
  })
  const best = scored.toSorted((one, other) => one.score - other.score)[0]
  if (!best) return '免运费条件'
  const { rule, bundles, amount } = best
  const missing = [amount > 0 && `${amount}元`, bundles > 0 && `${bundles}扎`].filter(Boolean).join('和')
  return missing ? `差${missing} 免跑腿费` : ruleText(rule)
}
