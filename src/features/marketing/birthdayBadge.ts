import type { BirthdayGift } from '@/records/birthday'

/** Whoever was not told before the birthday need not be told any more this year; who can be notified always shows it. */
export function isBadgeShown(
  gift: Pick<BirthdayGift, 'statusName' | 'canNotify' | 'birthdayDisplay'>,
  now = new Date(),
) {
  if (gift.statusName !== '待通知' || gift.canNotify) return true
  const [, month, day] = /(\d{1,2})月(\d{1,2})日/.exec(gift.birthdayDisplay) ?? []
  if (!month) return true
  return Number(month) * 100 + Number(day) >= (now.getMonth() + 1) * 100 + now.getDate()
}
