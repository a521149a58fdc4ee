/*
 * Routes of the pages that several features share, as rows that pair a path with a title, a bar
 * and a loader. A page's module is imported when its loader is called, not when this table is
 * read.
 */
import type { PageRow } from '@/app/pages'

/**
 * Without "as const" the type of text would widen from 'black' to string.
 */
const whiteBar = { background: '#ffffff', text: 'black' } as const

/**
 * Paths are also written out as plain strings elsewhere, so renaming one here breaks links without
 * a type error. Two paths share RenewalResult.
 */
export const pages: PageRow[] = [
  { path: '/common/webview', title: '网页', bar: whiteBar, load: () => import('./pages/WebView.vue') },
  { path: '/admin/common/callback', title: '', pullDown: true, load: () => import('./pages/RenewalResult.vue') },
  { path: '/admin/recharge/rechargeSuccess', title: '免费续期', load: () => import('./pages/RenewalResult.vue') },
  { path: '/admin/common/pageSuccess', bar: whiteBar, load: () => import('./pages/TitledSuccess.vue') },
  // Nothing in the app leads here, but links, codes and notices may.
  { path: '/common/success', bar: whiteBar, load: () => import('./pages/Success.vue') },
  { path: '/admin/common/result', title: '', pullDown: true, load: () => import('./pages/ReviewResult.vue') },
  { path: '/admin/common/redirect', title: '加载中...', load: () => import('./pages/Redirect.vue') },
  { path: '/admin/notice/warning', title: '详情', load: () => import('./pages/NoticeVideo.vue') },
  { path: '/admin/share/index', title: '分享', load: () => import('./pages/ShareSupplier.vue') },
  { path: '/admin/template/index', title: '选择模板', load: () => import('./pages/TemplatePicker.vue') },
]
