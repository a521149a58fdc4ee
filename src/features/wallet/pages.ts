import type { PageRow } from '@/app/pages'

export const pages: PageRow[] = [
  { path: '/admin/clear/list', title: '结账单', load: () => import('./pages/Bills.vue') },
  { path: '/admin/clear/info', title: '详情', load: () => import('./pages/BillDetail.vue') },
  { path: '/admin/clear/alipay', title: '付款', load: () => import('./pages/PayBillByAlipay.vue') },
]
