/*
 * Ties each shipping path to its title and to the page that it opens. The imports stand inside
 * functions, so a page's module is fetched when its load is called and not when this table is
 * read. Titles repeat, as 发货 does, which leaves the path to tell rows apart.
 */
import type { PageRow } from '@/app/pages'

export const pages: PageRow[] = [
  { path: '/pagesOrder/ship', title: '发货', load: () => import('./pages/OrderShipping.vue') },
  { path: '/pagesOrder/shipInfo', title: '发货', load: () => import('./pages/ShipInfo.vue') },
  { path: '/admin/order/ship', title: '发货', load: () => import('./pages/Fulfilment.vue') },
  { path: '/admin/order/fill-form', title: '填写收花人', load: () => import('./pages/ReceiverForm.vue') },
  { path: '/admin/delivery/allDelivery', title: '配送平台报价', load: () => import('./pages/PlatformQuotes.vue') },
  { path: '/admin/delivery/deliveryManage', title: '绑定跑腿', load: () => import('./pages/PlatformBinding.vue') },
  { path: '/admin/delivery/shopDetail', title: '门店', load: () => import('./pages/PlatformStores.vue') },
  { path: '/admin/home/psMethod', title: '配送方式', load: () => import('./pages/DeliveryMethods.vue') },
  // Nothing in the app leads here, but links, codes and notices may.
  { path: '/admin/express/create', title: '呼叫跑腿', load: () => import('./pages/RunnerCall.vue') },
  { path: '/admin/express/success', title: '配送成功', load: () => import('./pages/RunnerOrder.vue') },
]
