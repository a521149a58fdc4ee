import type { PageRow } from '@/app/pages'

/** For those who build the app; the built one hasn't got it. */
export const pages: PageRow[] = import.meta.env.DEV
  ? [{ path: '/dev/components', title: '控件', pullDown: true, load: () => import('./pages/Components.vue') }]
  : []
