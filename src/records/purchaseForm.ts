import type { Code } from './codes'

/** An order for a wholesaler: what is wanted, and how it is to travel. The wholesaler works out what it costs. */
export interface PurchaseForm {
  ghsId: Code
  /** `PurchaseFormLine[]` as JSON text. */
  product: string
  sendType: number
  transType: number
  /** "YYYY-MM-DD", empty for the day of the order. */
  sendTimeWant: string
  wlName: string
  remark: string
  hbId: Code
  /** The colours that were picked, as JSON text. */
  xj: string
  /** What the page has shown as the sum: an order that would cost something else is refused. */
  shownPrice: number
  /** The same order sent again has the same one. */
  requestId?: string

  /** 1 for flowers that are ordered ahead. These have none of the fields below. */
  book?: number
  sendCost?: number
  /** 1 with a runner, else 2. */
  getType?: number
  itemTotalAmount?: number
  version?: number
  /** 1 takes what is left of flowers that have run short. */
  direct?: 0 | 1
  /** The runner's quote that was chosen. */
  deliveryPlatform?: string
  deliveryPrice?: number
  deliveryDistance?: number
  deliveryBracketContent?: string
}

export interface PurchaseFormLine {
  productId: Code
  bigNum: unknown
  smallNum: unknown
  classId?: Code
  itemId?: Code
  weight?: Code
  name?: string
}

export interface PlacedPurchase {
  id: number
  orderSn: string
  realPrice: number
  hasLackError?: undefined
}

/** Nothing has been ordered: of these flowers there are only so many. */
export interface ShortPurchase {
  hasLackError: 1
  lackList?: { name: string; stock: number }[]
  /** What the order comes to with what is left; absent when that is nothing. */
  restPrice?: number
}

/** Comes with `code` -1: more of a flower than one buyer may have. */
export interface LimitBreach {
  productId: Code
  limitBuy?: Code
  exceed?: Code
}
