import type { HbSetting } from '@/records/redPacket'
import { type AutoHbRule, type HbOccasion, isWhole, newSetting } from '@/records/redPacketRules'

/** What the backend keeps as JSON comes as text or as it is; undefined for what can't be read. */
function structure(saved: unknown): unknown {
  if (typeof saved !== 'string') return saved ?? undefined
  try {
    return saved ? JSON.parse(saved) : undefined
  } catch {
    return undefined
  }
}

/** Saved red packets, each with all its fields. Undefined when they can't be read: they must not be saved over. */
export function settingsFrom<Setting extends HbSetting>(saved: unknown): Setting[] | undefined {
  if (!saved) return []
  const rules = structure(saved)
  if (!Array.isArray(rules)) return undefined
  return rules.map((rule) => ({
    ...newSetting(),
    ...rule,
    effectiveType: Number(rule.effectiveType) === 2 ? 2 : 1,
  }))
}

/** Rules of other times have other names for the same. */
export function occasionFrom(saved: unknown): HbOccasion {
  const extra = (structure(saved) ?? {}) as Record<string, any>
  return {
    recallDays: extra.recallDays ?? extra.unOrderDays ?? '',
    sendDay: Number(extra.sendDay ?? extra.monthDay) || 1,
    sendTime: extra.sendTime ?? '09:00',
    targetType: Number(extra.target ?? extra.targetType ?? extra.sendObject) || 1,
  }
}

/** The occasion under all names by which it is read. */
export const occasionSent = ({ recallDays, sendDay, sendTime, targetType }: HbOccasion): AutoHbRule['extra'] => ({
  recallDays,
  sendDay,
  sendTime,
  targetType,
  unOrderDays: recallDays,
  monthDay: sendDay,
  target: targetType,
  sendObject: targetType,
})

export function wrongOccasion(type: number, { recallDays, sendTime }: HbOccasion): string {
  if (type === 3 && !isWhole(recallDays, 1)) return '未下单时长必须为正整数'
  return type === 4 && !sendTime ? '请选择发送时间' : ''
}
