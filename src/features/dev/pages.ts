import type { PageRow } from '@/app/pages'

/** For those who build the app; the built one hasn't got them. */
export const pages: PageRow[] = import.meta.env.DEV
  ? [
      { path: '/dev/components', title: '控件', pullDown: true, load: () => import('./pages/Components.vue') },
      { path: '/dev/list', title: '列表', pullDown: true, load: () => import('./pages/ExampleList.vue') },
    ]
  : []
