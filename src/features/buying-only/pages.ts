/*
 * Ties the buyer's paths to titles and to components that are imported on demand; several paths
 * share one component.
 */
import type { PageRow } from '@/app/pages'

/**
 * Five rows use this one loader. What differs between them is in posters.ts, keyed by the same
 * paths, so a path changed here must change there too.
 */
const poster = () => import('./pages/ShopPoster.vue')

export const pages: PageRow[] = [
  { path: '/admin/cg/me', title: '我的', load: () => import('./pages/BuyerMe.vue') },
  { path: '/pagesPurchase/open', title: '零售商城', pullDown: true, load: () => import('./pages/MallSwitch.vue') },
  { path: '/pagesPurchase/contact', title: '联系我们', load: () => import('./pages/Contact.vue') },
  { path: '/admin/cg/mall', title: '商城', load: poster },
  { path: '/admin/cg/album', title: '相册', load: poster },
  { path: '/admin/cg/item', title: '绿植花材', load: poster },
  { path: '/admin/cg/code', title: '收款码', load: poster },
  { path: '/admin/cg/member', title: '注册会员码', load: poster },
  // Nothing in the app leads here, but links, codes and notices may.
  { path: '/admin/cg/alipay', title: '付款', load: () => import('./pages/AlipayHandOff.vue') },
]
