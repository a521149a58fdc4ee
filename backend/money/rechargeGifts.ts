import type { Customer } from '../../src/records/customer'
import { GetType, type RedPacket } from '../../src/records/redPacket'
import type { RechargeHbRule, RechargeSetting, RechargeTier } from '../../src/records/redPacketRules'
import { joinByRecharge } from '../people/levels'
import { newId, stored, type ShopBooks } from '../shop'
import { giveRedPacket, seconds } from './redPackets'

export const rechargeSetting = stored('rechargeSetting', (): RechargeSetting => ({
  isVipMember: 0,
  vipAmount: -1,
  rechargeRule: 0,
  hbPayable: 0,
  rechargeRemark: '',
}))

/** Five from the start: the page that fills them adds none. */
export const rechargeTiers = stored('rechargeTiers', (): RechargeTier[] =>
  Array.from({ length: 5 }, () => ({ id: newId(), recharge: '', give: '' })),
)

export const rechargeRules = stored('rechargePacketRules', (): RechargeHbRule[] => [])

/** The highest that an amount reaches: it counts alone. */
const reached = <Row>(rows: Row[], least: (row: Row) => number, amount: number) =>
  rows.filter((row) => least(row) > 0 && least(row) <= amount).sort((a, b) => least(b) - least(a))[0]

/** The money that comes on top of a recharge. Whoever owes gets none. */
export function giftMoney(shop: ShopBooks, { debtAmount }: Customer, amount: number): number {
  if (rechargeSetting(shop).rechargeRule !== 1 || debtAmount > 0) return 0
  return Number(reached(rechargeTiers(shop), ({ recharge }) => Number(recharge), amount)?.give) || 0
}

/** What else a recharge brings: red packets, and a membership. */
export function rewardRecharge(shop: ShopBooks, customer: Customer, amount: number, batchId: number, staff: string) {
  const { isVipMember, vipAmount, rechargeRule } = rechargeSetting(shop)
  if (isVipMember && amount >= Number(vipAmount)) joinByRecharge(shop, customer, staff)
  const rule = rechargeRule === 2 && reached(rechargeRules(shop), (row) => Number(row.amount), amount)
  if (!rule) return
  for (const setting of rule.rules) {
    giveRedPacket(shop, customer, setting, { getType: GetType.recharge, batchId, ruleId: rule.id })
  }
}

/** With its recharge a red packet ends, too. One that is spent stays so, but does not come back with its order. */
export function withdrawRewards({ redPackets }: ShopBooks, batchId: number) {
  const given = redPackets.filter((packet) => packet.getType === GetType.recharge && packet.batchId === batchId)
  for (const packet of given) packet.endTime = Math.min(packet.endTime, seconds())
}

/** What a recharge has given comes off what is paid from the balance, unless the shop allows more. */
export const isForBalance = (shop: ShopBooks, { getType }: RedPacket): boolean =>
  getType === GetType.recharge && !rechargeSetting(shop).hbPayable
