import { timeText } from '../time'

/** The same numbers at every start, so that the demo shop and the tests can count on it. */
export function dice(seed: number) {
  const next = () => {
    seed = (seed + 0x6d2b79f5) | 0
    let mixed = Math.imul(seed ^ (seed >>> 15), 1 | seed)
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 4294967296
  }
  return {
    chance: (share: number) => next() < share,
    /** A whole number from `low` to `high`, both included. */
    between: (low: number, high: number) => low + Math.floor(next() * (high - low + 1)),
    pick: <T>(list: readonly T[]): T => list[Math.floor(next() * list.length)]!,
  }
}

export type Dice = ReturnType<typeof dice>

/** A time of day, so many days ago; what has happened is never in the future. */
export function dateAgo(days: number, hour = 12, minute = 0): Date {
  const now = new Date()
  const date = new Date(now.getFullYear(), now.getMonth(), now.getDate() - days, hour, minute)
  return days >= 0 && date > now ? now : date
}

/** Today since the shop opened at eight, 0 the beginning and 1 now. At night the day has only begun. */
export function earlierToday(share: number): Date {
  const now = Date.now()
  const midnight = new Date().setHours(0, 0, 0, 0)
  const opened = now - midnight > 9 * 3600_000 ? midnight + 8 * 3600_000 : midnight
  return new Date(opened + (now - opened) * share)
}

/** So many minutes ago, up to an hour; sooner while the day has not been that long. */
export function minutesAgo(minutes: number): Date {
  const now = Date.now()
  const day = now - new Date().setHours(0, 0, 0, 0)
  return new Date(now - minutes * Math.min(60_000, day / 60))
}

export const daysAgo = (days: number, hour: number, minute: number): string => timeText(dateAgo(days, hour, minute))
