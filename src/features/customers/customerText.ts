import { type Customer, noBirthday } from '@/records/customer'

/** "3月8日", "农历 3月8日（2026-04-24）" with the day on which it next falls; empty when none is known. */
export function birthdayText({ lunar, birthdayMonth, birthdayDate, birthday }: Customer): string {
  if (!(Number(birthdayMonth) > 0)) return ''
  const date = `${birthdayMonth}月${birthdayDate}日`
  if (Number(lunar) !== 1) return date
  return `农历 ${date}${birthday && birthday !== noBirthday ? `（${birthday}）` : ''}`
}

/** "139****5678"; a short number is shown whole. */
export const maskMobile = (mobile?: string): string =>
  !mobile ? '-' : mobile.length < 7 ? mobile : `${mobile.slice(0, 3)}****${mobile.slice(-4)}`
