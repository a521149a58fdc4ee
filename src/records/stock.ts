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
