/*
 * Routes of the customer pages: choosing and adding customers, their change logs, levels,
 * dividends and cards. A row pairs a path with a title and a loader, and a page's module is
 * imported when its loader is called. Some paths share one page, so a change to such a page shows
 * under each of them.
 */
import type { PageRow } from '@/app/pages'

/**
 * Shared by the logs of the total and the recharged balance; the log of the given balance has a
 * page of its own.
 */
const balanceChange = () => import('./pages/BalanceChange.vue')
/**
 * One page for three logs: what was bought, growth and points. Their paths carry the same names as
 * the totals that scoreColumns can show, buyAmount, growth and integral.
 */
const scoreChange = () => import('./pages/ScoreChange.vue')

/**
 * Go by the path and not by the title when looking for a page: two rows are titled 添加客户, yet one
 * opens AddCustom and the other ShopCustomerAdd. In the same way the two paths that end in "level"
 * lead to different pages, MemberLevel and CustomerLevels.
 */
export const pages: PageRow[] = [
  { path: '/admin/custom/selectCustom', title: '选择客户', load: () => import('./pages/SelectCustom.vue') },
  { path: '/admin/member/detail', title: '详情', load: () => import('./pages/MemberDetail.vue') },
  { path: '/admin/custom/balanceChange', title: '总余额变动', load: balanceChange },
  { path: '/admin/custom/balancePayChange', title: '充值余额变动', load: balanceChange },
  {
    path: '/admin/custom/balanceGiveChange',
    title: '赠送余额变动',
    load: () => import('./pages/BalanceGiveChange.vue'),
  },
  { path: '/admin/custom/debtChange', title: '挂账变动明细', load: () => import('./pages/DebtChange.vue') },
  { path: '/admin/custom/levelChange', title: '等级变动记录', load: () => import('./pages/LevelChange.vue') },
  { path: '/admin/member/buyAmountChange', title: '消费变动记录', pullDown: true, load: scoreChange },
  { path: '/admin/member/growthChange', title: '成长值变动记录', pullDown: true, load: scoreChange },
  { path: '/admin/member/integralChange', title: '积分变动记录', pullDown: true, load: scoreChange },
  { path: '/admin/custom/rechargeChange', title: '充值记录', load: () => import('./pages/RechargeChange.vue') },
  { path: '/admin/custom/visit', title: '今日访客', load: () => import('./pages/CustomerVisit.vue') },
  { path: '/admin/custom/showTotalBalance', title: '挂账与余额汇总', load: () => import('./pages/TotalBalance.vue') },
  { path: '/admin/custom/addCustom', title: '添加客户', load: () => import('./pages/AddCustom.vue') },
  {
    path: '/admin/member/distributionContrib',
    title: '分红明细',
    pullDown: true,
    load: () => import('./pages/DistributionContrib.vue'),
  },
  {
    path: '/admin/member/distributionFlow',
    title: '变动明细',
    pullDown: true,
    load: () => import('./pages/DistributionFlow.vue'),
  },
  {
    path: '/admin/member/distributionInvite',
    title: '拉新客户',
    pullDown: true,
    load: () => import('./pages/DistributionInvite.vue'),
  },
  { path: '/admin/member/level', title: '会员等级', load: () => import('./pages/MemberLevel.vue') },
  { path: '/admin/member/modify', title: '修改地址', load: () => import('./pages/ModifyAddress.vue') },
  { path: '/pagesClient/member/add', title: '添加客户', load: () => import('./pages/ShopCustomerAdd.vue') },
  { path: '/admin/setting/level', title: '客户等级设置', load: () => import('./pages/CustomerLevels.vue') },
  // Nothing in the app leads here, but links, codes and notices may.
  { path: '/pagesClient/member/detail', title: '客户详情', load: () => import('./pages/CustomerCard.vue') },
  { path: '/pagesClient/member/bind', title: '绑定微信', load: () => import('./pages/CustomerBind.vue') },
]
