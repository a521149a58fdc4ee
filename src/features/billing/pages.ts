/*
 * Ties the paths of the billing pages to their titles and to components that are imported on
 * demand.
 */
import type { PageRow } from '@/app/pages'

/**
 * Four rows share the title 开单 and differ by path alone. useBill opens '/admin/item/xj' by its
 * literal path, so renaming it here breaks the colour pick.
 */
export const pages: PageRow[] = [
  { path: '/admin/billing/index2', title: '开单', load: () => import('./pages/CounterBilling.vue') },
  { path: '/admin/billing/hs', title: '开单', load: () => import('./pages/BouquetBilling.vue') },
  { path: '/admin/billing/index', title: '开单', load: () => import('./pages/CatalogueBilling.vue') },
  { path: '/admin/billing/customerPlace', title: '开单', load: () => import('./pages/CustomerPlace.vue') },
  { path: '/admin/item/xj', title: '请选择颜色', load: () => import('./pages/ColourPick.vue') },
  // Nothing in the app leads here, but links, codes and notices may.
  { path: '/admin/billing/priceChange', title: '改价', pullDown: true, load: () => import('./pages/PriceChange.vue') },
]
