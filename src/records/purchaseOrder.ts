import { type Code, texts } from './codes'
import type { Material } from './material'

/** What it costs to bring home what the shop has bought by itself. */
export const purchaseCharges = {
  packingCharge: '包装费',
  shortCharge: '短途运费',
  longCharge: '包机（长途运费）',
  pickCharge: '提货费',
  localCharge: '本地运费',
} as const

export type PurchaseCharge = keyof typeof purchaseCharges

/** A flower of a purchase: its bundles, the stems beside them, and what both have cost together. */
export interface PurchaseOrderLine extends Pick<
  Material,
  'id' | 'classId' | 'bigUnit' | 'smallUnit' | 'ratio' | 'price' | 'bigPrice' | 'smallPrice'
> {
  /** What a bundle holds. */
  property: string
  itemName: string
  itemCover: string
  itemPrice: number
  bigNum: number
  smallNum: number
}

/** Any purchase of the shop, as the stock's log and whoever wrote it down by hand open it. */
export interface PurchaseOrder extends Record<PurchaseCharge, number> {
  orderSn: string
  /** 1 can still be changed. */
  status: number
  supplierName: string
  supplierMobile: string
  supplierAddress: string
  addTime: string
  /** Who has put it into the stock. */
  adminName: string
  /** The day on which that happens, or the time at which it did. */
  entryTime: string
  /** 1 while something is owed for it. */
  debt: number
  /** So many kinds of flowers. */
  kind: number
  bigNum: number
  smallNum: number
  /** The flowers alone. */
  price: number
  actPrice: number
  remark: string
  itemInfo: PurchaseOrderLine[]
}

/** Here a purchase in stock is 5, and a cancelled one 6. */
export const purchaseOrderStatusText = texts(
  { 1: '待付款', 2: '待发货', 3: '配送中', 4: '已签收', 5: '已入库', 6: '已取消' },
  '已退款',
)

/** What the shop has bought without a supplier of its list. Without an `orderSn` it is a new one. */
export interface PurchaseOrderForm extends Partial<Record<PurchaseCharge, Code>> {
  orderSn?: string
  entryTime?: string
  introduction?: string
  /** The shop's own merchant. */
  ghsId?: Code
  /** JSON text of a list, each with `productId`, `bigNum`, `smallNum` and `itemPrice`, the price of all of it. */
  itemInfo: string
  requestId?: string
}

/** What a supplier without a shop in the app has brought, on account. */
export interface VirtualPurchaseForm {
  ghsId: Code
  sendCost?: Code
  /** What is owed for all of it. */
  modifyPrice?: Code
  /** JSON text of a list, each with `productId`, `bigNum`, `smallNum`, `unitPrice` and `remark`. */
  product: string
  payMode: number
  payWay: number
  requestId?: string
}
