/** Flowers that were written off, or taken apart, as a list shows them. Quantities are in bundles. */
export interface StockWorkRow {
  orderSn: string
  addTime: string
  /** 1 in a retail shop. */
  ptStyle: number
  shopAdminName: string
  num: number
}

export interface StockWorkLine {
  name: string
  cover: string
  itemNum: number
  /** What it had cost on that day. */
  itemCost: number
}

export interface StockWorkDetail extends StockWorkRow {
  remark: string
  /** Whole bundles, and the stems beside them. */
  bigNum: number
  smallNum: number
  cost: number
}
