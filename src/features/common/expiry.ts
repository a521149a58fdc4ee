import { $formatDate } from '@/utils/date'

/** The day until which an account runs; the backend gives it as a time or in seconds. */
export function expiryText(deadline: string | number | null | undefined): string {
  const text = String(deadline ?? '')
  return /^\d+$/.test(text) ? $formatDate(text, 'YYYY-MM-DD') : text.split(' ')[0]!
}
