/*
 * Lists the goods pages as rows of a path, a title and a `load` function that imports the
 * component only when it is called. The three paths that load `pick` are also the keys of `jobs`,
 * and the `confirm` paths there name three further rows here. A path changed in one of the two
 * tables has to be changed in the other as well.
 */
import type { PageRow } from '@/app/pages'

/**
 * One component serves flowers, plants and counting, so only the path tells which job is meant.
 */
const pick = () => import('./pages/PickGoods.vue')
/**
 * Shared by `flowerResult` and `plantResult`.
 */
const done = () => import('./pages/Done.vue')

export const pages: PageRow[] = [
  { path: '/admin/goods/plant', title: '盆栽绿植', load: pick },
  { path: '/admin/goods/plantConfirm', title: '确认采购', load: () => import('./pages/PlantConfirm.vue') },
  { path: '/admin/goods/cgNewPlant', title: '新绿植采购', load: () => import('./pages/NewPlant.vue') },
  { path: '/admin/goods/cgNewPlantResult', title: '采购成功', load: () => import('./pages/PlantPurchaseDone.vue') },
  { path: '/admin/goods/plantCg', title: '绿植采购记录', load: () => import('./pages/PlantPurchases.vue') },
  { path: '/admin/goods/plantCgDetail', title: '明细', load: () => import('./pages/PlantPurchaseDetail.vue') },
  { path: '/admin/goods/pdList', title: '绿植盘点记录', load: () => import('./pages/PlantCounts.vue') },
  { path: '/admin/goods/pdGoods', title: '选择商品', load: pick },
  { path: '/admin/goods/pdGoodsConfirm', title: '确认盘点', load: () => import('./pages/CountConfirm.vue') },
  { path: '/admin/goods/pdGoodsDetail', title: '详情', load: () => import('./pages/PlantCountDetail.vue') },
  { path: '/admin/goods/stockChange', title: '库存变动记录', load: () => import('./pages/GoodsStockLog.vue') },
  { path: '/admin/goods/flower', title: '鲜花商品', load: pick },
  { path: '/admin/goods/flowerConfirm', title: '确认', load: () => import('./pages/FlowerConfirm.vue') },
  { path: '/admin/goods/flowerResult', title: '结果', load: done },
  // Nothing in the app leads here, but links, codes and notices may.
  { path: '/admin/goods/lz', title: '绿植', load: () => import('./pages/PlantList.vue') },
  { path: '/admin/goods/plantResult', title: '结果', load: done },
]
