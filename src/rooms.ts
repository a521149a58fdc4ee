import 'vant/es/icon/style'
import './app/changedShops'
import './app/keyTaps'
import './app/newDay'
import './platform/dialogBoxes'
import './app/styles/iconfont.css'
import './app/styles/shared.css'
import { pages, type PageRow } from './app/pages'

const rooms = import.meta.glob<{ pages: PageRow[] }>('./features/*/pages.ts', { eager: true })
for (const row of Object.values(rooms).flatMap((room) => room.pages)) if (!pages.has(row.path)) pages.set(row.path, row)

/** All that a florist opens every day comes as one piece (vite.config.ts) and its icons, here while nothing else happens. */
export const fetchLikely = () =>
  Promise.allSettled([pages.get('/admin/billing/index2')!.load(), import('./components/icons/SvgIconLib')])
