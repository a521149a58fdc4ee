/*
 * Ties the paths for managing, sorting and picking categories and kinds to their titles and to
 * components that are imported on demand.
 */
import type { PageRow } from '@/app/pages'

/**
 * '/admin/goods/kind' and '/admin/goods/lzKind' load the same KindList under different titles, so
 * a change to that component shows on both.
 */
export const pages: PageRow[] = [
  {
    path: '/admin/goods/categoryV2',
    title: '分类管理',
    pullDown: true,
    load: () => import('./pages/CategoryManage.vue'),
  },
  { path: '/admin/goods/category-edit', title: '编辑分类', load: () => import('./pages/CategoryEdit.vue') },
  { path: '/admin/goods/categorySort', title: '排序', load: () => import('./pages/SortEntry.vue') },
  { path: '/admin/goods/goodsSort', title: '排序', load: () => import('./pages/GoodsSort.vue') },
  // Nothing in the app leads here, but links, codes and notices may.
  { path: '/admin/goods/category-ad', title: '分类广告', load: () => import('./pages/CategoryAdEntry.vue') },
  { path: '/admin/goods/category', title: '分类', load: () => import('./pages/CategoryList.vue') },
  { path: '/admin/goods/kind', title: '花束品类', load: () => import('./pages/KindList.vue') },
  { path: '/admin/goods/lzKind', title: '绿植品类', load: () => import('./pages/KindList.vue') },
  { path: '/admin/goods/selectKind', title: '选择品类', load: () => import('./pages/KindPicker.vue') },
]
