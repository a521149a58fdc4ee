import type { Code } from './codes'

/** How either shop reads a transfer: to the sender it waits, is sent or cancelled, to the receiver on its way, there or cancelled. */
export const TransferStatus = { open: '1', done: '2', cancelled: '3' } as const

export interface TransferRow {
  orderSn: string
  /** The other shop. */
  shopName: string
  adminName: string
  updateTime: string
  /** Of the whole order, in bundles and in stems. */
  bigNum: number
  smallNum: number
  status: string
  statusName: string
}

export interface TransferLine {
  id: number
  itemCover: string
  itemName: string
  rank?: Code
  /** What this shop has of it now. */
  bigNumStock: number
  smallNumStock: number
  bigNum: number
  smallNum: number
}

export interface TransferDetail extends TransferRow {
  remark: string
  itemInfo: TransferLine[]
}

export interface TransferForm {
  date: string
  remark: string
  /** The shop that gets the flowers. */
  inShopId: Code
  /** The JSON text of a list, each row with `productId`, `bigNum` and `smallNum`. */
  itemInfo: string
  /** Sent at once, or kept waiting. */
  action: 'confirm' | 'wait'
  requestId?: string
}
