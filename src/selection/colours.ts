import { storage } from '@/platform/storage'
import type { Colour } from '@/records/material'
import { picksKey } from '@/selection/keys'
import { lists } from '@/selection/profiles'
import type { Item } from '@/selection/types'
import { isMoney } from '@/utils/check'

/** How many bundles of which colour, by the colour's number. */
export type Picks = Record<number, string | number | undefined>

/** The result that the page below gets. */
export interface XjData {
  /** All of them were taken back. */
  cancel?: boolean
  /** Bundles of all colours together. */
  stock?: number
  price?: number | string
}

/** One flower's entry in the stored list; the list goes out with the order. */
interface FlowerPicks {
  ptItemId: string | number
  list: { id: number; num: string | number; ptItemId: string | number }[]
}

/** The storage key of a customer's picks until the bill is made. */
export const billPicksKey = (customId?: string | number) => picksKey(lists.bill, customId)

const stored = (key: string) => storage.getJson<FlowerPicks[]>(key) || []

export function readPicks(key: string, ptItemId: string | number): Picks {
  const picks = stored(key).find((one) => String(one.ptItemId) === String(ptItemId))
  return Object.fromEntries((picks?.list ?? []).map(({ id, num }) => [id, num]))
}

/** Replaces what is stored of this flower alone. Without any pick its entry goes. */
export function storePicks(key: string, ptItemId: string | number, picks: Picks) {
  const list = picked(picks).map(([id, num]) => ({ id, num, ptItemId }))
  const others = stored(key).filter((one) => String(one.ptItemId) !== String(ptItemId))
  storage.setJson(key, list.length ? [...others, { ptItemId, list }] : others)
}

/** The picks that go out with a bill: those that add up to their flower's count there. Older ones are dropped. */
export const picksOf = (key: string, rows: readonly Item[]): FlowerPicks[] =>
  stored(key).filter(({ ptItemId, list }) => {
    const row = rows.find(({ itemId }) => String(itemId) === String(ptItemId))
    return Number(row?.bigCount) === list.reduce((sum, { num }) => sum + Number(num), 0)
  })

const picked = (picks: Picks): [number, string | number][] =>
  Object.entries(picks).flatMap(([id, num]) => (Number(num) > 0 ? [[Number(id), num!]] : []))

export const total = (picks: Picks): number => picked(picks).reduce((sum, [, num]) => sum + Number(num), 0)

/** The reason why the picks can't be taken, or an empty text. */
export function checkPicks(
  picks: Picks,
  colours: Colour[],
  { stock, price, mayBeFree }: { stock: number; price: string | number; mayBeFree?: boolean },
) {
  for (const [id, num] of picked(picks)) {
    const colour = colours.find((one) => one.id === id)
    if (!colour) return '存在没库存的花材'
    if (Number(num) > colour.stock) return `${colour.name} 库存不足 ${num}`
  }
  if (!isMoney(price)) return '请填写单价'
  if (!mayBeFree && !(Number(price) > 0)) return '金额要大于0'
  if (!total(picks)) return '请填写数量'
  return total(picks) > stock ? '数量超过总库存' : ''
}
