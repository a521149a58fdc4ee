import { rowOf } from '@/app/pages'
import { pageTo } from '@/app/pageTo'

/** Shows a settlement bill that has to be finished first: all of it, or at least where it is paid. */
export async function openBill(id: number, { salt, replaces }: { salt?: string; replaces?: boolean } = {}) {
  const whole = '/admin/clear/info'
  const url = (await rowOf(whole)) ? whole : '/pagesPurchase/gatherPay'
  pageTo({ url, query: { id, salt }, type: replaces ? 2 : 1 })
}
