import type { PageRow } from '@/app/pages'

export const pages: PageRow[] = [
  { path: '/pagesPurchase/ghsProduct', title: '采购花材', load: () => import('./pages/SupplierStore.vue') },
]
