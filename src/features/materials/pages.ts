/*
 * Ties the paths of the flower material pages to their titles and to the components that draw
 * them. Each `load` wraps a dynamic import, so a component's module is asked for when `load` is
 * called, not when this table is read.
 */
import type { PageRow } from '@/app/pages'

/**
 * Two of the list paths share a title but load different components, so a title can't serve as a
 * key here.
 */
export const pages: PageRow[] = [
  { path: '/admin/item/list', title: '绿植花材', load: () => import('./pages/MaterialList.vue') },
  { path: '/admin/item/list2', title: '绿植花材', load: () => import('./pages/MaterialWork.vue') },
  { path: '/admin/item/add', title: '添加花材', load: () => import('./pages/MaterialAdd.vue') },
  { path: '/admin/item/copy', title: '复制新建', load: () => import('./pages/MaterialCopy.vue') },
  { path: '/admin/item/detail', title: '花材详情', load: () => import('./pages/MaterialDetail.vue') },
  { path: '/admin/item/selectItem', title: '选择花材', load: () => import('./pages/MaterialPicker.vue') },
  { path: '/admin/item/picTextAdd-Edit', title: '修改简介', load: () => import('./pages/MaterialDescription.vue') },
  { path: '/admin/item/hasLimitBuyCustom', title: '已购列表', load: () => import('./pages/LimitBuyers.vue') },
  { path: '/admin/ptItem/itemList', title: '从平台选择花材', load: () => import('./pages/PlatformPicker.vue') },
]
