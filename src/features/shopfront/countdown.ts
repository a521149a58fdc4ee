/** What is left of an offer, by the phone's clock; nothing before it begins and once it has ended. */
export function countdown(start: unknown, end: unknown, now = Date.now()) {
  const [from, to] = [start, end].map((time) => Number.parseInt(String(time)) || 0) as [number, number]
  const seconds = Math.floor(now / 1000)
  if (!from || !to || seconds < from || seconds >= to) return undefined
  const left = to - seconds
  const two = (number: number) => String(Math.floor(number)).padStart(2, '0')
  return {
    days: left >= 86_400 ? two(left / 86_400) : '',
    clock: [(left % 86_400) / 3600, (left % 3600) / 60, left % 60].map(two),
  }
}

/** "9999", and "1.2万+". */
export function soldText(sold: unknown): string {
  const number = Number.parseInt(String(sold)) || 0
  return number < 10_000 ? String(number) : `${(number / 10_000).toFixed(1)}万+`
}

/** Goods in a row: 1, 2 or 3. */
export const columnsOf = (cols: unknown): number => {
  const number = Number.parseInt(String(cols))
  return number === 1 || number === 2 ? number : 3
}
