/*
 * Reads the profile and the overview figures; sales reload both, as they count for 'orders',
 * 'stock' and 'customers' alike.
 */
import type { ConsoleProfile, OverviewCell } from '../records/workbench'
import { get } from './endpoint'

export const consoleApi = {
  consoleIndex: get<{ isMini: number }, ConsoleProfile>('/console/profile', { shows: ['orders', 'stock'] }),
  getStat: get<void, { overview: OverviewCell[] }>('/console/stat', { shows: ['stock', 'customers'] }),
  getStrokeCount: get('/console/stroke-count'),
}
