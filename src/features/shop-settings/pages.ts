import type { PageRow } from '@/app/pages'

const printers = () => import('./pages/PrinterBinding.vue')
const speakers = () => import('./pages/SpeakerBinding.vue')

export const pages: PageRow[] = [
  { path: '/admin/shop/add', load: () => import('./pages/ShopForm.vue') },
  { path: '/admin/shop/print', title: '前台小票机', load: printers },
  { path: '/admin/shop/makePrint', title: '操作台小票机', load: printers },
  { path: '/admin/shop/mtPrint', title: '美团小票机', load: printers },
  { path: '/admin/shop/trumpet', title: '前台云音箱', load: speakers },
  { path: '/admin/shop/makeTrumpet', title: '操作台云音箱', load: speakers },
  { path: '/admin/shop/mtTrumpet', title: '美团云音箱', load: speakers },
]
