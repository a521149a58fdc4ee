import type { Customer } from '../../src/records/customer'
import { GetType } from '../../src/records/redPacket'
import type { AutoHbRule } from '../../src/records/redPacketRules'
import { every, state, stored, type ShopBooks } from '../shop'
import { now, timeText } from '../time'
import { giveRedPacket } from './redPackets'

interface HeldRule extends AutoHbRule {
  id: number
  savedAt: string
  /** The last month whose member day has been, "2026-12". */
  sentMonth: string
}

/** At most one of each kind. */
export const autoRules = stored('autoPacketRules', (): HeldRule[] => [])

const getTypes = [0, GetType.newCustomer, GetType.invited, GetType.recalled, GetType.memberDay]

function give(shop: ShopBooks, { id: ruleId, type, rules, ...rule }: HeldRule, customer: Customer) {
  const { scopeType, scopeValue, specialApplicable } = rule
  for (const setting of rules) {
    giveRedPacket(shop, customer, setting, {
      getType: getTypes[type]!,
      ruleId,
      scopeType,
      scopeValue,
      specialApplicable,
    })
  }
}

const ruleOn = (shop: ShopBooks, type: number) =>
  autoRules(shop).find((rule) => rule.type === type && rule.status === 1)

/** What a customer gets who has just become one. */
export function welcome(shop: ShopBooks, customer: Customer) {
  const rule = ruleOn(shop, 1)
  if (rule) give(shop, rule, customer)
}

export function welcomeInvited(shop: ShopBooks, customer: Customer) {
  const rule = ruleOn(shop, 2)
  if (rule) give(shop, rule, customer)
}

/** Those who can be given something: nobody is behind the record of walk-in customers. */
const people = ({ customers, info }: ShopBooks) =>
  customers.filter(({ id, delStatus }) => !delStatus && id !== info.defaultCustomId)

/** Calls back everybody who has stayed away for so long, once until they buy again. */
function recall(shop: ShopBooks, rule: HeldRule) {
  const since = new Date(now())
  since.setDate(since.getDate() - Number(rule.extra.recallDays))
  const limit = timeText(since)
  const called = new Map<number, string>()
  for (const { ruleId, customId, createdAt } of shop.redPackets) if (ruleId === rule.id) called.set(customId, createdAt)
  for (const customer of people(shop)) {
    const last = customer.lastBuyTime || customer.addTime
    if (last <= limit && !((called.get(customer.id) ?? '') > last)) give(shop, rule, customer)
  }
}

/** A member day that was over when its rule was saved waits for the next month. */
function keepMemberDay(shop: ShopBooks, rule: HeldRule) {
  const time = timeText(now())
  const month = time.slice(0, 7)
  const { sendDay, sendTime, targetType } = rule.extra
  const due = `${month}-${String(sendDay).padStart(2, '0')} ${sendTime}:00`
  if (time < due || rule.savedAt > due || rule.sentMonth === month) return
  rule.sentMonth = month
  for (const customer of people(shop)) if (targetType !== 2 || customer.vip) give(shop, rule, customer)
}

export function sendDuePackets(shop: ShopBooks) {
  const [away, memberDay] = [ruleOn(shop, 3), ruleOn(shop, 4)]
  if (away) recall(shop, away)
  if (memberDay) keepMemberDay(shop, memberDay)
}

every(30_000, () => state.shops.forEach(sendDuePackets))
