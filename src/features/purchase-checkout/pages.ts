/*
 * Four paths for confirming a purchase share one title, and each imports a component of its own
 * only when `load` is called.
 */
import type { PageRow } from '@/app/pages'

const title = '确认订单信息'

export const pages: PageRow[] = [
  { path: '/admin/billing/affirmGhs', title, load: () => import('./pages/StandardConfirm.vue') },
  { path: '/admin/billing/affirmDn', title, load: () => import('./pages/CarrierConfirm.vue') },
  { path: '/admin/billing/affirmSh', title, load: () => import('./pages/MethodConfirm.vue') },
  { path: '/admin/billing/affirmGhsBook', title, load: () => import('./pages/BookingConfirm.vue') },
]
