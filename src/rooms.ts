import 'vant/es/icon/style'
import './app/emptiedFields'
import './app/keyTaps'
import './platform/dialogBoxes'
import './app/styles/iconfont.css'
import './app/styles/shared.css'
import { pages, type PageRow } from './app/pages'

const rooms = import.meta.glob<{ pages: PageRow[] }>('./features/*/pages.ts', { eager: true })
for (const row of Object.values(rooms).flatMap((room) => room.pages)) if (!pages.has(row.path)) pages.set(row.path, row)

/** Where a florist goes from the first page. They are fetched while nothing else happens, one after another. */
const likely = [
  '/admin/custom/selectCustom',
  '/admin/billing/index2',
  '/admin/home/order',
  '/admin/home/member',
  '/admin/billing/affirm',
  '/admin/order/detail',
  '/admin/home/apply',
  '/admin/home/me',
]
export async function fetchLikely() {
  for (const path of likely)
    await pages
      .get(path)
      ?.load()
      .catch(() => undefined)
}
