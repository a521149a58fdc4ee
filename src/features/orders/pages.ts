/*
 * Ties the paths of the order pages to their titles and components, which are imported when `load`
 * is called. Several paths share a title, and both result paths load the same component, so only
 * the path tells the rows apart.
 */
import type { PageRow } from '@/app/pages'

/**
 * Paths start with either /admin/order or /pagesOrder, so code that looks for order pages can't go
 * by one prefix. The first row alone sets `pullDown`.
 */
export const pages: PageRow[] = [
  { path: '/admin/order/detail', title: '详情', pullDown: true, load: () => import('./pages/OrderDetail.vue') },
  { path: '/admin/order/modify', title: '修改', load: () => import('./pages/ModifyOrder.vue') },
  { path: '/admin/order/itemOrder', title: '订单列表', load: () => import('./pages/OrderList.vue') },
  { path: '/pagesOrder/select', title: '重选花材', load: () => import('./pages/ReselectFlowers.vue') },
  { path: '/admin/order/addOrder', title: '开单', load: () => import('./pages/GoodsOrder.vue') },
  { path: '/admin/order/addOrderConfirm', title: '确认', load: () => import('./pages/GoodsOrderConfirm.vue') },
  { path: '/admin/order/addOrderResult', title: '结果', load: () => import('./pages/OrderDone.vue') },
  { path: '/admin/order/workOrderResult', title: '结果', load: () => import('./pages/OrderDone.vue') },
  // Nothing in the app leads here, but links, codes and notices may.
  { path: '/admin/order/info', title: '详情', load: () => import('./pages/OrderInfo.vue') },
  { path: '/pagesOrder/detail', title: '订单详情', load: () => import('./pages/OrderSheet.vue') },
  { path: '/admin/order/workOrder', title: '开单', load: () => import('./pages/BouquetOrder.vue') },
]
