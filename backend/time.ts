import { $formatDate } from '../src/utils/date'

let stopped: Date | undefined

/** The time by which records are written. */
export const now = (): Date => stopped ?? new Date()

/** Does something as if it were another time: the demo shop's past is played through the shop's own rules. */
export function at<T>(time: Date, act: () => T): T {
  stopped = time
  try {
    return act()
  } finally {
    stopped = undefined
  }
}

export const isReplayed = (): boolean => stopped !== undefined

/** A time as records write it. */
export const timeText = (date: Date): string => $formatDate(date, 'YYYY-MM-DD HH:mm:ss')

export const nowText = (): string => timeText(now())

/** The number of a record on paper: when it was made, and its own number, so that no two are alike. */
export const snOf = (kind: string, id: number): string =>
  kind + nowText().replace(/\D/g, '').slice(2) + String(id % 1_000_000).padStart(6, '0')

/** So many seconds are left until a time that a record names. */
export const secondsTo = (time: string): number =>
  Math.max(0, Math.round((new Date(time.replace(' ', 'T')).getTime() - now().getTime()) / 1000))
