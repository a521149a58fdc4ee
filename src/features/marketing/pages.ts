import type { PageRow } from '@/app/pages'

export const pages: PageRow[] = [
  { path: '/admin/hb/list', title: '红包列表', pullDown: true, load: () => import('./pages/PacketList.vue') },
  { path: '/admin/hb/send', title: '发红包', load: () => import('./pages/SendPackets.vue') },
  { path: '/admin/hb/result', title: '发放成功', load: () => import('./pages/SendResult.vue') },
  { path: '/admin/hb/stat', title: '红包统计', load: () => import('./pages/PacketStats.vue') },
  { path: '/admin/coupon/selectCouponList', title: '优惠券', load: () => import('./pages/PurchaseCoupon.vue') },
]
