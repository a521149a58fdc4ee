import { type GoodsLine, type ItemLine, notPaidTime, type Order, type OrderDetail, PayWay } from '@/records/order'
import { isEmpty } from '@/utils/check'
import { day } from '@/utils/date'
import { yuan } from '@/utils/money'

/** A line of the order, with how many of it come back, as typed. */
export interface ReturnLine {
  name: string
  num: number
  unitPrice: number
  unitName: string
  left: number
  refundCount: string | number
  /** What the backend is told beside the count. */
  sent: { productId: number; unitType: number; unitName: string; unitPrice: number; property: 0 | 1 }
}

export function returnLines({ goodsInfoList, itemInfoList }: Pick<OrderDetail, 'goodsInfoList' | 'itemInfoList'>) {
  const line = (sold: GoodsLine | ItemLine, productId: number, property: 0 | 1, unitType: number): ReturnLine => {
    const { name, num, refundNum = 0, unitName, unitPrice } = sold
    const sent = { productId, unitType, unitName, unitPrice, property }
    const shown = { name, num: Number(num), unitPrice: Number(unitPrice), unitName: property ? unitName : '份' }
    return { ...shown, left: num - refundNum, refundCount: '', sent }
  }
  return [
    ...goodsInfoList.map((sold) => line(sold, sold.goodsId, 0, sold.unitType)),
    ...itemInfoList.map((sold) => line(sold, sold.itemId, 1, sold.unitType)),
  ]
}

const countOf = ({ refundCount }: ReturnLine) => Number(refundCount) || 0

export const returned = (lines: ReturnLine[]) =>
  lines.filter((line) => countOf(line) > 0).map((line) => ({ ...line.sent, num: countOf(line) }))

type Sums = Pick<Order, 'orderPrice' | 'goodsPrice' | 'sendCost' | 'serviceFee' | 'labourCost' | 'packingFee'>

/** How much of the list price the customer has paid, after discounts; all of it where the order doesn't tell. */
export function paidShare({ orderPrice, goodsPrice, ...rest }: Partial<Sums>): number {
  const fees = [rest.sendCost, rest.serviceFee, rest.labourCost, rest.packingFee]
  if ([orderPrice, goodsPrice, ...fees].some(isEmpty) || !(Number(goodsPrice) > 0)) return 1
  const paid = fees.reduce<number>((sum, fee) => sum - Number(fee), Number(orderPrice))
  return Math.min(1, Math.max(0, paid / Number(goodsPrice)))
}

/** What has been paid for the chosen lines, and at most what is left of the order. */
export const proposedAmount = (lines: ReturnLine[], share: number, refundable: number): number =>
  Math.min(yuan(share * lines.reduce((sum, line) => sum + countOf(line) * line.unitPrice, 0)), refundable)

type Paid = Pick<OrderDetail, 'payTime' | 'clearId' | 'debtPrice' | 'remainDebtPrice'>

/**
 * The day of the sale is closed, so the refund stands beside the order. The phone's own date counts only while the shop
 * hasn't answered: clocks are wrong, and travel.
 */
export function isLaterDay({ payTime, clearId, debtPrice, remainDebtPrice }: Paid, shopSays?: boolean): boolean {
  if (!payTime || payTime === notPaidTime) return false
  return clearId > 0 || (debtPrice > 0 && remainDebtPrice === 0) || (shopSays ?? payTime.slice(0, 10) !== day())
}

/** Why it does, for whoever asks for the refund. */
export function laterDayReason(order: Paid & { shAddPayReason: number }, cleared: boolean, shAddPay: boolean): string {
  const { clearId, debtPrice, remainDebtPrice, shAddPayReason } = order
  if (shAddPayReason === 1) return '已过可售后时间，将按跨天售后办理'
  if (cleared || clearId > 0 || (debtPrice > 0 && remainDebtPrice <= 0)) return '订单已结账，将按跨天售后办理'
  if (shAddPay && remainDebtPrice > 0) return '订单已部分结账或售后超额，将按跨天售后办理'
  return '非付款日，将按跨天售后办理'
}

/** More than the customer still owes for it. */
export const exceedsDebt = ({ payWay, remainDebtPrice }: OrderDetail, amount: number): boolean =>
  payWay === PayWay.debt && remainDebtPrice > 0 && amount > remainDebtPrice

/** What keeps the refund from being asked for; an empty text when nothing does. */
export function problemOf(lines: ReturnLine[], refundType: 1 | 2, amount: number, refundable: number): string {
  const over = lines.findLast((line) => countOf(line) > line.left)
  if (refundType === 1 && over) return `${over.name}超过可退数量`
  const part = lines.find((line) => !Number.isInteger(countOf(line)))
  if (refundType === 1 && part) return `${part.name}的数量必须是整数`
  if (refundType === 1 && !returned(lines).length) return '请选择商品'
  if (!(amount > 0)) return '请填写退款金额'
  return amount > refundable ? '退款金额超过可退金额' : ''
}
