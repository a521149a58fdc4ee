import type { PageRow } from '@/app/pages'

export const pages: PageRow[] = [
  { path: '/admin/book/index', title: '视频教程', load: () => import('./pages/TutorialIndex.vue') },
  { path: '/admin/book/detail', load: () => import('./pages/Tutorial.vue') },
  { path: '/admin/jc/video', title: '播放视频', load: () => import('./pages/TutorialPlayer.vue') },
  // Nothing in the app leads here, but links, codes and notices may.
  { path: '/admin/jc/index', title: '新手使用教程', load: () => import('./pages/StarterTutorials.vue') },
  { path: '/admin/ghs/teachPay', title: '教程', load: () => import('./pages/PayTutorial.vue') },
]
