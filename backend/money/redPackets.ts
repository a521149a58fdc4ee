import type { Customer } from '../../src/records/customer'
import { type HbScope, type HbSetting, neverEnds, type RedPacket } from '../../src/records/redPacket'
import { wrongScope, wrongSetting } from '../../src/records/redPacketRules'
import { countOf, listOf, moneyOf, oneOf, refuse } from '../on'
import { newId, type ShopBooks } from '../shop'
import { now, nowText } from '../time'

const day = 24 * 3600

/** More of them are a slip of the finger. */
const mostAtOnce = 100

/** The time as red packets have it. */
export const seconds = () => Math.floor(now().getTime() / 1000)

export const everywhere: HbScope = { scopeType: 1, scopeValue: '', specialApplicable: 0 }

/** What has run out reads as expired, though nobody has written it down. */
export const stateOf = ({ status, endTime }: RedPacket): number => (status === 0 && endTime <= seconds() ? -1 : status)

/** Whether a customer can pay with it now; the bill itself looks at where it can be used. */
export const isUsable = (packet: RedPacket, customer: number | undefined): boolean =>
  packet.customId === customer && stateOf(packet) === 0 && packet.beginTime <= seconds()

function startOf({ effectiveType, effectiveDate, effectiveDays }: Partial<HbSetting>): number {
  const today = now()
  if (effectiveType === 2) {
    const days = Number(effectiveDays) || 0
    if (!days) return seconds()
    return new Date(today.getFullYear(), today.getMonth(), today.getDate() + days).getTime() / 1000
  }
  return effectiveDate ? Math.max(seconds(), new Date(`${effectiveDate}T00:00`).getTime() / 1000) : seconds()
}

/** Where red packets can be used, in words for whoever holds one. */
function scopeTextOf({ categories, goods }: ShopBooks, { scopeType = 1, scopeValue = '' }: Partial<HbScope>): string {
  const chosen = scopeValue.split(',').map(Number)
  const of = <Row extends { id: number }>(rows: Row[], nameOf: (row: Row) => string) =>
    `限${rows
      .filter(({ id }) => chosen.includes(id))
      .map(nameOf)
      .join('、')}`
  if (scopeType === 2) return of(categories, ({ categoryName }) => categoryName)
  return scopeType === 3 ? of(goods, ({ name }) => name) : '全部商品适用'
}

/** Red packets as a form sends them, checked. */
export function settingsOf(sent: unknown): HbSetting[] {
  const rules = listOf<HbSetting>(sent)
  const wrong = rules.length ? wrongSetting(rules) : '请至少添加一个红包'
  if (wrong) refuse(wrong)
  return rules.map((rule) => ({
    name: String(rule.name ?? '').slice(0, 20),
    hbAmount: moneyOf(rule.hbAmount),
    hbNum: Number(rule.hbNum) <= mostAtOnce ? Number(rule.hbNum) : refuse(`每位客户一次最多发${mostAtOnce}个红包`),
    miniCost: moneyOf(rule.miniCost),
    duration: countOf(rule.duration, '有效时长错误'),
    effectiveType: Number(rule.effectiveType) === 2 ? 2 : 1,
    effectiveDate:
      /^\d{4}-\d\d-\d\d$/.test(rule.effectiveDate) && Date.parse(rule.effectiveDate) ? rule.effectiveDate : '',
    effectiveDays: countOf(rule.effectiveDays || 0, '生效天数错误'),
  }))
}

/** Where they can be used, as a form sends it. */
export function scopeOf(sent: { [Key in keyof HbScope]?: string }): HbScope {
  const scopeType = oneOf(sent.scopeType ?? 1, [1, 2, 3])
  const chosen = String(sent.scopeValue ?? '').split(',')
  const scopeValue = scopeType === 1 ? '' : chosen.map(Number).filter(Boolean).join(',')
  const scope = { scopeType, scopeValue, specialApplicable: Number(sent.specialApplicable) ? 1 : 0 }
  const wrong = wrongScope(scope)
  return wrong ? refuse(wrong) : scope
}

interface Occasion extends Partial<HbScope> {
  /** One of `GetType`. */
  getType: number
  batchId?: number
  ruleId?: number
  remark?: string
}

/** Gives a customer the red packets of one kind: `hbNum` of them, else one. Every way of giving them ends here. */
export function giveRedPacket(
  shop: ShopBooks,
  { id: customId }: Customer,
  setting: Partial<HbSetting> & Pick<HbSetting, 'hbAmount'>,
  { getType, batchId = 0, ruleId = 0, remark = '', ...scope }: Occasion,
): RedPacket[] {
  const beginTime = startOf(setting)
  const duration = Number(setting.duration) || 0
  const scopeText = scopeTextOf(shop, scope)
  const given = Array.from({ length: Number(setting.hbNum ?? 1) }, () => ({
    id: newId(),
    customId,
    name: setting.name || '红包',
    amount: Number(setting.hbAmount),
    minConsume: Number(setting.miniCost) || 0,
    status: 0,
    getType,
    batchId,
    ruleId,
    remark,
    ...everywhere,
    ...scope,
    scopeText,
    beginTime,
    endTime: duration ? beginTime + duration * day : neverEnds,
    duration,
    createdAt: nowText(),
    orderId: 0,
  }))
  shop.redPackets.push(...given)
  return given
}
