/*
 * Holds the routes for goods, their prices, pictures and use cases, as plain data. Each `load`
 * imports its page when called, and the import paths are written out in full so that the bundler
 * can find them.
 */
import type { PageRow } from '@/app/pages'

/**
 * A component's name can't be worked out from its path: `ad-goods-select` loads GoodsPicker, and
 * `goods-name` loads PicturePrice.
 */
export const pages: PageRow[] = [
  { path: '/admin/goods/manage', title: '商品', load: () => import('./pages/GoodsManage.vue') },
  { path: '/admin/goods/add', title: '新增花束', load: () => import('./pages/GoodsAdd.vue') },
  { path: '/admin/goods/detail', title: '商品详情', load: () => import('./pages/GoodsDetail.vue') },
  { path: '/admin/goods/result', title: '添加成功', load: () => import('./pages/GoodsResult.vue') },
  { path: '/admin/goods/picTextAdd-Edit', title: '创建简介', load: () => import('./pages/GoodsDescription.vue') },
  { path: '/admin/goods/price-increase', title: '涨价管理', load: () => import('./pages/PriceIncrease.vue') },
  { path: '/admin/goods/ad-goods-select', title: '选择商品', load: () => import('./pages/GoodsPicker.vue') },
  { path: '/admin/useCase/list', title: '使用场景', load: () => import('./pages/UseCases.vue') },
  // Nothing in the app leads here, but links, codes and notices may.
  { path: '/admin/goods/freight', title: '运费设置', load: () => import('./pages/FreightSetting.vue') },
  { path: '/admin/goods/selectItem', title: '选择花材', load: () => import('./pages/SelectItem.vue') },
  { path: '/admin/goods/img-store', title: '图库管理', load: () => import('./pages/PictureStore.vue') },
  { path: '/admin/goods/goods-name', title: '填写商品信息', load: () => import('./pages/PicturePrice.vue') },
]
