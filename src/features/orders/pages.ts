import type { PageRow } from '@/app/pages'

export const pages: PageRow[] = [
  { path: '/admin/order/detail', title: '详情', pullDown: true, load: () => import('./pages/OrderDetail.vue') },
  { path: '/admin/order/modify', title: '修改', load: () => import('./pages/ModifyOrder.vue') },
  { path: '/admin/order/info', title: '详情', load: () => import('./pages/OrderInfo.vue') },
]
