import type { Code } from '../codes'
import type { DeliveryData } from './delivery'

/** How the money comes in: 0 by the customer's pay code, 1 offline, 2 on account, 4 from the balance. */
export type HasPay = 0 | 1 | 2 | 4

/** A line in a bill's `product`, which is JSON text. */
export interface BillProduct {
  productId: Code
  /** 1 a flower material, 0 a goods. */
  property?: Code
  /** Pieces of a goods; bundles, where customers order by themselves. */
  num?: Code | null
  /** Bundles and stems of a flower. */
  bigNum?: Code | null
  smallNum?: Code | null
  unitPrice?: Code
  /** 0 `num` counts bundles, 1 stems. */
  unitType?: Code
  classId?: Code
  itemId?: Code
  remark?: string
}

/** A line in a bill's `goodsInfo`, which is JSON text. */
export interface BillGoods {
  goodsId: Code
  goodsStyleId: Code
  goodsNum: Code
}

/** What bills of several shapes say. */
interface AnyBill {
  /** The same bill sent again is booked once. */
  requestId?: string
  customId?: Code
  product?: string
  /** What is asked for all of it. Without it that is what the lines, the freight and the fees come to. */
  modifyPrice?: Code
  sendType?: Code
  sendCost?: Code
  hasPay?: HasPay
  /** The channel of an offline payment. */
  payWay?: Code
  /** 1: the customer has the goods already. */
  getGoods?: Code
  /** 1: prices other than the shop's own have been agreed to. */
  dealPrice?: Code
  /** 1: somebody has yet to make the bouquets. */
  needWork?: Code
  /** 1 prints a receipt, 2 doesn't. */
  needPrint?: Code
  reachDate?: string
  reachPeriod?: string
  remark?: string
  fromType?: Code
  /** 1: the amount has the customer's discount and the shop's offer in it already. */
  skipMemberDiscount?: Code
  skipShopMeetCut?: Code
  version?: number
}

/** Where customers and the counter's bill have goods sent. */
interface ReceivePlace {
  shopId?: Code
  shopName?: string
  receiveProvince?: string
  receiveCity?: string
  receiveAddress?: string
  receiveFloor?: string
  receiveLong?: string
  receiveLat?: string
  /** The delivery platform, by its number on forms. */
  sendSide?: Code
  sendDate?: string
}

/** Goods or flowers that are sold at the counter. It numbers `sendType` as records do. */
export interface CounterBill extends AnyBill, ReceivePlace {
  /** 1 goods, 2 flowers with or without goods. */
  orderType: 1 | 2
  /** `BillGoods`, in place of `product`. */
  goodsInfo?: string
  /** The colours that were picked of mixed flowers, as JSON text. */
  xj?: string
  /** What is asked for packing flowers that were picked on the purchase side; there `payWay` is how they leave. */
  packingFee?: Code
  packCost?: Code
  customName?: string
  getStaffId?: Code
  getStaffName?: string
  historyDate?: string
  /** 0.9 for a tenth off, in place of the customer's discount. */
  discountRate?: Code
  hbId?: Code
  hbAmount?: Code
  /** The shop's rule for free delivery, and the fee that is typed while it holds. */
  reductionRule?: Code
  customSendCost?: Code
  /** 1 calls the runner with the bill. */
  callErrand?: Code
  weight?: Code
  pickupTime?: Code
  deliveryRemark?: string
  deliveryPlatform?: string
  deliveryPrice?: Code
  deliveryDistance?: Code
  deliveryBracketContent?: string
  deliveryAllParams?: object
  orderId?: Code
  /** Not 0: goods are booked for later, whatever is in stock. */
  book?: Code
  reduceStock?: Code
}

/** An amount that is received without goods. It numbers `sendType` as records do. */
export interface AmountBill extends AnyBill {
  zjGathering: 1
  lsGoodsPrice?: Code
  cash?: Code
  bookName?: string
  bookMobile?: string
  orderName?: string
  isCashier?: 1
}

/** An order with a delivery form, which has numbers of its own for `sendType`: goods, or a bouquet yet to be made. */
export interface DeliveryBill extends AnyBill, Partial<DeliveryData> {
  sendType?: number
  bookName: string
  /** The bouquet's price; its other fields come with it. */
  unitGoodsPrice?: Code
  num?: Code
  /** Stems in each. */
  flowerNum?: Code
  name?: string
  kindName?: string
  cover?: string
}

/** What somebody orders at a shop as its customer. Its `sendType` is that of delivery forms. */
export interface CustomersBill extends AnyBill, ReceivePlace {
  nickname: string
  mobile: string
  sendTime?: string
}

/** Pages send a bill in one of four shapes. */
export type Bill = CounterBill | AmountBill | DeliveryBill | CustomersBill

export interface BookedBill {
  id: number
  orderId: number
  orderSn: string
  /** What is still to be collected. */
  actPrice: number
  status: number
  /** 1 when a receipt was asked for and the shop has no printer. */
  hasNoPrint?: number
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
  /** What is asked of the customer's account, or was taken from it. */
  amount?: number
}

export const isPendingCharge = ({ returnCode }: ChargeReply): boolean => ['BBS11105', 'BBS10000'].includes(returnCode)
