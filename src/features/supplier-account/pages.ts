/*
 * Ties the paths for paying suppliers and for their accounts to titles and components, whose
 * imports wait until `load` is called.
 */
import type { PageRow } from '@/app/pages'

/**
 * The deleted suppliers stand apart from the other rows: their path is under /pagesPurchase/, and
 * they alone set `pullDown`.
 */
export const pages: PageRow[] = [
  { path: '/admin/ghs/pay', title: '收银台', load: () => import('./pages/SupplierCashier.vue') },
  { path: '/admin/ghs/result', title: '付款成功', load: () => import('./pages/SupplierPaid.vue') },
  { path: '/admin/ghs/balanceChange', title: '余额变动', load: () => import('./pages/SupplierBalanceChanges.vue') },
  { path: '/admin/ghs/debtChange', title: '挂账变动明细', load: () => import('./pages/DebtChanges.vue') },
  { path: '/admin/ghs/rechargeChange', title: '充值记录', load: () => import('./pages/SupplierRecharges.vue') },
  {
    path: '/pagesPurchase/pb',
    title: '已删批发店',
    pullDown: true,
    load: () => import('./pages/DeletedSuppliers.vue'),
  },
  // Nothing in the app leads here, but links, codes and notices may.
  { path: '/admin/ghs/shop', title: '供货商', load: () => import('./pages/Suppliers.vue') },
  { path: '/admin/ghs/addGhs', title: '添加', load: () => import('./pages/AddSupplier.vue') },
]
