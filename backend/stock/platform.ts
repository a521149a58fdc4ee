import type { PlatformItem, PlatformRow } from '../../src/records/material'
import { state, storedForAll, type ShopBooks } from '../shop'

/** The platform's catalogue of flowers: one for all shops. A shop's flower names its entry as `itemId`. */
export const platformItems = storedForAll('platformItems', (): PlatformItem[] => [])

/** Entries as this shop sees them: which of them it has, and how many shops do. */
export function showPlatform(shop: ShopBooks): (item: PlatformItem) => PlatformRow {
  const users = new Map<number, number>()
  for (const { materials } of state.shops) {
    const held = new Set(materials.filter(({ delStatus }) => !delStatus).map(({ itemId }) => itemId))
    for (const id of held) users.set(id, (users.get(id) ?? 0) + 1)
  }
  // Of two with one number the one that isn't deleted counts.
  const own = new Map(shop.materials.toSorted((a, b) => b.delStatus - a.delStatus).map((row) => [row.itemId, row]))
  return (item) => {
    const mine = own.get(item.id)
    return {
      ...item,
      useNum: users.get(item.id) ?? 0,
      select: mine ? 2 : 1,
      is_delete: mine?.delStatus ?? 0,
      ghs_item_id: mine?.id ?? 0,
    }
  }
}
