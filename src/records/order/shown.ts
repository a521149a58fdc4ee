import type { Code } from '../codes'
import type { Material } from '../material'
import type { GoodsLine, Order } from './record'

/** An order with what follows from it today. */
export interface ShownOrder extends Order {
  /** 1 while something is still owed. */
  debt: number
  /** 1 when there were after-sales. */
  refund: number
  /** 1 when an order on account has been paid off, or what was paid online is in the shop's balance. */
  settled: number
  /** 1 when the customer paid by scanning the shop's code. */
  repeat: number
  printNum?: number
  shopAdminId: number
  shopAdminName: string
  cover: string
  totalPrice: number
  /** The backend's days, as `reachDate` writes them. */
  today: string
  tomorrow: string
}

/** A row of the order lists, with the orders that could be made together with it. */
export interface OrderRow extends ShownOrder {
  sameTimeIdsNum: number
  sameTimeIds: string
}

export interface OrderCounts {
  all: number
  waitPay: number
  waitSend: number
  sending: number
  complete: number
}

export interface OrderListQuery {
  page?: Code
  pageSize?: Code
  /** 0 all, else one state. */
  status?: Code
  searchTime?: string
  startTime?: string
  endTime?: string
  searchText?: string
  customId?: Code
  shopAdminId?: Code
  /** 1 for orders that were paid by scanning. */
  repeat?: Code
  /** Certain orders only, joined with ",". */
  ids?: string
}

/** A flower material on an order's sheet: bundles and stems on one line, at the prices agreed on. */
export interface SheetLine extends Pick<
  Material,
  'id' | 'classId' | 'name' | 'cover' | 'price' | 'bigPrice' | 'smallPrice' | 'ratio' | 'bigUnit' | 'smallUnit'
> {
  /** What a bundle holds. */
  property: string
  /** What the order has of it, not what is in stock. */
  bigNum: number
  smallNum: number
}

/** The order as a sheet, with the buttons that fit its state. */
export interface OrderDetail extends ShownOrder {
  /** 1 for whoever has ordered at another shop, or reads the order by its key: its steps are the shop's to take. */
  forBuyer?: number
  /** 1 when the shop is to bring it itself. */
  hasDeliver: number
  /** Of all lines, in kilograms. */
  weight: number
  /** What the goods are worth. */
  prePrice: number
  /** The company that has taken the parcel; empty while none has. */
  expressName: string
  product: SheetLine[]
  productStat: { kind: number; bigNum: number; smallNun: number; totalPrice: number }
  expressProgress: '' | { progressName: string }
  goodsInfoList: (GoodsLine & { unitType: number })[]
  /** What was put on account, and is owed or has been paid since. */
  debtPrice: number
  /** The bill by which the order was paid off; 0 for none. */
  clearId: number
  /** 1 when a refund counts as one of a later day, though it is the same: a part of the debt has been paid. */
  shAddPay: number
  /** 1 when that is because the time for after-sales is over. */
  shAddPayReason: number
  buttonList: { type: string; show: number; disable: number }[]
}
