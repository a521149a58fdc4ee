import type { Code } from './codes'

/** What a customer earns by an order of somebody whom they brought in. */
export interface Dividend {
  id: number
  addTime: string
  orderId: number
  orderSn: string
  orderTime: string
  payAmount: number
  /** Who earns it. */
  distId: number
  distName: string
  buyerId: number
  buyerName: string
  /** What was paid, less freight and refunds. */
  base: number
  /** Percent of it. */
  rate: number
  amount: number
  /** Settled some days after the order is complete, if it is paid; invalid after a full refund. */
  state: 'pending' | 'settled' | 'invalid'
}

/** A dividend as its list shows it. */
export interface DividendRow {
  id: number
  orderId: number
  amountText: string
  statusText: string
  statusClass: 'success' | 'pending' | 'invalid'
  buyerName: string
  commissionBase: number
  commissionRate: string
  orderSn: string
  timeLabel: string
  timeValue: string
  orderTime: string
  payAmount: number
  distName: string
}

export interface DividendQuery {
  page?: Code
  searchTime?: string
  startTime?: string
  endTime?: string
  /** "shop" for all distributors. */
  scope?: string
  distId?: Code
  buyerId?: Code
  /** 0 pending, 1 settled. */
  settleStatus?: Code
  /** A customer's name, or a part of the order's number. */
  keyword?: string
}

/** A change of what a customer has earned. */
export interface FlowRow {
  id: number
  /** 1 a dividend, 2 moved to the balance. */
  flowType: number
  flowTypeName: string
  refSn: string
  subTitle: string
  buyerName: string
  /** Whose change it is. */
  distDisplay: string
  flowTime: string
  /** What it counts: below 0 when moved, 0 when invalid. */
  amount: number
  amountText: string
  statusText: string
  statusClass: 'success' | 'pending' | 'default'
}

export interface FlowQuery {
  page?: Code
  searchTime?: string
  startTime?: string
  endTime?: string
  scope?: string
  customId?: Code
  flowType?: Code
  buyerId?: Code
}

/** Somebody who was brought in, with what came of it. */
export interface Invitee {
  customId: number
  smallAvatar: string
  name: string
  mobile: string
  bindDaysText: string
  contribCommission: number
  contribOrderCount: number
}

export interface InviteeQuery {
  page?: Code
  customId?: Code
  keyword?: string
  sortField?: string
  sortOrder?: string
}

interface ShopCustomer {
  customId: number
  smallAvatar: string
  name: string
}

/** A customer who has earned by others. */
export interface Earner extends ShopCustomer {
  orderCount: number
  commissionAmount: number
}

/** A customer who came by another one. */
export interface Newcomer extends ShopCustomer {
  bindTime: string
  inviterId: number
  inviterName: string
  inviterMobile: string
}

export interface PeopleQuery {
  page?: Code
  keyword?: string
  searchTime?: string
  startTime?: string
  endTime?: string
}

/** What customers have earned in a period, and whom they have brought. */
export interface DividendStat {
  orderCount: number
  commissionAmount: number
  distUserCount: number
  inviteCount: number
  pendingAmount: number
  settledAmount: number
  depositAmount: number
}
