import { yuan } from '../../utils/money'
import type { Code } from '../codes'

/** A goods on an order. */
export interface GoodsLine {
  goodsId: number
  goodsStyleId: number
  sn: string
  name: string
  smallCover: string
  /** Line total. */
  price: number
  unitPrice: number
  num: number
  unitName: string
  seckillGoodsId: number
  remark: string
  /** So many have been taken back; missing for none. */
  refundNum?: number
}

/** A flower material on an order, counted in one of its two units. */
export interface ItemLine {
  /** The shop's own flower material. */
  itemId: number
  classId: number
  name: string
  smallCover: string
  price: number
  unitPrice: number
  num: number
  unitName: string
  /** 0 big unit, 1 small unit. */
  unitType: number
  remark: string
  refundNum?: number
}

export interface OrderSettle {
  settleId: number
  settleSn: string
}

/** One retail order. Amounts are in yuan, times read "YYYY-MM-DD HH:mm:ss". */
export interface Order {
  id: number
  orderSn: string
  sendNum: string
  customId: number
  customName: string
  customMobile: string
  customAddress: string
  fromType: number
  thirdSn: string
  groupBuyId: number
  groupBuyStatus: number
  deliveryId: string
  /** Above 0 an applied red packet, below 0 a returned one. */
  hbId: number
  hbAmount: number
  orderSettleList: OrderSettle[]

  status: number
  payStatus: number
  onlinePay: number
  payWay: number
  sendType: number
  sendStatus: number
  hasWork: number
  refundLog: number
  anonymity: number

  receiveUserName: string
  receiveMobile: string
  province: string
  city: string
  dist: string
  address: string
  floor: string
  fullAddress: string
  showAddress: string
  lat: string
  long: string
  reachDate: string
  reachPeriod: string
  cardInfo: string
  bookName: string
  bookMobile: string
  remark: string

  goodsPrice: number
  orderPrice: number
  realPrice: number
  actPrice: number
  tkPrice: number
  nextDayTkPrice: number
  sendCost: number
  serviceFee: number
  labourCost: number
  packingFee: number
  discountAmount: number
  remainDebtPrice: number
  cash: number
  mainPay: number

  addTime: string
  payTime: string
  outTime: string
  /** Seconds since the epoch. */
  deadline: number

  adminId: number
  adminName: string
  getStaffId: number
  getStaffName: string

  goodsInfoList: GoodsLine[]
  itemInfoList: ItemLine[]
}

export const isGroupBuy = (order: { groupBuyId: Code }): boolean => Number(order.groupBuyId) > 0

/** The group has not come together yet, so nothing may leave the shop. */
export const isGroupBuying = (order: { groupBuyId: Code; groupBuyStatus: Code }): boolean =>
  isGroupBuy(order) && Number(order.groupBuyStatus) !== 2

/** Paid or on account, and not waiting for a group to form. */
export const isFulfillable = (order: { payStatus: Code; groupBuyId: Code; groupBuyStatus: Code }): boolean =>
  Number(order.payStatus) === 1 && !isGroupBuying(order)

/** Nothing is left to pay after refunds; an amount that is missing does not count as 0. */
export const isFullyRefunded = ({ actPrice }: { actPrice?: Code | null }): boolean =>
  actPrice !== undefined && actPrice !== null && actPrice !== '' && Number(actPrice) === 0

const codes = [
  'status',
  'payStatus',
  'onlinePay',
  'payWay',
  'sendType',
  'sendStatus',
  'fromType',
  'hasWork',
  'refundLog',
  'anonymity',
] as const

const amounts = [
  'goodsPrice',
  'orderPrice',
  'realPrice',
  'tkPrice',
  'nextDayTkPrice',
  'sendCost',
  'serviceFee',
  'labourCost',
  'packingFee',
  'discountAmount',
  'remainDebtPrice',
  'cash',
  'mainPay',
  'hbAmount',
] as const

/**
 * The record as pages compare and show it: the backend may send codes and amounts as text, or leave them out. A missing
 * code matches none. `actPrice` and `hbId` stay as they came, because a missing one is not the same as 0.
 */
export function readOrder<Row extends Partial<Order>>(record: Row): Row {
  const order: Partial<Order> = { ...record }
  for (const field of codes) order[field] = parseFloat(String(record[field]))
  for (const field of amounts) order[field] = yuan(record[field])
  return order as Row
}

/** What after-sales have taken off. Those of a later day leave the order's own amount as it was. */
export function refundsOf({ realPrice, tkPrice, nextDayTkPrice }: Order) {
  return { total: yuan(tkPrice + nextDayTkPrice), finalPrice: Math.max(0, yuan(realPrice - nextDayTkPrice)) }
}
