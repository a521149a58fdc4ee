import type { PageRow } from '@/app/pages'

export const pages: PageRow[] = [
  { path: '/admin/billing/affirm', title: '确认订单信息', load: () => import('./pages/BillConfirm.vue') },
  { path: '/admin/billing/customerAffirm', title: '确认下单', load: () => import('./pages/CustomerOrderConfirm.vue') },
]
