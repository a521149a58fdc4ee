import { pageTo } from '@/app/pageTo'

/** Shows a settlement bill that has to be finished first. */
export const openBill = (id: number, { salt, replaces }: { salt?: string; replaces?: boolean } = {}) =>
  pageTo({ url: '/admin/clear/info', query: { id, salt }, type: replaces ? 2 : 1 })
