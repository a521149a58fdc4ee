/*
 * Ties the addresses for registering, paying, renewing and inviting to their titles and
 * components. Components that serve two addresses have their import in a constant above the list,
 * and the other rows import their own inline. The paths share no single prefix, so the feature a
 * path belongs to can't be read from its beginning.
 */
import type { PageRow } from '@/app/pages'

/**
 * Both the payment and the renewal address open this component, so a change to it has to suit
 * either title.
 */
const setMeal = () => import('./pages/SetMeal.vue')
/**
 * Serves `inviteHdShop` and `inviteShop`, which have the same empty title and `pullDown`; only the
 * address tells them apart.
 */
const poster = () => import('./pages/InvitePoster.vue')

export const pages: PageRow[] = [
  { path: '/pagesClient/official/index', title: 'Petalyst', load: () => import('./pages/Presentation.vue') },
  { path: '/pagesClient/official/pay', title: '支付', load: setMeal },
  { path: '/pagesClient/official/apply', title: '填写信息', load: () => import('./pages/Register.vue') },
  { path: '/pagesClient/official/applyInvite', title: '邀请开通', load: () => import('./pages/RegisterByInvite.vue') },
  { path: '/pagesClient/official/clientResult', title: '提交审核', load: () => import('./pages/WebShopApplied.vue') },
  { path: '/pagesClient/official/result', title: '结果', load: () => import('./pages/RegisterResult.vue') },
  { path: '/pagesClient/official/warn', title: '开启微信提醒', load: () => import('./pages/ReminderSteps.vue') },
  { path: '/pagesInvite/inviteHdShop', title: '', pullDown: true, load: poster },
  // Nothing in the app leads here, but links, codes and notices may.
  { path: '/pagesClient/official/renewal', title: '续期', load: setMeal },
  { path: '/pagesClient/official/clientApply', title: '结果', load: () => import('./pages/WebShopApply.vue') },
  { path: '/pagesClient/official/callback', title: '回调', load: () => import('./pages/Callback.vue') },
  { path: '/pagesClient/official/latest-shop', title: '最近访问', load: () => import('./pages/RecentSuppliers.vue') },
  { path: '/pagesClient/official/toLogin', title: '登录方式', load: () => import('./pages/LoginWays.vue') },
  { path: '/admin/recharge/renew', title: '免费续期', load: () => import('./pages/FreeRenewal.vue') },
  { path: '/pagesInvite/list', title: '邀请开店', pullDown: true, load: () => import('./pages/InvitedApplicants.vue') },
  { path: '/pagesInvite/inviteShop', title: '', pullDown: true, load: poster },
]
