import { texts } from './codes'

/** A bill over a customer's orders on account: what they have paid with it, or are to pay. */
export interface Settlement {
  id: number
  /** The bill's own number. */
  orderSn: string
  /** 1 open, 2 settled, 3 cancelled. */
  status: number
  customId: number
  customName: string
  customMobile: string
  hdShopName: string
  /** Empty when the customer has done it. */
  hdStaffName: string
  addTime: string
  deadline: string
  hasNoticeCustom: number
  payWay: number
  /** 1 when it was paid online. */
  onlinePay: number
  num: number
  orderNum: number
  actPrice: number
  prePrice: number
  discountAmount: number
  realPrice: number
  remark: string
}

export interface SettlementDetail extends Settlement {
  orderList: { id: number; orderSn: string; payTime: string; actSettleAmount: number }[]
}

export const settlementStatusText = texts({ 1: '待结清', 2: '已结清', 3: '已取消' }, '待结清')

/** Other codes than those of orders: a bill may be set off against what the shop owes. */
export const settlementWayText = texts({ 0: '微信', 1: '支付宝', 4: '现金', 5: '银行卡', 11: '抵扣' }, '--')

/** An order on which something is still owed. */
export interface DebtOrder {
  id: number
  orderSn: string
  addTime: string
  actPrice: number
  /** What was put on account, what of it has been paid since, and what is still owed. */
  debtPrice: number
  hasPayDebt: number
  remainDebtPrice: number
}

/** A customer who owes something. */
export interface Debtor {
  id: number
  name: string
  smallAvatar: string
  mobile: string
  remainDebtAmount: number
}
