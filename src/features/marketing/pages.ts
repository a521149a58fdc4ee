/*
 * Lists the pages for red packets, recharges, birthdays and coupons as rows of the app's page
 * table. A row ties a path to a title and to a function that imports the component when it is
 * called, so listing a page here doesn't load its code. Some rows also set `pullDown`.
 */
import type { PageRow } from '@/app/pages'

/**
 * The path is what callers and outside links know a page by, so it can't be changed here alone,
 * while the component file behind it can move freely. Titles may repeat, as that of the two coupon
 * pages does; paths must tell the pages apart.
 */
export const pages: PageRow[] = [
  { path: '/admin/hb/list', title: '红包列表', pullDown: true, load: () => import('./pages/PacketList.vue') },
  { path: '/admin/hb/send', title: '发红包', load: () => import('./pages/SendPackets.vue') },
  { path: '/admin/hb/result', title: '发放成功', load: () => import('./pages/SendResult.vue') },
  { path: '/admin/hb/stat', title: '红包统计', load: () => import('./pages/PacketStats.vue') },
  { path: '/admin/hb/autoSend/list', title: '自动发红包', load: () => import('./pages/AutoRules.vue') },
  { path: '/admin/hb/autoSend/edit', title: '配置红包', load: () => import('./pages/AutoRuleEdit.vue') },
  { path: '/admin/recharge/rechargeSetting', title: '充值设置', load: () => import('./pages/RechargeSettings.vue') },
  { path: '/admin/hb/sendHb', title: '创建充值送红包', load: () => import('./pages/RechargeRule.vue') },
  { path: '/admin/recharge/rechargeCode', title: '充值码', load: () => import('./pages/RechargeCode.vue') },
  { path: '/admin/birthday/board', title: '生日看板', pullDown: true, load: () => import('./pages/BirthdayBoard.vue') },
  { path: '/admin/birthday/giftStats', title: '赠礼统计', load: () => import('./pages/GiftStats.vue') },
  { path: '/admin/coupon/couponList', title: '红包', load: () => import('./pages/ShopCoupons.vue') },
  { path: '/admin/coupon/selectCouponList', title: '优惠券', load: () => import('./pages/PurchaseCoupon.vue') },
  { path: '/admin/setting/coupon', title: '新客优惠', load: () => import('./pages/WelcomeCoupon.vue') },
  // Nothing in the app leads here, but links, codes and notices may.
  { path: '/admin/coupon/list', title: '优惠券', load: () => import('./pages/CustomerCoupons.vue') },
]
