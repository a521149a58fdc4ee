/*
 * Routes of the wallet: bills, balance, income, withdrawals, recharges and the payment accounts
 * with their onboarding. The table holds only paths, titles and settings, and each component is
 * imported inside a function, so reading the table loads none of them. Paths are what the outside
 * refers to, including rows that nothing in the app opens.
 */
import type { PageRow } from '@/app/pages'

/**
 * Capital.vue stands behind both '/pagesStore/me/income' and '/pagesStore/me/expend'. The rows
 * differ in nothing but path and title, so a change to that component reaches both pages.
 */
export const pages: PageRow[] = [
  { path: '/admin/clear/list', title: '结账单', load: () => import('./pages/Bills.vue') },
  { path: '/admin/clear/info', title: '详情', load: () => import('./pages/BillDetail.vue') },
  { path: '/pagesStore/me/shopYeChange', title: '余额变动', load: () => import('./pages/WalletBalanceChanges.vue') },
  { path: '/pagesStore/me/income', title: '收入记录', load: () => import('./pages/Capital.vue') },
  { path: '/pagesStore/me/withdraw', title: '提现记录', load: () => import('./pages/Withdrawals.vue') },
  { path: '/pagesStore/me/cashSet', title: '提现账号', load: () => import('./pages/PayoutAccount.vue') },
  { path: '/pagesStore/me/rechargeSuccess', title: '充值成功', load: () => import('./pages/RechargeSuccess.vue') },
  {
    path: '/admin/lakala/lakala',
    title: '收款账户',
    pullDown: true,
    load: () => import('./pages/PaymentAccounts.vue'),
  },
  { path: '/admin/lakala/lakalaOnboarding', title: '商户入网', load: () => import('./pages/Onboarding.vue') },
  { path: '/admin/lakala/lakalaAuthorize', title: '商户认证', load: () => import('./pages/Authorize.vue') },
  // Nothing in the app leads here, but links, codes and notices may.
  { path: '/admin/clear/alipay', title: '付款', load: () => import('./pages/PayBillByAlipay.vue') },
  { path: '/pagesStore/me/expend', title: '支出记录', load: () => import('./pages/Capital.vue') },
  { path: '/pagesStore/me/incomeExpenses', title: '收支记录', load: () => import('./pages/IncomeExpenses.vue') },
  { path: '/pagesStore/me/recharge', title: '充值', load: () => import('./pages/Recharge.vue') },
  { path: '/pagesStore/me/rechargeList', title: '充值记录', load: () => import('./pages/CustomerRecharges.vue') },
  { path: '/admin/assets/list', title: '收入明细', load: () => import('./pages/PlatformIncome.vue') },
]
