import { storage } from '@/platform/storage'
import type { NavEntry, NavGrid } from '@/records/shopfront'

const key = 'navGridDraft'

/** The navigation as it was left without saving. It counts only as long as the stored one is what it began from. */
interface Draft extends NavGrid {
  from?: string
}

const readEntry = (entry: Partial<NavEntry>, at = 0): NavEntry => ({
  // Without one it could be neither opened nor moved.
  id: String(entry.id || `nav_${Date.now()}_${at}`),
  name: entry.name || '',
  icon: entry.icon || '',
  iconType: Number(entry.iconType) === 2 ? 2 : 1,
  enabled: Number(Number(entry.enabled) === 1),
  type: Number.parseInt(String(entry.type)) || 3,
  value: String(entry.value ?? ''),
})

export const readGrid = ({ enabled, cols, list }: Partial<NavGrid>): NavGrid => ({
  enabled: Number(Number(enabled) === 1),
  cols: Number(cols) === 4 ? 4 : 5,
  list: Array.isArray(list) ? list.map(readEntry) : [],
})

/** Names a stored navigation: that of this shop, as it stands, whatever has become of what it leads to. */
export const nameOf = (stored: NavGrid): string =>
  `${storage.get('shopId')} ${JSON.stringify(stored, (field, value) => (field === 'isLost' ? undefined : value))}`

export const keepDraft = (grid: NavGrid, from: string) => storage.setJson(key, { ...grid, from } satisfies Draft)
export const dropDraft = () => storage.remove(key)

/** What was left unsaved; a colleague who has saved since comes first. */
export function draftFrom(from: string): NavGrid | undefined {
  const draft = storage.getJson<Draft>(key)
  if (draft?.from === from) return readGrid(draft)
  dropDraft()
  return undefined
}

export const draftEntry = (id: string): NavEntry | undefined =>
  storage.getJson<Draft>(key)?.list?.find((entry) => String(entry.id) === id)

export function writeEntry(entry: NavEntry) {
  const draft = storage.getJson<Draft>(key) ?? { enabled: 1, cols: 5, list: [] }
  const known = draft.list.some(({ id }) => id === entry.id)
  const list = known ? draft.list.map((one) => (one.id === entry.id ? entry : one)) : [...draft.list, entry]
  storage.setJson(key, { ...draft, list })
}
