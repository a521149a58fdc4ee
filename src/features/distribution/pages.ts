/*
 * Holds the routes for inviting shops, for commissions and for their reports, as plain data. Each
 * `load` wraps a dynamic import, so a page's module is not run before the function is called.
 */
import type { PageRow } from '@/app/pages'

/**
 * Every entry but the one for the rule sets `pullDown`.
 */
export const pages: PageRow[] = [
  { path: '/admin/home/shopInviteHub', title: '邀请花店', pullDown: true, load: () => import('./pages/InviteHub.vue') },
  {
    path: '/admin/home/shopInviteList',
    title: '邀约花店',
    pullDown: true,
    load: () => import('./pages/InvitedShops.vue'),
  },
  {
    path: '/admin/home/shopInviteCommissionList',
    title: '佣金变动明细',
    pullDown: true,
    load: () => import('./pages/CommissionChanges.vue'),
  },
  { path: '/admin/home/distributionRule', title: '分销规则', load: () => import('./pages/DistributionRule.vue') },
  {
    path: '/admin/home/distributionReport',
    title: '分销统计',
    pullDown: true,
    load: () => import('./pages/DistributionReport.vue'),
  },
  {
    path: '/admin/home/distributionReportOrder',
    title: '分佣订单明细',
    pullDown: true,
    load: () => import('./pages/DividendOrders.vue'),
  },
  {
    path: '/admin/home/distributionReportDist',
    title: '获佣客户列表',
    pullDown: true,
    // Component names need not follow the path: `distributionReportDist` loads Earners and
    // `distributionReportInvite` loads Newcomers, so look a page up here before renaming either.
    load: () => import('./pages/Earners.vue'),
  },
  {
    path: '/admin/home/distributionReportInvite',
    title: '拉新客户列表',
    pullDown: true,
    load: () => import('./pages/Newcomers.vue'),
  },
  {
    path: '/admin/home/distributionReportFlow',
    title: '变动明细',
    pullDown: true,
    load: () => import('./pages/DividendFlow.vue'),
  },
]
