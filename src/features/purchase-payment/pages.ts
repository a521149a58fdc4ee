/*
 * Ties the addresses of the payment pages to their titles and Vue components. A page's code is
 * fetched when its `load` runs, as each one is a dynamic import. Two of the paths load the same
 * `PayBill.vue`, so a change to that component shows under both.
 */
import type { PageRow } from '@/app/pages'

/**
 * `settleTogether` opens `/pagesPurchase/gatherPay` and `useSettlementBill` leads on to
 * `/pagesPurchase/gatherResult` by literal strings, so a renamed path has to change there too.
 */
export const pages: PageRow[] = [
  { path: '/pagesPurchase/wechatPay', title: '待支付', load: () => import('./pages/PayPurchase.vue') },
  { path: '/pagesPurchase/appPay', title: '支付', load: () => import('./pages/Cashier.vue') },
  {
    path: '/pagesPurchase/gathering',
    title: '待结订单',
    pullDown: true,
    load: () => import('./pages/OwedPurchases.vue'),
  },
  { path: '/pagesPurchase/gatherPay', title: '付款', load: () => import('./pages/PayBill.vue') },
  { path: '/pagesPurchase/gatherResult', title: '结果', load: () => import('./pages/BillPaid.vue') },
  {
    path: '/pagesPurchase/mergeOrder',
    title: '采购列表',
    pullDown: true,
    load: () => import('./pages/MergedPurchases.vue'),
  },
  // Nothing in the app leads here, but links, codes and notices may.
  { path: '/pagesPurchase/aliPay', title: '待支付', load: () => import('./pages/PayByAlipay.vue') },
  { path: '/pagesPurchase/gatherAliPay', title: '付款', load: () => import('./pages/PayBill.vue') },
  { path: '/pagesPurchase/setPsd', title: '设置密码', load: () => import('./pages/PayPassword.vue') },
]
