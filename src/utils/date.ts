type Time = number | string | Date | null | undefined

const weekdays = ['日', '一', '二', '三', '四', '五', '六']

/**
 * Formats a time in seconds (or milliseconds, with the flag) in the phone's time zone.
 * Letters: Y year, M month, D day, H hour, h hour of 12, m minute, s second, q quarter, S millisecond,
 * EE "周四", EEE "星期四". Only the first run of each letter counts. A time that is missing or none gives "".
 */
export function $formatDate(time: Time, pattern = 'YYYY-MM-DD HH:mm', inMilliseconds = false): string {
  if (time === null || time === '') return ''
  const date = time instanceof Date ? time : new Date(Number(time) * (inMilliseconds ? 1 : 1000))
  if (Number.isNaN(date.getTime())) return ''
  const put = (text: string, letter: string, value: (run: string) => string) =>
    text.replace(new RegExp(`${letter}+`), value)
  const numbers: [string, number][] = [
    ['M', date.getMonth() + 1],
    ['D', date.getDate()],
    ['h', date.getHours() % 12 || 12],
    ['H', date.getHours()],
    ['m', date.getMinutes()],
    ['s', date.getSeconds()],
    ['q', Math.floor(date.getMonth() / 3) + 1],
  ]
  let text = put(pattern, 'Y', (run) => String(date.getFullYear()).slice(-run.length))
  text = put(text, 'E', (run) => (run.length > 2 ? '星期' : run.length > 1 ? '周' : '') + weekdays[date.getDay()])
  for (const [letter, value] of numbers) {
    text = put(text, letter, (run) => (run.length > 1 ? String(value).padStart(2, '0') : String(value)))
  }
  return text.replace('S', String(date.getMilliseconds()))
}

/** The same with patterns such as "yyyy-MM-dd hh:mm:ss", where hh counts to 24. */
export function getFormatDate(time: Time, pattern: string, inMilliseconds = false): string {
  if (!Number(time)) return ''
  const own = pattern.replace(/y+/, (run) => run.toUpperCase()).replace(/d+/, (run) => run.toUpperCase())
  return $formatDate(
    time,
    own.replace(/h+/, (run) => run.toUpperCase()),
    inMilliseconds,
  )
}

/** "MM-DD HH:mm" of a time as the backend writes it. */
export const shortDateTime = (time?: string): string => time?.slice(5, 16) ?? ''

/** A day as forms and the backend write it. */
export const day = (date: Date = new Date()): string => $formatDate(date, 'YYYY-MM-DD')

/** "2025年3月" from "2025-03". */
export function monthLabel(month: string): string {
  const [year, number] = month.split('-')
  return number ? `${year}年${Number(number)}月` : month || '选择月份'
}
