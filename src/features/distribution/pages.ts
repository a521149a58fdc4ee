import type { PageRow } from '@/app/pages'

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
]
