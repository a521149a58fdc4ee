import type { FreezeChange } from '@/records/account'

/** "03-08 12:00" from "2026-03-08 12:00:00". */
export const formatRowTime = (time = ''): string => (time.length < 16 ? time : time.slice(5, 16))

/** With its sign, and without trailing zeros. */
export function formatRowAmount({ amount, io }: { amount: string | number; io: string | number }): string {
  const number = parseFloat(String(amount))
  if (Number.isNaN(number)) return String(amount)
  if (Number(io) !== 0) return `+${number}`
  return number > 0 ? `-${number}` : String(number)
}

const withoutOrder = [4, 20, 66, 79, 80, 82]

/** Whether a frozen amount belongs to an order that can be opened. */
export const canGoDetail = ({ io, relateId, capitalType, event = '' }: Partial<FreezeChange>): boolean =>
  Number(io) === 1 &&
  Boolean(Number(relateId)) &&
  !withoutOrder.includes(Number(capitalType)) &&
  !/充值|扫码|结账/.test(event)
