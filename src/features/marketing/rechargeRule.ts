import type { RechargeHbRule } from '@/records/redPacketRules'
import { inCents, isWhole, newSetting } from '@/records/redPacketRules'

/** A new red packet of a recharge begins when it is received. */
export const newEntry = (): RechargeHbRule['rules'][number] => ({ ...newSetting(), hbNum: '', effectiveType: 2 })

const isAbove = (value: number | string, least: number) => {
  const text = String(value).trim()
  return /^\d+(\.\d*)?$/.test(text) && Number(text) > least
}

/** What is wrong with a recharge's rule, or an empty text. */
export function wrongRechargeRule({ amount, rules }: Pick<RechargeHbRule, 'amount' | 'rules'>): string {
  if (!isAbove(amount, 0)) return '请输入充值金额'
  if (!inCents(amount)) return '充值金额最小到分'
  for (const [at, { hbAmount, hbNum, duration, miniCost }] of rules.entries()) {
    const item = `请输入第${at + 1}项`
    if (!isAbove(hbAmount, 0)) return `${item}单个红包金额`
    if (!isWhole(hbNum, 1)) return `${item}红包数量`
    if (duration === '') return `${item}有效时长`
    if (!isAbove(miniCost, -1)) return `${item}最低消费`
    if (!inCents(hbAmount)) return '红包金额最小到分'
    if (!inCents(miniCost)) return '最低消费最小到分'
    if (!isWhole(duration, 0)) return '有效时长必须为正整数'
  }
  return ''
}

/** "8.3" for 200 on top of 1000: what is paid of ten yuan. */
export function getDiscountRate({ recharge, give }: { recharge: number | string; give: number | string }): string {
  const paid = Number.parseFloat(String(recharge)) || 0
  const given = Number.parseFloat(String(give)) || 0
  return paid > 0 ? ((paid / (paid + given)) * 10).toFixed(1) : '0.0'
}

/** "100" for "100.00"; anything else stays as it is. */
export const formatAmountDisplay = (amount: number | string | undefined): string =>
  String(amount ?? '').replace(/^(-?\d+)\.00$/, '$1')

/** What is wrong with the amount that makes a member, or an empty text. */
export function wrongVipAmount(amount: number | string): string {
  const text = String(amount).trim()
  if (!/^-?\d+(\.\d*)?$/.test(text)) return '请输入成为VIP的充值金额'
  if (Number(text) <= 0) return '成为VIP的充值金额不能小于等于0'
  if (Number(text) < 0.01) return '成为VIP的充值金额不能小于0.01'
  return inCents(text) ? '' : '充值金额最小到分'
}

/** A tier may be empty; what stands in it is an amount. */
export function wrongTiers(tiers: { recharge: number | string; give: number | string }[]): string {
  const isRight = (amount: number | string) => amount === '' || inCents(amount)
  const wrong = tiers.findIndex(({ recharge, give }) => !isRight(recharge) || !isRight(give))
  return wrong < 0 ? '' : `第${wrong + 1}项请输入正确金额`
}
