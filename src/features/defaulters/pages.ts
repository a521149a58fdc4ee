/*
 * Holds the routes of this feature as plain data, each with a `load` that imports its page only
 * when called.
 */
import type { PageRow } from '@/app/pages'

/**
 * Two entries share the title 明细, so only the path tells them apart.
 */
export const pages: PageRow[] = [
  { path: '/admin/ll/list', title: '花卉行业', load: () => import('./pages/Defaulters.vue') },
  { path: '/admin/ll/add', title: '新增', load: () => import('./pages/AddDefault.vue') },
  { path: '/admin/ll/userDetail', title: '明细', load: () => import('./pages/DefaulterDetail.vue') },
  { path: '/admin/ll/eventDetail', title: '明细', load: () => import('./pages/DefaultDetail.vue') },
  { path: '/admin/ll/myEventList', title: '我提交的记录', load: () => import('./pages/OwnDefaults.vue') },
]
