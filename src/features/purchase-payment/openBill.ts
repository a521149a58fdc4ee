import { pageTo } from '@/app/pageTo'

/** Shows a settlement bill of the shop that has to be finished first. The salt of its supplier opens no bill. */
export const openBill = (id: number, { replaces = false } = {}) =>
  pageTo({ url: '/admin/clear/info', query: { id }, type: replaces ? 2 : 1 })
