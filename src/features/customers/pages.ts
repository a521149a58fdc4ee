import type { PageRow } from '@/app/pages'

export const pages: PageRow[] = [
  { path: '/admin/custom/selectCustom', title: '选择客户', load: () => import('./pages/SelectCustom.vue') },
]
