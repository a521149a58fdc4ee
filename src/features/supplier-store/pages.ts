/*
 * Routes of the supplier store. Each row ties a path to a title and a dynamic import, so a page's
 * component is fetched when its loader runs, not together with this table. Other code reaches the
 * pages by path, as pickColours does with '/pagesPurchase/xj' and openDetail with
 * '/admin/ghsProduct/detail', so a path changed here has to change there too.
 */
import type { PageRow } from '@/app/pages'

export const pages: PageRow[] = [
  { path: '/pagesPurchase/ghsProduct', title: '采购花材', load: () => import('./pages/SupplierStore.vue') },
  { path: '/pagesPurchase/bookProduct', title: '预订花材', load: () => import('./pages/Booking.vue') },
  { path: '/pagesPurchase/bookProduct2', title: '预订花材', load: () => import('./pages/PlainBooking.vue') },
  { path: '/pagesPurchase/xj', title: '请选择颜色', load: () => import('./pages/SupplierColours.vue') },
  { path: '/pagesPurchase/level', title: '会员等级', load: () => import('./pages/SupplierLevels.vue') },
  { path: '/pagesPurchase/ghsNoticeDetail', title: '公告详情', load: () => import('./pages/SupplierNotice.vue') },
  { path: '/pagesPurchase/readMe', title: '购买须知', load: () => import('./pages/BuyingNotes.vue') },
  { path: '/pagesPurchase/bookReadMe', title: '预订须知', load: () => import('./pages/BookingNotes.vue') },
  {
    path: '/admin/ghsProduct/detail',
    title: '详情',
    pullDown: true,
    load: () => import('./pages/SupplierGoods.vue'),
  },
  // Nothing in the app leads here, but links, codes and notices may.
  { path: '/pagesPurchase/ghsProduct2', title: '采购花材', load: () => import('./pages/PlainStore.vue') },
  { path: '/pagesPurchase/bookExplain', title: '预订说明', load: () => import('./pages/BookingTerms.vue') },
]
