/*
 * Ties the paths of the refund, payment, debt and settlement pages to their titles and components.
 * Each component sits behind a function with a dynamic import, so its module is asked for when
 * that function is called, not when this table is read.
 */
import type { PageRow } from '@/app/pages'

/**
 * Titles may repeat, as 退款 does for an order and for a scanned payment, so the path is what tells
 * two rows apart.
 */
export const pages: PageRow[] = [
  { path: '/admin/order/refund', title: '退款', load: () => import('./pages/OrderRefund.vue') },
  { path: '/admin/order/refundDetail', title: '售后详情', load: () => import('./pages/RefundDetail.vue') },
  { path: '/admin/order/refundList', title: '售后记录', load: () => import('./pages/OrderRefunds.vue') },
  { path: '/admin/order/scanPay', title: '收款码流水', load: () => import('./pages/ScanPayments.vue') },
  { path: '/admin/order/scanPayDetail', title: '收款详情', load: () => import('./pages/ScanPayment.vue') },
  { path: '/admin/order/scanPayRefund', title: '退款', load: () => import('./pages/ScanPaymentRefund.vue') },
  { path: '/admin/order/debtList', title: '待结订单', load: () => import('./pages/DebtOrders.vue') },
  { path: '/admin/settle/list', title: '结账单', load: () => import('./pages/SettlementList.vue') },
  { path: '/admin/settle/detail', title: '详情', load: () => import('./pages/SettlementDetail.vue') },
  { path: '/pagesArrears/details', title: '欠款明细', pullDown: true, load: () => import('./pages/DebtorOrders.vue') },
  { path: '/admin/billing/freeRefund', title: '退款选花材', load: () => import('./pages/FreeRefund.vue') },
  { path: '/admin/billing/freeRefundConfirm', title: '确认退款', load: () => import('./pages/FreeRefundConfirm.vue') },
  { path: '/admin/billing/forwardResult', title: '退款结果', load: () => import('./pages/ForwardResult.vue') },
  {
    path: '/admin/billing/freeRefundList',
    title: '退款/售后',
    pullDown: true,
    // Not the same list as '/admin/order/refundList', which loads OrderRefunds; the two paths
    // can't stand in for each other.
    load: () => import('./pages/RefundRegister.vue'),
  },
  // Nothing in the app leads here, but links, codes and notices may.
  { path: '/pagesArrears/list', title: '客户欠款', pullDown: true, load: () => import('./pages/Debtors.vue') },
  {
    path: '/admin/order/clearRemind',
    title: '如何查看还有多少待结订单',
    // The import path is relative to this folder, whatever the route's own prefix says.
    load: () => import('./pages/ClearRemind.vue'),
  },
  { path: '/admin/billing/freeRefundDetail', title: '退款详情', load: () => import('./pages/FreeRefundDetail.vue') },
]
