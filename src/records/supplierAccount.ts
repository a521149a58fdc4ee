import { texts } from './codes'
import type { BalanceChange } from './customerMoney'
import type { PurchaseRow } from './purchase'

/** A change of what a shop has at a supplier. `capitalType` 65 belongs to the settlement bill `relateId`, 82 hands a recharge back. */
export type SupplierChange = BalanceChange

/** How a shop stands with a supplier, as the supplier's customer. */
export interface SupplierAccount {
  name: string
  /** Below 0 owed. */
  balance: number
  remainDebtAmount: number
}

/** Money that a shop pays in at a supplier. */
export interface SupplierRecharge {
  id: number
  orderSn: string
  addTime: string
  /** 2 paid online, 1 by other means. */
  onlinePay: number
  payWay: number
  /** 1 once the money is there. */
  payStatus: number
  refundStatus: number
  staffName: string
  amount: number
  io: number
  /** 1 given on top by the supplier. */
  rechargeType: number
  /** What the shop had after it. */
  balance: number
  remark: string
}

/** A purchase on account that is not paid in full. */
export interface OwedPurchase {
  id: number
  salt: string
  orderSn: string
  addTime: string
  sendTime: string
  debtPrice: number
  remainDebtPrice: number
  hasPayDebt: number
  tkPrice: number
  nextDayTkPrice: number
}

export const ClearStatus = { open: 1, settled: 2, cancelled: 3 } as const

/** A bill that settles purchases on account. */
export interface ClearBill {
  id: number
  salt: string
  orderSn: string
  ghsId: number
  actPrice: number
  remainSecond: number
  /** 1 paid through the cashier, 0 outside of the app. */
  live: number
  status: number
}

export const clearStatusText = texts({ 2: '已结清', 3: '已取消' }, '待结清')

/** A bill that settles purchases on account, as a row of the list. */
export interface ClearRow {
  id: number
  orderSn: string
  addTime: string
  status: number
  /** Who has made it. */
  operator: string
  /** What is to be paid, or has been. */
  realPrice: number
  ghsName: string
  ghsAvatar: string
}

/** A purchase on a bill. */
export interface ClearOrder extends Pick<
  PurchaseRow,
  'id' | 'orderSn' | 'sendTime' | 'actPrice' | 'tkPrice' | 'nextDayTkPrice' | 'discountAmount' | 'bigNum' | 'smallNum'
> {
  /** All bills that have ever held it, this one too. */
  orderClearList: { clearId: number; clearSn: string }[]
}

export interface ClearDetail extends ClearRow {
  payWay: number
  /** 2 paid online, 1 outside of the app. */
  onlinePay: number
  payRemark: string
  /** Until then it can be paid. */
  deadline: string
  /** 1 while the shop may cancel it. */
  clearStyle: number
  /** 1 for whoever has opened the bill of another shop by its link. */
  readOnly?: number
  /** What the orders come to; what had been paid on them before. */
  prePrice: number
  discountAmount: number
  remark: string
  orderNum: number
  orderList: ClearOrder[]
  /** The payment's number at the messaging platform. */
  thirdPayNo: string
  balancePosted: number
}
