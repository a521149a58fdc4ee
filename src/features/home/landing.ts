/*
 * Describes the workbench page, whose component is imported statically and merely wrapped in a
 * promise.
 */
import { type PageRow, workbench } from '@/app/pages'
import Workbench from './pages/Workbench.vue'

export const landing: PageRow = {
  path: workbench,
  title: '进货',
  tab: true,
  pullDown: true,
  ownBar: true,
  load: async () => ({ default: Workbench }),
}
