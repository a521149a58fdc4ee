/*
 * Ties the paths for transfers, stock counts, the stock and its flowers to titles and components.
 * A component that serves two paths has its import in a constant, and the others have it in their
 * row. Either way the import waits until `load` is called.
 */
import type { PageRow } from '@/app/pages'

/**
 * Serves allotEx and allotPut. In directions.ts `directionOf` takes allotPut for incoming, and
 * allotEx for outgoing because it isn't listed there.
 */
const transfers = () => import('./pages/TransferList.vue')
/**
 * Serves exDetails and putDetails. Both paths also stand as `opens` in directions.ts, and
 * putDetails in its `incoming` as well, so a renamed path must change there, too.
 */
const transfer = () => import('./pages/TransferDetail.vue')

export const pages: PageRow[] = [
  { path: '/pagesStorehouse/allot/allotEx', title: '调拨出库', pullDown: true, load: transfers },
  { path: '/pagesStorehouse/allot/exDetails', title: '出库详情', load: transfer },
  { path: '/pagesStorehouse/allot/addExDetails', title: '新增', load: () => import('./pages/TransferForm.vue') },
  {
    path: '/pagesStorehouse/allot/exSelect',
    title: '选择商品',
    pullDown: true,
    load: () => import('./pages/TransferChoice.vue'),
  },
  { path: '/pagesStorehouse/allot/allotPut', title: '调拨入库', pullDown: true, load: transfers },
  { path: '/pagesStorehouse/allot/putDetails', title: '入库详情', load: transfer },
  {
    path: '/pagesStorehouse/inventory/list',
    title: '盘点',
    pullDown: true,
    load: () => import('./pages/CountList.vue'),
  },
  { path: '/pagesStorehouse/inventory/details', title: '盘点详情', load: () => import('./pages/CountDetail.vue') },
  { path: '/pagesStorehouse/inventory/update', title: '新增', load: () => import('./pages/CountEntry.vue') },
  { path: '/pagesStorehouse/inventory/select', title: '盘点花材', load: () => import('./pages/CountChoice.vue') },
  {
    path: '/pagesStorehouse/stockWarn/manage',
    title: '库存',
    pullDown: true,
    load: () => import('./pages/StockOverview.vue'),
  },
  {
    path: '/pagesStorehouse/stockWarn/detailed',
    title: '明细',
    pullDown: true,
    load: () => import('./pages/StockLog.vue'),
  },
  {
    path: '/pagesStorehouse/flower/category',
    title: '花材管理',
    pullDown: true,
    load: () => import('./pages/ClassFlowers.vue'),
  },
  // Nothing in the app leads here, but links, codes and notices may.
  { path: '/pagesStorehouse/flower/manage', title: '花材', pullDown: true, load: () => import('./pages/Classes.vue') },
]
