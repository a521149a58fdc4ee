import type { PageRow } from '@/app/pages'

export const pages: PageRow[] = [
  { path: '/admin/order/refund', title: '退款', load: () => import('./pages/OrderRefund.vue') },
  { path: '/admin/order/refundDetail', title: '售后详情', load: () => import('./pages/RefundDetail.vue') },
  { path: '/admin/order/refundList', title: '售后记录', load: () => import('./pages/OrderRefunds.vue') },
]
