import type { MenuEntry } from '../records/settings'
import { post, readByPost } from './endpoint'

export const wxMenuApi = {
  getMenu: readByPost<void, MenuEntry[]>('/wx-menu/tree'),
  /** The main entries by their places, each with its own. */
  updateMenu: post<Record<number, MenuEntry>, void>('/wx-menu/update'),
}
