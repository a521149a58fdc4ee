/*
 * Ties the paths of the reports to titles and components. A row holds data and a function, and the
 * import in that function runs when `load` is called, so the list itself stays cheap to read. A
 * new report needs a row of its own here, with a path that no other row has.
 */
import type { PageRow } from '@/app/pages'

/**
 * Paths stand under two roots, /admin/stat/ and /pagesStatistics/. Of these rows business alone
 * sets `pullDown`, and pagesPublicity has an empty title.
 */
export const pages: PageRow[] = [
  { path: '/admin/stat/profit', title: '利润表', load: () => import('./pages/Profit.vue') },
  { path: '/admin/stat/productSale', title: '花材销量', load: () => import('./pages/FlowerSales.vue') },
  { path: '/admin/stat/kdIncome', title: '收入统计', load: () => import('./pages/IncomeReport.vue') },
  { path: '/admin/stat/cgStat', title: '采购统计', load: () => import('./pages/SupplierPurchases.vue') },
  { path: '/admin/stat/cgItem', title: '采购花材', load: () => import('./pages/PurchasedFlowers.vue') },
  { path: '/admin/stat/kind', title: '生产统计', load: () => import('./pages/Production.vue') },
  { path: '/admin/stat/kindLz', title: '绿植统计', load: () => import('./pages/PlantSales.vue') },
  { path: '/admin/stat/makeStat', title: '员工生产统计', load: () => import('./pages/StaffProduction.vue') },
  { path: '/admin/stat/waste', title: '损耗总览', load: () => import('./pages/Waste.vue') },
  { path: '/admin/stat/rechargeStat', title: '充值统计', load: () => import('./pages/RechargeStat.vue') },
  // Nothing in the app leads here, but links, codes and notices may.
  { path: '/admin/stat/incomeStat', title: '应收款', load: () => import('./pages/Receivables.vue') },
  { path: '/admin/stat/mayPayStat', title: '应付款', load: () => import('./pages/Payables.vue') },
  { path: '/pagesStatistics/business', title: '营业概况', pullDown: true, load: () => import('./pages/Business.vue') },
  { path: '/pagesStatistics/pagesPublicity', title: '', load: () => import('./pages/Publicity.vue') },
]
