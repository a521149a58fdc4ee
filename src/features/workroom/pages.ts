/*
 * Lists the workroom's pages by path and title. Each load is a function around a dynamic import,
 * so a page's component is fetched when load is called and not when this list is read; only the
 * task list sets pullDown.
 */
import type { PageRow } from '@/app/pages'

export const pages: PageRow[] = [
  { path: '/admin/work/list', title: '列表', pullDown: true, load: () => import('./pages/TaskList.vue') },
  { path: '/admin/work/detail', title: '详情', load: () => import('./pages/TaskDetail.vue') },
  { path: '/admin/work/addResult', title: '新建成功', load: () => import('./pages/TaskAdded.vue') },
  { path: '/admin/work/statCatItem', title: '明细', load: () => import('./pages/OutputFlowers.vue') },
  // Nothing in the app leads here, but links, codes and notices may.
  { path: '/admin/work/add', title: '新建任务', load: () => import('./pages/TaskForm.vue') },
  { path: '/admin/work/statCat', title: '生产统计', load: () => import('./pages/Output.vue') },
  { path: '/admin/work/set', title: '设置', load: () => import('./pages/WorkSettings.vue') },
]
