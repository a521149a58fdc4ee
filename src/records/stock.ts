import type { Code } from './codes'

/** The kind of record behind a change of stock, as the stock's log counts it. */
export const StockRecord = { purchase: 1, order: 2, other: 3, stockTaking: 4 } as const

/** A change of a flower's stock, as its log shows it. Quantities are in bundles. */
export interface StockChange {
  addTime: string
  /** 1 in a retail shop. */
  ptStyle: number
  /** Whom the record was made with. */
  relateName: string
  /** What happened. */
  typeName: string
  /** 1 in, 0 out. */
  io: number
  itemNum: number
  newStock: number
  remark: string
  /** One of `StockRecord`, with that record's number. */
  recordType: number
  orderSn: string
}

/** A change of a goods' stock, in pieces. */
export interface GoodsStockChange extends Omit<StockChange, 'itemNum'> {
  goodsNum: number
}

/** "Nothing there" travels as so many bundles: to the list of what is chosen, a count of 0 is no count at all. */
export const countedZero = 99999

/** 1 a draft, 2 booked. */
export const CountStatus = { draft: '1', done: '2' } as const

/** A stock count, as the list shows it. */
export interface CountRow {
  orderSn: string
  status: string
  remark: string
  updateTime: string
  adminName: string
  /** What was counted in all, in bundles and in stems. */
  bigNum: number
  smallNum: number
}

export interface CountLine {
  id: number
  itemName: string
  cover: string
  classId: number
  itemId: number
  bigNumStock: number
  smallNumStock: number
  bigNum: number
  smallNum: number
}

export interface CountDetail extends CountRow {
  itemInfo: CountLine[]
}

export interface CountForm {
  remark: string
  /** The JSON text of a list, each row with `productId`, `bigNum` and `smallNum`. */
  itemInfo: string
  /** The same two as this phone last read them in the draft: what it hasn't changed stays as colleagues have left it. */
  oldRemark?: string
  oldItemInfo?: string
  /** The draft that a count goes on with. */
  draftSn?: string
  requestId?: string
}

/** A row of `itemInfo`. Counts may be texts, as they were typed. */
export interface Counted {
  productId: Code
  bigNum?: Code | null
  smallNum?: Code | null
}

/** The flowers that were counted anew, added or taken off. */
export function recounted(before: Counted[], now: Counted[]): Set<number> {
  const [old, mine] = [before, now].map(
    (rows) =>
      new Map(
        rows.map(({ productId, bigNum, smallNum }) => [
          Number(productId),
          `${Number(bigNum ?? 0)} ${Number(smallNum ?? 0)}`,
        ]),
      ),
  ) as [Map<number, string>, Map<number, string>]
  return new Set([...old.keys(), ...mine.keys()].filter((id) => old.get(id) !== mine.get(id)))
}

/** A list as it is now, but these of its flowers as `mine` has them, or hasn't. */
export function takeOver<Row extends { id: Code }>(
  rows: readonly Row[],
  mine: readonly Row[],
  ids: Set<number>,
): Row[] {
  const own = new Map(mine.filter(({ id }) => ids.has(Number(id))).map((row) => [Number(row.id), row]))
  const known = rows.flatMap((row) => (ids.has(Number(row.id)) ? (own.get(Number(row.id)) ?? []) : row))
  return [...new Set([...known, ...own.values()])]
}
