import { type Code, texts } from './codes'

/** One line of a refund: what comes back, or what the money is for. */
export interface RefundLine {
  productId: number
  /** 0 a goods, 1 a flower material. */
  property: number
  name: string
  num: number
  /** 0 big unit, 1 small unit. */
  unitType: number
  unitName: string
  unitPrice: number
  price: number
}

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
  /** 1 once the money has gone back the way it came. */
  hasReturn: number
  /** 1 once it has gone to the customer's balance instead. */
  returnBalance: number
  /** 0 for whoever has no balance of their own. */
  couldReturn: number
  /** What the shop has to hand back itself or to credit, and has once a flag says so; the rest went back by itself. */
  due: number
  /** 1 on the day of the sale. */
  sameDay: number
  /** 1 for the difference in price of a booking. */
  book?: number
  remark: string
  rejectReason: string
  shopAdminName: string
  addTime: string
  passTime: string
  smallImgList: string[]
  bigImgList: string[]
}

/** The answer to whoever has just refunded something. */
export interface RefundReply extends Refund {
  customBalance?: number
  /** 1 when the shop has yet to say how the money goes back. */
  needFundAction: number
}

/** A line under both names that pages know it by. */
export type ShownRefundLine = RefundLine &
  Record<'xhUnitPrice' | 'xhNum' | 'xhPrice', number> &
  Record<'xhUnitName', string>

export interface RefundDetail {
  info: Refund
  itemList: ShownRefundLine[]
  goodsList: ShownRefundLine[]
  /** The lines as they were asked for, for a record that has no others. */
  productList: RefundLine[]
  remark: string
}

export const refundStatusText = texts({ 0: '待审核', 1: '已通过', 2: '已驳回', 3: '已取消' })
export const refundStatusTone = (status: Code) =>
  (['orange', 'green', 'red', 'grey'] as const)[Number(status)] ?? 'grey'

type Paid = { payWay?: Code; onlinePay?: Code }

const otherWays = texts({ 2: '余额', 3: '挂账', 4: '现金', 5: '银行卡' }, '-')

/** How the money had come in. WeChat and Alipay say whether it was online. */
export function refundWayText({ payWay, onlinePay }: Paid, other = '-'): string {
  const channel = payWay === '' ? undefined : ['微信', '支付宝'][Number(payWay)]
  return channel ? `${Number(onlinePay) === 2 ? '线上' : '线下'}${channel}` : otherWays(payWay, other)
}

/** 0 and missing are the same here. */
const isOne = (flag?: Code) => Number(flag) === 1

type Funds = Partial<Record<'status' | 'hasReturn' | 'returnBalance' | 'payWay' | 'couldReturn', Code>>

/** Where the money is. */
export function fundText({ status, hasReturn, returnBalance }: Funds): string {
  if (isOne(returnBalance)) return '已返充到余额'
  if (isOne(hasReturn)) return '已原路退回'
  return isOne(status) ? '待确认' : '-'
}

export const isFreeRefund = ({ orderId }: { orderId?: Code }): boolean => !(Number(orderId) > 0)

/** What has become of the flowers. */
export function refundTypeText({ refundType, orderId }: { refundType?: Code; orderId?: Code }): string {
  if (isFreeRefund({ orderId })) return isOne(refundType) ? '库存退回' : '库存不退'
  return isOne(refundType) ? '退货并退款' : '只退款'
}

/** The shop has yet to choose how the money goes back. */
export const waitsForMoney = ({ status, hasReturn, returnBalance }: Funds): boolean =>
  isOne(status) && !isOne(hasReturn) && !isOne(returnBalance)

/** The money went back to the balance, or against the debt, that the order had been paid by. */
export const wentBackToAccount = ({ hasReturn, returnBalance, payWay }: Funds): boolean =>
  isOne(hasReturn) && !isOne(returnBalance) && [2, 3].includes(Number(payWay))

/** There is a voucher: the customer's account has changed. */
export const hasVoucher = (refund: Funds): boolean =>
  isOne(refund.status) && (isOne(refund.returnBalance) || wentBackToAccount(refund))
