/*
 * Ties the paths for staff and their accounts to titles and components. The imports stand inside
 * functions, so reading this list loads none of the components.
 */
import type { PageRow } from '@/app/pages'

/**
 * The password page lies under /admin/setting/, so a search for the prefix /admin/staff/ doesn't
 * find all of these rows.
 */
export const pages: PageRow[] = [
  { path: '/admin/staff/list', title: '员工管理', load: () => import('./pages/StaffList.vue') },
  { path: '/admin/staff/add', title: '添加员工', load: () => import('./pages/StaffAdd.vue') },
  { path: '/admin/staff/detail', title: '员工详情', load: () => import('./pages/StaffDetail.vue') },
  { path: '/admin/staff/achieve', title: '员工业绩', load: () => import('./pages/StaffSales.vue') },
  { path: '/admin/staff/admin', title: '个人资料', load: () => import('./pages/OwnProfile.vue') },
  { path: '/admin/staff/dimission', title: '离职申请', load: () => import('./pages/Resignation.vue') },
  // Nothing in the app leads here, but links, codes and notices may.
  { path: '/admin/staff/sel-member', title: '客户列表', load: () => import('./pages/CustomerPicker.vue') },
  { path: '/admin/staff/miniAutoLogin', title: '绑定账号', load: () => import('./pages/AccountBinding.vue') },
  { path: '/admin/setting/password', title: '密码设置', load: () => import('./pages/AccountPasswords.vue') },
]
