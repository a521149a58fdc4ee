import { texts } from './codes'

/** Where money has come from or gone to: `ptStyle` 1 retail, else wholesale; `fromType` is that of the order. */
export interface MoneyOrigin {
  ptStyle: number
  fromType: number
}

export const tradeText = texts({ 1: '零售' }, '批发')
export const channelText = texts({ 1: '门店', 2: '商城', 3: '朋友圈' }, '其它')

interface Movement extends MoneyOrigin {
  id: number
  /** "2026-03-08 12:00:00" */
  addTime: string
  event: string
  /** Unsigned. */
  amount: string
}

/** A change of the balance that the shop has with the platform. */
export interface YeChange extends Movement {
  /** 0 money out, 1 money in. */
  io: number
  /** What was left after it. */
  balance: string
  /** What it was for; 11 is the purchase `relateId`. */
  capitalType: number
  relateId: number
}

/** The same with what had come in and gone out in all by then. */
export interface CapitalEntry extends Movement {
  totalIncome: string
  totalExpend: string
}

export interface Withdrawal {
  id: number
  /** The day whose money it is. */
  businessDate: string
  ptStyle: number
  addTime: string
  amount: string
}

/** Where withdrawals go. */
export interface PayoutAccount {
  cashName: string
  cashAccount: string
  cashBank: string
}

/** An amount that can be paid in at a supplier, and the red packets that it brings. */
export interface SupplierTier {
  id: number
  amount: string
  num: number
  hbAmount: string
  totalHb: string
}
