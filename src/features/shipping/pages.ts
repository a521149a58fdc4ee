import type { PageRow } from '@/app/pages'

export const pages: PageRow[] = [
  { path: '/pagesOrder/ship', title: '发货', load: () => import('./pages/OrderShipping.vue') },
  { path: '/pagesOrder/shipInfo', title: '发货', load: () => import('./pages/ShipInfo.vue') },
  { path: '/admin/order/ship', title: '发货', load: () => import('./pages/Fulfilment.vue') },
  { path: '/admin/order/fill-form', title: '填写收花人', load: () => import('./pages/ReceiverForm.vue') },
]
