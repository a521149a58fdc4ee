import { storage } from '@/platform/storage'
import type { NavEntry, NavGrid } from '@/records/shopfront'
import { merged, type Shape } from '@/utils/changedFields'
import { newRequestId } from '@/utils/requestId'

const key = 'navGridDraft'

/** The navigation as it was left without saving, and as it was stored when that began. */
interface Draft extends NavGrid {
  shopId: string
  from: NavGrid
  /** Tells it from one with the same words that the page has begun anew. */
  begun: string
}

/** What makes sense together in it. */
export const gridShape: Shape = {
  tables: {
    list: {
      by: 'id',
      together: [
        ['icon', 'iconType'],
        ['type', 'value'],
      ],
    },
  },
}

const readEntry = (entry: Partial<NavEntry>, at = 0): NavEntry => ({
  // Without one it could be neither opened nor moved, and with another at each load not be found again.
  id: String(entry.id || `nav_${at}`),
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

export const keepDraft = (grid: NavGrid, from: NavGrid) =>
  storage.setJson(key, { ...grid, from, shopId: String(storage.get('shopId')), begun: newRequestId() } satisfies Draft)
const dropDraft = () => storage.remove(key)

/** Called as the navigation goes out; what it gives is called after the answer, and leaves a draft that was begun since. */
export function sendingDraft() {
  const sent = storage.get(key)
  return () => void (storage.get(key) === sent && dropDraft())
}

/** The navigation with what was left unsaved, also when a colleague has saved since. */
export function withDraft(grid: NavGrid): NavGrid {
  const draft = storage.getJson<Draft>(key)
  if (draft?.shopId === String(storage.get('shopId'))) {
    return merged([readGrid(draft.from)], readGrid(draft), grid, gridShape)
  }
  dropDraft()
  return grid
}

export const draftEntry = (id: string): NavEntry | undefined =>
  storage.getJson<Draft>(key)?.list?.find((entry) => String(entry.id) === id)

export function writeEntry(entry: NavEntry) {
  const draft = storage.getJson<Draft>(key) ?? { enabled: 1, cols: 5, list: [] }
  const known = draft.list.some(({ id }) => id === entry.id)
  const list = known ? draft.list.map((one) => (one.id === entry.id ? entry : one)) : [...draft.list, entry]
  storage.setJson(key, { ...draft, list })
}
