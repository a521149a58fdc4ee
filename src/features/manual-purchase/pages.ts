/*
 * Lists the pages of manual purchasing for the app's page table, each with its path, its title and
 * a function that loads its component.
 */
import type { PageRow } from '@/app/pages'

/**
 * The dynamic imports run when `load` is called, so a page's code isn't fetched before that. Keep
 * the paths as they are: links from outside the app may hold them.
 */
export const pages: PageRow[] = [
  { path: '/pagesPurchase/add', title: '新增采购单', pullDown: true, load: () => import('./pages/PurchaseEntry.vue') },
  { path: '/pagesPurchase/details', title: '确认订单', load: () => import('./pages/PurchaseConfirm.vue') },
  { path: '/pagesPurchase/info', title: '订单详情', pullDown: true, load: () => import('./pages/PurchaseInfo.vue') },
  { path: '/pagesPurchase/addCg', title: '新增采购', load: () => import('./pages/SupplierEntry.vue') },
  { path: '/pagesPurchase/addCgConfirm', title: '确认订单', load: () => import('./pages/SupplierConfirm.vue') },
  // Nothing in the app leads here, but links, codes and notices may.
  { path: '/pagesPurchase/result', title: '结果', load: () => import('./pages/StockInDone.vue') },
  { path: '/pagesPurchase/addCgResult', title: '结果', load: () => import('./pages/SalePrices.vue') },
  { path: '/pagesPurchase/cosNext', title: '下一步', pullDown: true, load: () => import('./pages/SelectionBill.vue') },
]
