import type { PageRow } from '@/app/pages'

export const pages: PageRow[] = [
  { path: '/admin/item/list2', title: '绿植花材', load: () => import('./pages/MaterialWork.vue') },
]
