/*
 * Lists this feature's pages; each component is imported only when its load is called. Tiles
 * elsewhere name these paths literally, so both must change together.
 */
import type { PageRow } from '@/app/pages'

export const pages: PageRow[] = [
  { path: '/admin/home/apply', title: '应用', tab: true, pullDown: true, load: () => import('./pages/Apply.vue') },
  {
    path: '/pagesPurchase/order',
    title: '买花',
    pullDown: true,
    ownBar: true,
    // The tiles named 买花 in applyMenu.ts and homeMenus.ts lead to this page.
    load: () => import('./pages/PurchaseOrder.vue'),
  },
  {
    path: '/admin/home/order',
    title: '订单',
    tab: true,
    pullDown: true,
    ownBar: true,
    // The 总订单 total in homeMenus.ts links here.
    load: () => import('./pages/Order.vue'),
  },
  {
    path: '/admin/home/member',
    title: '客户',
    tab: true,
    pullDown: true,
    ownBar: true,
    load: () => import('./pages/Member.vue'),
  },
  { path: '/admin/home/waitSend', title: '选择发货', pullDown: true, load: () => import('./pages/WaitSend.vue') },
  // Nothing in the app leads here, but links, codes and notices may.
  { path: '/admin/home/mall', title: '店铺', pullDown: true, ownBar: true, load: () => import('./pages/Mall.vue') },
]
