import type { PageRow } from '@/app/pages'

export const pages: PageRow[] = [
  { path: '/pagesClient/official/apply', title: '填写信息', load: () => import('./pages/Register.vue') },
  { path: '/pagesClient/official/result', title: '结果', load: () => import('./pages/RegisterResult.vue') },
]
