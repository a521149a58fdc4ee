import type { PageRow } from '@/app/pages'

export const pages: PageRow[] = [
  { path: '/pagesPurchase/wechatPay', title: '待支付', load: () => import('./pages/PayPurchase.vue') },
  { path: '/pagesPurchase/aliPay', title: '待支付', load: () => import('./pages/PayByAlipay.vue') },
  { path: '/pagesPurchase/appPay', title: '支付', load: () => import('./pages/Cashier.vue') },
  { path: '/admin/ghs/pay', title: '收银台', load: () => import('./pages/SupplierCashier.vue') },
  { path: '/admin/ghs/result', title: '付款成功', load: () => import('./pages/SupplierPaid.vue') },
  {
    path: '/pagesPurchase/gathering',
    title: '待结订单',
    pullDown: true,
    load: () => import('./pages/OwedPurchases.vue'),
  },
  { path: '/pagesPurchase/gatherPay', title: '付款', load: () => import('./pages/PayBill.vue') },
  { path: '/pagesPurchase/gatherAliPay', title: '付款', load: () => import('./pages/PayBill.vue') },
  { path: '/pagesPurchase/gatherResult', title: '结果', load: () => import('./pages/BillPaid.vue') },
  {
    path: '/pagesPurchase/mergeOrder',
    title: '采购列表',
    pullDown: true,
    load: () => import('./pages/MergedPurchases.vue'),
  },
  { path: '/admin/ghs/balanceChange', title: '余额变动', load: () => import('./pages/BalanceChanges.vue') },
  { path: '/admin/ghs/debtChange', title: '挂账变动明细', load: () => import('./pages/DebtChanges.vue') },
  { path: '/admin/ghs/rechargeChange', title: '充值记录', load: () => import('./pages/Recharges.vue') },
  {
    path: '/pagesPurchase/pb',
    title: '已删批发店',
    pullDown: true,
    load: () => import('./pages/DeletedSuppliers.vue'),
  },
  { path: '/admin/ghs/shop', title: '供货商', load: () => import('./pages/Suppliers.vue') },
  { path: '/admin/ghs/addGhs', title: '添加', load: () => import('./pages/AddSupplier.vue') },
  { path: '/admin/ghs/teachPay', title: '教程', load: () => import('./pages/PayTutorial.vue') },
  { path: '/pagesPurchase/setPsd', title: '设置密码', load: () => import('./pages/PayPassword.vue') },
]
