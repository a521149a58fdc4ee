import type { ConsoleProfile, OverviewCell } from '../records/workbench'
import { get } from './endpoint'

export const consoleApi = {
  consoleIndex: get<{ isMini: number }, ConsoleProfile>('/console/profile'),
  getStat: get<void, { overview: OverviewCell[] }>('/console/stat'),
  getStrokeCount: get('/console/stroke-count'),
}
