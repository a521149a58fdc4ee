/** Money given back to a customer, for an order or, with `orderId` 0, without one. Amounts are in yuan. */
export interface Refund {
  id: number
  refundSn: string
  orderSn: string
  orderId: number
  customId: number
  customName: string
  refundPrice: number
  /** 1 the flowers come back too, 2 the money only. */
  refundType: number
  /** 0 waits for a decision, 1 passed, 2 refused, 3 cancelled. */
  status: number
  payWay: number
  onlinePay: number
  /** 1 once the money has gone back the way it came, or to the customer's balance. */
  hasReturn: number
  returnBalance: number
  couldReturn: number
  /** 1 on the day of the sale. */
  sameDay: number
  remark: string
  rejectReason: string
  shopAdminName: string
  addTime: string
  passTime: string
  smallImgList: string[]
  bigImgList: string[]
}
