import type { PageRow } from '@/app/pages'

export const pages: PageRow[] = [
  { path: '/admin/billing/forwardResult', title: '退款结果', load: () => import('./pages/ForwardResult.vue') },
  {
    path: '/admin/billing/freeRefundList',
    title: '退款/售后',
    pullDown: true,
    load: () => import('./pages/RefundRegister.vue'),
  },
  { path: '/admin/billing/freeRefundDetail', title: '退款详情', load: () => import('./pages/FreeRefundDetail.vue') },
]
