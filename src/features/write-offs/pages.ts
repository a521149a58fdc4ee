/*
 * Lists the pages for writing flowers off and for taking bundles apart. Both flows share the same
 * five components, loaded on demand, so a component can tell its flow only by the path, as flowOf
 * does with the "/admin/part/" prefix; a changed base must be changed there too.
 */
import type { PageRow } from '@/app/pages'

const choice = () => import('./pages/WorkChoice.vue')
const confirm = () => import('./pages/WorkConfirm.vue')
const done = () => import('./pages/WorkDone.vue')
const records = () => import('./pages/WorkRecords.vue')
const record = () => import('./pages/WorkRecord.vue')

export const pages: PageRow[] = [
  { path: '/admin/breakage/list', title: '报损记录', pullDown: true, load: records },
  { path: '/admin/breakage/info', title: '详情', load: record },
  { path: '/admin/breakage/index', title: '选择花材', load: choice },
  { path: '/admin/breakage/confirm', title: '确认订单', load: confirm },
  { path: '/admin/breakage/result', title: '操作成功', load: done },
  { path: '/admin/part/list', title: '拆散记录', pullDown: true, load: records },
  { path: '/admin/part/info', title: '详情', load: record },
  { path: '/admin/part/index', title: '选择花材', load: choice },
  { path: '/admin/part/confirm', title: '确认订单', load: confirm },
  { path: '/admin/part/result', title: '操作成功', load: done },
]
