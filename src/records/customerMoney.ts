import type { Code } from './codes'

/** A change of a customer's balance, or of a part of it. Amounts are unsigned: `io` 0 took from it, 1 added to it. */
export interface BalanceChange {
  id: number
  /** "2026-03-08 12:00:00" */
  addTime: string
  event: string
  io: number
  amount: number
  /** What was left after it. */
  balance: number
  staffName: string
  remark: string
  /** 0 an order, 59 a refund; others lead nowhere. */
  capitalType: number
  relateId: number
  /** The order that a refund belongs to. */
  refundOrderId?: number
  refundOrderSn?: string
  /** The settlement behind it, and what of its amount became balance. */
  settleId?: number
  settleNo?: string
  settleAmount?: number
  becomeBalance?: number
  clearId?: number
  clearSn?: string
  clearAmount?: number
}

export interface LevelChange {
  id: number
  addTime: string
  event: string
  staffName: string
  beforeName: string
  afterName: string
}

/** A change of what a customer has bought in all, of the growth value, or of the points. */
export interface ScoreChange {
  id: number
  createTime: string
  event: string
  staffId: number
  staffName: string
  /** Signed. */
  num: number
  /** After it; each log carries its own. */
  buyAmount?: number
  growth?: number
  integral?: number
  remark: string
  /** 1 an order of the shop `shopId`. */
  relateType: number
  relateId: number
  shopId: number
}

/** Money that a customer has paid in ahead, or got back. */
export interface Recharge {
  id: number
  addTime: string
  customId: number
  customName: string
  /** 2 paid online, 1 at the counter. */
  onlinePay: number
  payWay: number
  /** 1 paid, 2 paid and handed back later. */
  payStatus: number
  /** 1 for the row that hands it back. */
  isRefund: number
  amount: number
  giveAmount: number
  staffName: string
  remark: string
}

/** The same as a row of the list. */
export interface RechargeRow extends Recharge {
  /** What had been paid in by then, less what was handed back, of all that was asked for. */
  totalRecharge: number
  /** 1 waits for its money, 2 has it. */
  status: number
}

export interface RechargeQuery {
  page?: Code
  /** 0 for all. */
  customId?: Code
  searchTime?: string
  startTime?: string
  endTime?: string
  channelKey?: string
  /** 1 paid in, 0 handed back, empty for both. */
  io?: Code
}
