import type { PageRow } from '@/app/pages'

export const pages: PageRow[] = [
  { path: '/admin/coupon/selectCouponList', title: '优惠券', load: () => import('./pages/PurchaseCoupon.vue') },
]
