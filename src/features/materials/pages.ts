import type { PageRow } from '@/app/pages'

export const pages: PageRow[] = [
  { path: '/admin/item/list2', title: '绿植花材', load: () => import('./pages/MaterialWork.vue') },
  { path: '/admin/item/add', title: '添加花材', load: () => import('./pages/MaterialAdd.vue') },
  { path: '/admin/item/detail', title: '花材详情', load: () => import('./pages/MaterialDetail.vue') },
  { path: '/admin/ptItem/itemList', title: '从平台选择花材', load: () => import('./pages/PlatformPicker.vue') },
]
