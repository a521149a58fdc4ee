import type { PageRow } from '@/app/pages'

export const pages: PageRow[] = [
  { path: '/pagesPurchase/shopping', title: '采购', pullDown: true, load: () => import('./pages/PurchaseList.vue') },
  { path: '/pagesPurchase/selectGhs', title: '选择供货商', load: () => import('./pages/SupplierPicker.vue') },
  {
    path: '/pagesPurchase/purDetails',
    title: '采购详情',
    pullDown: true,
    load: () => import('./pages/PurchaseDetail.vue'),
  },
]
