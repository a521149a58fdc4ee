import { countedZero } from '@/records/stock'
import type { Amount, Count, Item, Profile, Row } from './types'

export type Rows = readonly Row[]

/** Why a change was refused or cut short. */
export type Note =
  /** More than the stock. */
  | 'short'
  /** More than the stock; the row now holds all of it. */
  | 'capped'
  /** Nothing in stock to begin with. */
  | 'none'
  /** A bouquet without a price. */
  | 'priceless'
  /** A scan found nothing in stock, or no unit more. */
  | 'gone'
  | 'left'

/** The result of a change: the new list, or the old one when nothing has changed. */
export interface Change {
  rows: Rows
  note?: Note
}

export const number = (value: Count | Amount): number => Number(value) || 0

/** Equal for two records that are one row of the list. */
export function rowKey({ id, classId, property }: Item, { sameRow }: Profile): string {
  if (sameRow === 'property') return `${property ?? 1}_${id}`
  return sameRow === 'classId' ? `${classId}_${id}` : String(id)
}

export function find(rows: Rows, item: Item, profile: Profile): Row | undefined {
  const key = rowKey(item, profile)
  return rows.find((row) => rowKey(row, profile) === key)
}

/** Whether two records are one row, with the same counts. */
export const isSame = (one: Row, other: Row, profile: Profile): boolean =>
  rowKey(one, profile) === rowKey(other, profile) &&
  (['bigCount', 'smallCount'] as const).every((count) => number(one[count]) === number(other[count]))

/** The record of an item's card: the item with its row's own fields. */
export const stamp = (item: Item, row: Row | undefined, { fields }: Profile): Row =>
  ({ ...item, ...own(row ?? {}, fields) }) as Row

/** The fields that a row has beyond its item's. */
const own = (row: Record<string, any>, fields: Profile['fields']) =>
  Object.fromEntries(
    Object.entries(fields).map(([name, untouched]) => [name, row[name] === undefined ? untouched : row[name]]),
  )

/** Compares in stems. An item that doesn't say its stock or ratio has enough. */
export const exceedsStock = ({ ratio, bigNum, smallNum }: Item, bigCount: Count, smallCount: Count): boolean =>
  number(bigCount) * ratio + number(smallCount) - (bigNum * ratio + Number(smallNum)) >= 0.005

/** A bouquet without a fixed price; what it costs is agreed at the counter. */
export const isPriceless = ({ property, priceType }: Item): boolean => Number(property) === 0 && Number(priceType) === 0

/** Plus and minus: one stem for a row that counts stems, else one bundle. */
export function step(rows: Rows, item: Item, move: 'add' | 'sub', profile: Profile): Change {
  const row = find(rows, item, profile)
  const adds = move === 'add'
  if (!row && !adds) return { rows }
  if (!row && profile.stock === 'cap' && !(item.bigNum > 0)) return { rows, note: 'none' }
  if (adds && profile.entry.price === 'checked' && isPriceless(item) && !number((row ?? item).userPrice)) {
    return { rows, note: 'priceless' }
  }

  let bigCount = number(row?.bigCount)
  if (profile.entry.countsZero && bigCount === countedZero) bigCount = 0
  let smallCount = number(row?.smallCount)
  if (smallCount > 0) smallCount += adds ? 1 : -1
  else bigCount = Math.max(0, bigCount + (adds ? 1 : -1))

  // Sales may have left less than is on the row: it can always be lowered.
  const exceeds = adds && profile.stock !== 'off' && exceedsStock(item, bigCount, smallCount)
  if (exceeds && profile.stock === 'refuse') return { rows, note: 'short' }
  if (exceeds) {
    const all = { bigCount: number(item.bigNum), smallCount: number(item.smallNum) }
    return { rows: place(rows, { ...item, ...row, ...all }, profile), note: 'capped' }
  }
  return { rows: place(rows, { ...item, ...row, bigCount, smallCount }, profile) }
}

/** One unit more for a scanned item. A scan never goes beyond the stock, whatever the list allows. */
export function scan(rows: Rows, item: Item, profile: Profile): Change {
  if (![item.stock, item.bigNum, item.smallNum].some((held) => held > 0)) return { rows, note: 'gone' }
  const row = find(rows, item, profile)
  const ratio = number(item.ratio) || 1
  const wanted = number(row?.bigCount) * ratio + number(row?.smallCount) + 1
  if (wanted > number(item.bigNum) * ratio + number(item.smallNum)) return { rows, note: 'left' }
  return step(rows, item, 'add', profile)
}

/** Gives the item's row the item's counts, price and remark, whatever it had. Without a count the row leaves. */
export function put(rows: Rows, item: Item, profile: Profile): Change {
  if (number(item.bigCount) < 0 || number(item.smallCount) < 0) return { rows }
  if (profile.stock === 'refuse' && exceedsStock(item, item.bigCount, item.smallCount)) return { rows, note: 'short' }
  return { rows: place(rows, item, profile) }
}

function place(rows: Rows, item: Item, profile: Profile): Rows {
  if (!(number(item.bigCount) > 0 || (number(item.smallCount) > 0 && !profile.bundlesOnly))) {
    return remove(rows, item, profile)
  }
  const row = find(rows, item, profile)
  const fields = own(item, profile.fields)
  // A price that was emptied is the item's own, also on a purchase that had another one.
  if ('userPrice' in fields && !number(fields.userPrice) && (!row || profile.entry.price === 'free')) {
    fields.userPrice = number(item.bigCount) > 0 ? item.bigPrice : item.smallPrice
  }
  if (!profile.typedCounts) {
    fields.bigCount = number(item.bigCount)
    fields.smallCount = number(item.smallCount)
    fields.itemPrice = number(item.itemPrice) || ''
  }
  if (row) return rows.map((one) => (one === row ? { ...row, ...fields } : one))
  return [...rows, { ...item, ...fields } as Row]
}

export function remove(rows: Rows, item: Item, profile: Profile): Rows {
  const row = find(rows, item, profile)
  return row ? rows.filter((one) => one !== row) : rows
}

/** One row for each id, at the place of the first, with the counts of all. A row that stands alone stays the same. */
export function merge(rows: Rows): Rows {
  const merged = new Map<string, Row>()
  for (const row of rows) {
    const first = merged.get(String(row.id))
    const bigCount = number(first?.bigCount) + number(row.bigCount)
    const smallCount = number(first?.smallCount) + number(row.smallCount)
    merged.set(String(row.id), first ? { ...first, bigCount, smallCount } : row)
  }
  return [...merged.values()]
}

/**
 * Takes over what the catalogue now says, where it says anything; 0 is something. A bill's own price follows as long as
 * nobody has agreed to another one.
 */
export function refresh(rows: Rows, catalogue: ReadonlyMap<string, Item>, profile: Profile): Rows {
  const { refreshes, sameRow } = profile
  if (!refreshes.length) return rows
  return rows.map((row) => {
    const item = catalogue.get(String(row.id))
    if (!item || (sameRow === 'property' && rowKey(item, profile) !== rowKey(row, profile))) return row
    const told = refreshes.filter((field) => item[field] !== undefined && item[field] !== null)
    const fresh = { ...row, ...Object.fromEntries(told.map((field) => [field, item[field]])) }
    const unitPrice = number(row.smallCount) > 0 ? 'smallPrice' : 'bigPrice'
    const follows = number(row.userPrice) > 0 && number(row.userPrice) === number(row[unitPrice])
    return follows ? { ...fresh, userPrice: fresh[unitPrice] } : fresh
  })
}
