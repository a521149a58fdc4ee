import { yuan } from '../utils/money'
import { texts, type Code } from './codes'
import type { Material } from './material'

export const OrderStatus = { waitPay: 1, waitSend: 2, sending: 3, complete: 4, cancelled: 5 } as const

export const orderStatusText = texts({ 1: '待付款', 2: '待发货', 3: '配送中', 4: '已完成', 5: '已取消' }, '待付款')

export const PayWay = { wechat: 0, alipay: 1, balance: 2, debt: 3, cash: 4, bankCard: 5 } as const

export const payWayText = texts({ 0: '微信支付', 1: '支付宝', 2: '余额', 3: '挂账', 4: '现金', 5: '银行卡' }, '其它')

/** How money comes in when the customer pays the shop itself. */
export const shopPayWays = [
  { id: PayWay.wechat, name: '微信' },
  { id: PayWay.alipay, name: '支付宝' },
  { id: PayWay.cash, name: '现金' },
  { id: PayWay.bankCard, name: '银行卡' },
]

/** How an order reaches its receiver, as records count it. Delivery forms count 1 pick-up, 2 own delivery, 3 runner. */
export const SendType = { own: 0, pickUp: 1, runner: 2, logistics: 3, express: 4 } as const

export const sendTypeText = texts({ 0: '送货上门', 1: '到店自取', 2: '跑腿送货', 3: '发物流', 4: '发快递' }, '未知')

const formOfRecord: Record<string, number> = { 0: 2, 1: 1, 2: 3 }
const recordOfForm: Record<string, number> = { 2: 0, 1: 1, 3: 2 }

/** The form's number of a record's send type; logistics and express have no button there. */
export const sendTypeToForm = (sendType: Code): number | undefined => formOfRecord[String(sendType)]

export const sendTypeFromForm = (sendType: Code): number | undefined => recordOfForm[String(sendType)]

/** State of the runner order; -4 means that none has been placed. */
export const sendStatusText = texts(
  {
    [-4]: '',
    [-2]: '异常',
    [-1]: '已取消',
    0: '跑腿订单生成',
    1: '跑腿已接单',
    2: '派单中',
    3: '待取货',
    4: '配送中',
    5: '已送达',
    10: '改派中',
    20: '已分配骑手',
    30: '骑手已到店',
  },
  '未知',
)

/** A runner is on the way or will be, so it can still be cancelled. */
export const hasActiveRunner = (sendStatus: Code): boolean => [0, 1, 2, 3, 4, 10, 20, 30].includes(Number(sendStatus))

const platforms: Record<string, string> = {
  dada: '达达',
  shunfeng: '顺丰同城',
  meituan: '美团',
  fengniao: '蜂鸟',
  huolala: '货拉拉跑腿',
  shansong: '闪送',
  didi: '滴滴',
  uu: 'UU跑腿',
}

/** The name of a same-city delivery platform; a code without one reads as itself. */
export const platformText = (code: string): string => platforms[code] ?? code

export const groupBuyStatusText = texts({ 1: '拼团中', 2: '拼团成功', 3: '拼团失败', 4: '已取消' })

export const orderSourceText = texts({ 1: '门店', 2: '商城', 3: '微信', 4: '美团', 5: '饿了么' }, '其它')

/** Sent as `payTime` of an order that has not been paid. */
export const notPaidTime = '0000-00-00 00:00:00'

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

/** What a delivery form holds, in the order in which it is sent. */
export interface DeliveryData {
  /** 3 a runner, 2 the shop itself, 1 pick-up. Missing for the ways that have no button: they stay as they are. */
  sendType?: number
  receiveUserName: string
  receiveMobile: string
  province: string
  city: string
  dist: string
  address: string
  showAddress: string
  floor: string
  fullAddress: string
  bookName: string
  bookMobile: string
  reachDate: string
  reachPeriod: string
  cardInfo: string
  remark: string
  anonymity: number
  lat: string
  long: string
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

/** The day on which the flowers are wanted, as the shop says it. An order without one has an empty text. */
export function reachDayText(
  { reachDate, today, tomorrow }: Pick<ShownOrder, 'reachDate' | 'today' | 'tomorrow'>,
  thisYear = new Date().getFullYear(),
): string {
  if (!reachDate) return ''
  if (reachDate === today) return '今天'
  if (reachDate === tomorrow) return '明天'
  return reachDate.startsWith(String(thisYear)) ? reachDate.slice(5, 16) : reachDate.slice(0, 16)
}

/** Orders from outside carry the number under which the platform knows them. */
export const receiverTitle = ({ fromType, thirdSn }: Pick<Order, 'fromType' | 'thirdSn'>): string =>
  fromType === 4 && thirdSn ? `收花人信息（美团编号：${thirdSn}）` : '收花人信息'

type Address = Partial<
  Pick<Order, 'city' | 'dist' | 'address' | 'floor' | 'showAddress' | 'receiveUserName' | 'receiveMobile'>
>

/** Where the flowers go and to whom, for pasting into a message to whoever brings them. */
export function addressText(order: Address): string {
  const place = [order.city, order.dist, order.address, order.floor].join('')
  const street = order.showAddress && order.showAddress !== place ? `（${order.showAddress}）` : ''
  return [place + street, order.receiveUserName, order.receiveMobile].join(' ')
}

/** What after-sales have taken off. Those of a later day leave the order's own amount as it was. */
export function refundsOf({ realPrice, tkPrice, nextDayTkPrice }: Order) {
  return { total: yuan(tkPrice + nextDayTkPrice), finalPrice: Math.max(0, yuan(realPrice - nextDayTkPrice)) }
}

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
  product: SheetLine[]
  productStat: { kind: number; bigNum: number; smallNun: number; totalPrice: number }
  expressProgress: '' | { progressName: string }
  buttonList: { type: string; show: number; disable: number }[]
}

/** Why a runner is sent away, in a platform's own codes. */
export interface CancelReason {
  order_cancel_code: number
  order_cancel_desc: string
}

export interface BookedBill {
  id: number
  orderId: number
  orderSn: string
  /** What is still to be collected. */
  actPrice: number
  status: number
  respondType?: undefined
}

/** What a bill comes to: an order, or the prices that somebody must agree to first. */
export type BillReply = BookedBill | { respondType: 'priceError'; diff: PriceDifference[]; id?: undefined }

/** A price on a bill that is not the shop's own. */
export interface PriceDifference {
  name: string
  price: number
  kdPrice: number
}

/** How a charge by pay code stands. The two codes mean that the customer has yet to confirm it. */
export interface ChargeReply {
  returnStatus: 'SUCCESS' | 'FAIL' | 'PENDING'
  returnCode: string
}

export const isPendingCharge = ({ returnCode }: ChargeReply): boolean => ['BBS11105', 'BBS10000'].includes(returnCode)
