import { isMoney } from '../utils/check'
import { type Code, texts } from './codes'
import type { HbScope, HbSetting, RedPacket } from './redPacket'

/** The texts of `GetType`. */
export const getTypeNames = ['新客红包', '赠送红包', '充值送红包', '受邀新客红包', '沉睡召回红包', '会员日红包']
export const getTypeText = texts(Object.fromEntries(getTypeNames.entries()), '未知红包')

export const newScope = (): HbScope => ({ scopeType: 1, scopeValue: '', specialApplicable: 0 })

export const newSetting = (): HbSetting => ({
  name: '',
  hbAmount: '',
  hbNum: 1,
  miniCost: '',
  duration: '',
  effectiveType: 1,
  effectiveDate: '',
  effectiveDays: 0,
})

const isAmount = (value: Code) => /^\d+(\.\d*)?$/.test(String(value).trim())
/** An amount in whole cents; amount fields leave the point of "12." standing. */
export const inCents = (value: Code) => isMoney(String(value).trim().replace(/\.$/, ''))
export const isWhole = (value: Code, least: number) => /^\d+$/.test(String(value).trim()) && Number(value) >= least

/** What is wrong with the red packets that somebody has typed, or an empty text. */
export function wrongSetting(rules: HbSetting[]): string {
  for (const [at, { hbAmount, miniCost, hbNum, duration }] of rules.entries()) {
    const checks: [boolean, string][] = [
      [isAmount(hbAmount) && Number(hbAmount) > 0, '请输入正确金额'],
      [isAmount(miniCost), '请输入最低消费'],
      [isWhole(hbNum, 1), '发放数量必须为正整数'],
      [isWhole(duration, 0), '有效时长必须为非负整数'],
      [inCents(hbAmount) && inCents(miniCost), '金额最多保留两位小数'],
    ]
    const wrong = checks.find(([passes]) => !passes)
    if (wrong) return `第${at + 1}个红包${wrong[1]}`
  }
  return ''
}

export function wrongScope({ scopeType, scopeValue }: HbScope): string {
  if (scopeType === 1 || scopeValue) return ''
  return scopeType === 2 ? '请选择花束分类' : '请选择花束商品'
}

export interface HbListQuery {
  page?: Code
  customId?: Code
  beginDate?: string
  endDate?: string
  getType?: Code
  status?: Code
}

/** How many of the red packets are in which state, whatever the tab. */
export interface HbCounts {
  all: number
  unUse: number
  used: number
  expired: number
}

export interface HbRow extends RedPacket {
  customName: string
  getTypeName: string
}

export interface HbStatQuery {
  /** "today", "7", "30" or "custom". */
  dateType: string
  beginDate: string
  endDate: string
  getType: Code
}

/** Red packets for customers who were chosen by hand. */
export interface HbSend extends HbScope {
  customs: { id: Code; customId: Code; userId: Code; name: string }[]
  rules: HbSetting[]
  remark: string
  requestId?: string
}

/** When an automatic rule gives its red packets. */
export interface HbOccasion {
  /** Days without an order, for those who are called back. */
  recallDays: Code
  /** The member day: the day of each month, "09:00", and for whom, 1 all, 2 members. */
  sendDay: number
  sendTime: string
  targetType: number
}

/** Red packets that go out by themselves. Kinds: 1 new customers, 2 invited ones, 3 those who stay away, 4 member day. */
export interface AutoHbRule extends HbScope {
  type: number
  status: number
  rules: HbSetting[]
  extra: Partial<HbOccasion> & Record<string, unknown>
}

/** The red packets that a recharge of at least this amount brings. */
export interface RechargeHbRule {
  id: number
  amount: Code
  rules: (HbSetting & { id?: number })[]
}

export interface RechargeHbRow {
  id: number
  amount: Code
  num: number
  allHbAmount: Code
}

/** What a recharge brings beside the money. */
export interface RechargeSetting {
  /** 1: a recharge of `vipAmount` makes a member. */
  isVipMember: number
  vipAmount: Code
  /** 0 nothing, 1 money, 2 red packets. */
  rechargeRule: number
  /** 0: such a red packet pays only what is paid from the balance. */
  hbPayable: number
  rechargeRemark: string
}

export interface RechargeTier {
  id: number
  recharge: Code
  give: Code
}
