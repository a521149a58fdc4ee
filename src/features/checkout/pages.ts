/*
 * Ties each checkout path to a title and a function that loads its Vue component. The dynamic
 * import inside `load` fetches a component only when that function is called, so a listed page
 * costs nothing until then. Titles repeat: three paths share 确认订单信息, and only the path tells them
 * apart.
 */
import type { PageRow } from '@/app/pages'

export const pages: PageRow[] = [
  { path: '/admin/billing/affirm', title: '确认订单信息', load: () => import('./pages/BillConfirm.vue') },
  { path: '/admin/billing/customerAffirm', title: '确认下单', load: () => import('./pages/CustomerOrderConfirm.vue') },
  { path: '/admin/billing/toPay', title: '等待付款', load: () => import('./pages/PayCode.vue') },
  { path: '/admin/billing/result', title: '开单状态', load: () => import('./pages/BillResult.vue') },
  { path: '/admin/tools/calculator', title: '计算器', load: () => import('./calculator/Calculator.vue') },
  // Nothing in the app leads here, but links, codes and notices may.
  { path: '/admin/billing/affirmGoods', title: '确认订单信息', load: () => import('./pages/GoodsConfirm.vue') },
  { path: '/admin/billing/affirmPxClass', title: '确认订单信息', load: () => import('./pages/ClassConfirm.vue') },
  { path: '/admin/billing/confirm', title: '待确认', load: () => import('./pages/PendingBill.vue') },
  { path: '/pagesShare/pay', title: '付款', load: () => import('./pages/SharedPay.vue') },
]
