import { $formatDate } from '../../src/utils/date'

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

export const timeText = (date: Date) => $formatDate(date, 'YYYY-MM-DD HH:mm:ss')

/** So many minutes ago, as records write a time. */
export const minutesAgo = (minutes: number) => timeText(new Date(Date.now() - minutes * 60_000))

/** A time of day, so many days ago; never in the future. */
export function daysAgo(days: number, hour: number, minute: number): string {
  const now = new Date()
  const date = new Date(now.getFullYear(), now.getMonth(), now.getDate() - days, hour, minute)
  return timeText(date < now ? date : now)
}
