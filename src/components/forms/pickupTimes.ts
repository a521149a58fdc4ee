import { $formatDate, day } from '@/utils/date'

/** When a runner fetches the goods: at once, or later today or tomorrow. */
export interface PickupTime {
  label: string
  /** "YYYY-MM-DD HH:mm" */
  value: string
}

export const pickupNow = (): PickupTime => ({ label: '立即取件', value: $formatDate(new Date(), 'YYYY-MM-DD HH:mm') })

const atOnce = -1
const tenMinuteSteps = [0, 10, 20, 30, 40, 50]

function hoursOf(dayAt: number, opened: Date): number[] {
  // In the last ten minutes of an hour the next one is too soon.
  const first = dayAt ? 0 : opened.getHours() + (opened.getMinutes() < 50 ? 1 : 2)
  const hours = Array.from({ length: Math.max(0, 24 - first) }, (_, at) => first + at)
  return dayAt ? hours : [atOnce, ...hours]
}

/** The wheels' first position: at once, or tomorrow when nothing is left of today. */
export const firstPickup = (opened: Date): number[] => (hoursOf(0, opened).length > 1 ? [0, 0, 0] : [1, 0, 0])

/** The choices of the three wheels, with the first two of them at these places. */
export function pickupWheels([dayAt = 0, hourAt = 0]: number[], opened: Date): string[][] {
  const hours = hoursOf(dayAt, opened)
  return [
    ['今天', '明天'],
    hours.map((hour) => (hour === atOnce ? '立即' : `${hour}时`)),
    (hours[hourAt] ?? hours[0]) === atOnce ? [''] : tenMinuteSteps.map((minute) => `${minute}分`),
  ]
}

export function pickupAt([dayAt = 0, hourAt = 0, minuteAt = 0]: number[], opened: Date): PickupTime {
  const hour = hoursOf(dayAt, opened)[hourAt] ?? atOnce
  if (hour === atOnce) return pickupNow()
  const date = day(new Date(opened.getFullYear(), opened.getMonth(), opened.getDate() + dayAt))
  const time = [hour, tenMinuteSteps[minuteAt] ?? 0].map((part) => String(part).padStart(2, '0')).join(':')
  return { label: `${date} ${time}`, value: `${date} ${time}` }
}
