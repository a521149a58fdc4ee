/*
 * Ties the addresses of the purchase pages, from the list and the details to claims and stock, to
 * their titles and lazily imported components. Some rows also set `pullDown`, and the others leave
 * it undefined.
 */
import type { PageRow } from '@/app/pages'

/**
 * `usePayableOrder` sends a paid order to `/pagesPurchase/particulars` by a literal string, so
 * that path can't be renamed here alone. The prefix is shared with the list in `purchase-payment`;
 * look at both before adding a path.
 */
export const pages: PageRow[] = [
  { path: '/pagesPurchase/shopping', title: '采购', pullDown: true, load: () => import('./pages/PurchaseList.vue') },
  { path: '/pagesPurchase/selectGhs', title: '选择供货商', load: () => import('./pages/SupplierPicker.vue') },
  {
    path: '/pagesPurchase/purDetails',
    title: '采购详情',
    pullDown: true,
    load: () => import('./pages/PurchaseDetail.vue'),
  },
  { path: '/pagesPurchase/particulars', title: '', pullDown: true, load: () => import('./pages/PurchaseDone.vue') },
  { path: '/pagesPurchase/refund', title: '申请退款', load: () => import('./pages/ClaimForm.vue') },
  { path: '/pagesPurchase/refundResult', title: '申请状态', load: () => import('./pages/ClaimDone.vue') },
  { path: '/pagesPurchase/refundList', title: '售后记录', pullDown: true, load: () => import('./pages/ClaimList.vue') },
  {
    path: '/pagesPurchase/refundDetail',
    title: '退款详情',
    pullDown: true,
    load: () => import('./pages/ClaimDetail.vue'),
  },
  {
    path: '/pagesPurchase/afterSale',
    title: '拍照示例',
    pullDown: true,
    load: () => import('./pages/PhotoExample.vue'),
  },
  // Nothing in the app leads here, but links, codes and notices may.
  { path: '/pagesPurchase/confirmTake', title: '确认收货', load: () => import('./pages/StockIn.vue') },
]
