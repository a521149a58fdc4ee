/*
 * Lists the pages for prices and flower classes, each with a path, a title and a `load` function
 * that imports its component only when called. Titles are not unique: two paths are both called 改价
 * but load different components.
 */
import type { PageRow } from '@/app/pages'

/**
 * The reverse holds for `costChangeList` and `changeList`: they load one component, so only path
 * and title set them apart.
 */
export const pages: PageRow[] = [
  { path: '/admin/changePrice/list2', title: '改价', load: () => import('./pages/ClassPrices.vue') },
  { path: '/admin/changePrice/costChangeList', title: '成本变动记录', load: () => import('./pages/PriceChanges.vue') },
  { path: '/admin/changePrice/changeList', title: '价格变动记录', load: () => import('./pages/PriceChanges.vue') },
  { path: '/admin/itemClass/list', title: '花材分类', load: () => import('./pages/ClassList.vue') },
  { path: '/admin/itemClass/addPrice', title: '加价设置', load: () => import('./pages/ClassMarkUp.vue') },
  { path: '/admin/itemClass/more', title: '更多', load: () => import('./pages/ClassMore.vue') },
  { path: '/admin/itemClass/sort', title: '花材排序', load: () => import('./pages/SortHub.vue') },
  { path: '/admin/itemClass/num', title: '数量排序', load: () => import('./pages/NumberSort.vue') },
  { path: '/admin/itemClass/pull', title: '拖拽排序', load: () => import('./pages/DragSort.vue') },
  // Nothing in the app leads here, but links, codes and notices may.
  { path: '/admin/changePrice/list', title: '改价', load: () => import('./pages/CataloguePrices.vue') },
]
