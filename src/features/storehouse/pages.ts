import type { PageRow } from '@/app/pages'

export const pages: PageRow[] = [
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
  { path: '/pagesStorehouse/flower/manage', title: '花材', pullDown: true, load: () => import('./pages/Classes.vue') },
  {
    path: '/pagesStorehouse/flower/category',
    title: '花材管理',
    pullDown: true,
    load: () => import('./pages/ClassFlowers.vue'),
  },
]
