import { yuan } from '../utils/money'
import { texts, type Code } from './codes'

/**
 * What a shop has ordered from a wholesaler, as it is kept. Its states and ways of payment have the codes of the shop's own
 * orders (`OrderStatus`, `PayWay`). Amounts are in yuan, times "YYYY-MM-DD HH:mm:ss" and empty until then.
 */
export interface PurchaseFacts {
  id: number
  /** Opens the order to whoever is invited to pay it. */
  salt: string
  orderSn: string
  ghsId: number
  /** Not 0 when the supplier's staff has written the order. */
  ghsShopAdminId: number
  /** Who has ordered. */
  shopAdminName: string
  /** Orders that were placed together share it; 0 for a single one. */
  mergeId: number
  remark: string

  status: number
  /** 1 paid, or put on account. */
  payStatus: number
  payWay: number
  /** 2 paid online, 1 by other means. */
  onlinePay: number
  /** The payment's number at the messaging platform. */
  thirdPayNo: string
  balancePosted: number

  addTime: string
  payTime: string
  sendTime: string
  /** Until then it has to be paid. */
  deadline: string

  sendCost: number
  packCost: number
  discountAmount: number
  /** 4 a red packet. */
  discountType: number
  /** What the flowers' own offers have saved; their prices have it off already. */
  reachDiscountPrice: number
  /** The supplier's offer on the whole order. */
  orderReachDiscountPrice: number

  /** 1 a booking: paid ahead at `bookPrice`, while `orderPrice` becomes what arrives. */
  book: number
  bookPrice: number
  /** 1 once the lines tell what has really come, at which price. */
  stockChange: number
  hasSavePrice: number

  /** 0 travels as `sendType` says, else by `transType`. */
  localOrder: number
  sendType: number
  wlName: string
  transType: number
  /** 1 when the freight is paid on arrival. */
  transPayType: number
  sendStatus: number
  /** 1 when it left by a logistics company: this one, under this number. */
  fhType: number
  fhWl: string
  fhWlNo: string
  /** Not empty when its way can be followed. */
  fhWlSn: string
}

/** What a purchase comes to: worked out from its lines, its claims and what has been paid of it. */
export interface PurchaseAmounts {
  itemPrice: number
  /** Flowers, freight and packing less the discount. */
  orderPrice: number
  /** The same less what was given back on the day of payment, and less the offer on the whole order. */
  realPrice: number
  actPrice: number
  tkPrice: number
  /** Given back on later days. */
  nextDayTkPrice: number
  /** 2 while a claim counts. */
  refund: number
  /** 1 once there has been a claim. */
  refundLog: number
  /** 1 on account with something left to pay, 2 on account and settled, 0 paid at once. */
  debt: number
  remainDebtPrice: number
}

export interface PurchaseRow extends PurchaseFacts, PurchaseAmounts {
  ghsName: string
  ghsAvatar: string
  bigNum: number
  smallNum: number
  /** So many orders were placed together. */
  mergeNum: number
}

/** A flower on a purchase. Bundles and stems of one flower are two lines. */
export interface PurchaseLine {
  /** The florist's own flower. */
  productId: number
  name: string
  cover: string
  /** 0 bundles, 1 stems. */
  xhUnitType: number
  xhUnitName: string
  xhNum: number
  xhUnitPrice: number
  totalPrice: number
  /** What was booked. */
  preItemNum: number
  xhPreUnitPrice: number
  /** Given on top for nothing. */
  acceptNum: number
  refundNum: number
  /** Counted in trays. */
  dishNum: number
}

/** What a supplier asks of those who want money back. */
export interface AfterSaleRule {
  /** 1 takes claims at all. */
  afterSale: number
  /** 1 gives money back for flowers that stay. */
  refundOnlyPrice: number
  /** 1 wants photos. */
  refundMustImg: number
}

export interface PurchaseDetail extends PurchaseFacts, PurchaseAmounts {
  /** 1 while money can be asked back. */
  afterSale: number
  afterSaleRule: AfterSaleRule
  /** 1 while what the shop has bought by itself can still be changed. */
  canChange: number
  /** How the money of claims has come back. */
  tkExplain: string

  supplierId: number
  ghsShopId: number
  /** Empty for whoever is only invited to pay. */
  ghsSalt: string
  ghsName: string
  ghsMobile: string
  ghsMobile2: string
  ghsFullAddress: string
  customName: string
  adminName: string

  /** All that the shop owes this supplier. */
  remainDebtAmount: number
  showForPay: number
  orderClearList: { clearId: number; clearSn: string; salt: string; amount: number }[]

  /** Seconds left for paying. */
  remainPayTime: number
  /** "1" when the supplier lets the shop owe the amount. */
  hasDebtPay: string
  showBalancePay: number
  /** What the shop has at the supplier, and what of it can pay this order. */
  balance: number
  customNetBalance: number

  kindNum: number
  bigNum: number
  product: PurchaseLine[]
}

/** So many purchases in each state. */
export interface PurchaseCounts {
  totalPurchaseOrder: number
  cgUnPay: number
  cgUnSend: number
  cgSending: number
  cgFinish: number
}

export const purchaseStatusText = texts({ 1: '待付款', 2: '待发货', 3: '配送中', 4: '已完成', 5: '已取消' })

export const purchaseSendText = texts({ 0: '送货上门', 1: '自取', 2: '跑腿送', 3: '物流', 4: '发快递' })

export const transText = texts({
  0: '德邦空运',
  1: '顺丰空运',
  2: '冷链物流',
  3: '航空物流',
  4: '同城配送',
  5: '到店自取',
})

export const purchasePayText = texts({ 0: '微信', 1: '支付宝', 2: '余额', 3: '挂账', 4: '现金', 5: '银行卡' }, '--')

export const purchaseRunnerText = texts(
  {
    [-4]: '未叫跑腿',
    [-2]: '异常',
    [-1]: '已取消',
    0: '订单生成',
    1: '系统已接单',
    2: '派单中',
    3: '待取货',
    4: '配送中',
    5: '已送达',
    10: '改派中',
    20: '已分配骑手',
    30: '骑手已到店',
    40: '申请取消中',
    50: '客服介入处理中',
  },
  '未知状态',
)

/** What a purchase has cost after all that came back: also the most that can still be claimed. */
export const finalPrice = ({
  realPrice,
  nextDayTkPrice,
}: Pick<PurchaseAmounts, 'realPrice' | 'nextDayTkPrice'>): number =>
  Math.max(0, yuan(yuan(realPrice) - yuan(nextDayTkPrice)))

/** Whether a time has come yet. */
export const isTimeSet = (time?: string | null): time is string => !!time && !time.includes('0000-00-00')

type Times = Pick<PurchaseFacts, 'payStatus' | 'addTime' | 'sendTime' | 'payTime'>

const onOtherDay = (one: string, other: string): boolean =>
  isTimeSet(one) && isTimeSet(other) && one.slice(5, 10) !== other.slice(5, 10)

/** Which times of a purchase are worth a line, and whether it left on another day than it was ordered. */
export const timesOf = ({ payStatus, addTime, sendTime, payTime }: Times) => {
  const showSendDate = Number(payStatus) === 1 && isTimeSet(sendTime)
  return {
    showSendDate,
    isSendDateDiff: showSendDate && onOtherDay(addTime, sendTime),
    showPayDate: onOtherDay(addTime, payTime),
  }
}

export const ClaimStatus = { waiting: 0, passed: 1, refused: 2, withdrawn: 3 } as const

export const claimStatusText = texts({ 0: '待审核', 1: '已通过', 2: '已驳回', 3: '已取消' })

/** Money that the shop wants back for a purchase, with the flowers or without. */
export interface Claim {
  id: number
  addTime: string
  /** The purchase's number. */
  orderSn: string
  shopAdminName: string
  /** 1 for what a booking has cost less than was paid. */
  book: number
  /** 1 asked for on the day of payment. */
  sameDay: number
  status: number
  refundPrice: number
}

export type ClaimLine = Pick<
  PurchaseLine,
  'productId' | 'name' | 'cover' | 'xhUnitType' | 'xhUnitName' | 'xhNum' | 'xhUnitPrice'
>

/** Why a claim was made, and what became of it. */
export interface ClaimOutcome {
  remark: string
  rejectReason: string
  /** 1 when the money went to the shop's balance at the supplier. */
  returnBalance: number
  /** 1 when it went back the way it came. */
  hasReturn: number
}

export interface ClaimDetail {
  info: Claim &
    ClaimOutcome &
    Pick<PurchaseFacts, 'payWay' | 'onlinePay'> & {
      smallImgList: string[]
      bigImgList: string[]
    }
  itemList: ClaimLine[]
}

/** What the claim form sends: lists as JSON texts. */
export interface ClaimForm {
  /** The purchase. */
  id: Code
  /** Flowers that go back: `{ productId, num, unitType, unitName, unitPrice }[]`. */
  product: string
  price: Code
  remark: string
  /** 1 flowers with their money, 2 money only. */
  refundType: number
  getOriginalItem: number
  imgList: string
  requestId?: string
}
