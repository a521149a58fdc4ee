import { type Code, texts } from './codes'

/** The states of a plant purchase. The list asks for them by the number after: 0 means all. */
export const plantPurchaseStates = ['待付款', '待发货', '配送中', '已完成', '已取消']
export const plantPurchaseState = texts(Object.fromEntries(plantPurchaseStates.entries()))

/** What was bought at the market and written down. */
export interface PlantPurchase {
  id: number
  addTime: string
  /** Until when it has to be sent. */
  deadline: string
  orderSn: string
  staffName: string
  /** Pots in all. */
  num: number
  status: number
  remark: string
  sendCost: number
  labourCost: number
  discountAmount: number
  /** 4 a red packet. */
  discountType: number
  orderPrice: number
  refundPrice: number
  actPrice: number
  realPrice: number
}

export interface PlantLine {
  goodsId: number
  kindId: number
  name: string
  cover: string
  num: number
  price: number
}

/** How many purchases there are in all, and in each state that has a tab. */
export interface PlantPurchaseCounts {
  totalPurchaseOrder: number
  cgUnPay: number
  cgUnSend: number
  cgSending: number
  cgFinish: number
}

/** Either picked plants (`goods`), or a new plant of a kind with all that makes it a goods. */
export interface PlantPurchaseForm {
  /** The JSON text of a list, each row with `goodsId`, `num`, `price`, `goodsSn` and `cover`. */
  goods?: string
  remark: string
  sendCost: Code
  cgPrice?: Code
  /** 0: agreed at the counter. */
  salePrice?: Code
  num?: Code
  /** 1 sold online, too; 2 only in the shop. */
  status?: Code
  shopImg?: string[]
  kindId?: Code
  name?: string
  kindName?: string
  requestId?: string
}

/** A count of plants, as the list shows it. They come in no bundles: `bigNum` and `smallNum` are 0. */
export interface PlantCount {
  orderSn: string
  /** One of `CountStatus`. */
  status: string
  remark: string
  updateTime: string
  staffName: string
  bigNum: number
  smallNum: number
}

export interface PlantCountLine {
  goodsId: number
  name: string
  cover: string
  flower: number
  kindId: number
  /** What was there before. */
  stock: number
  num: number
}

export interface PlantCountForm {
  remark: string
  /** The JSON text of a list, each row with `num`, `goodsId`, `name`, `cover`, `flower` and `kindId`. */
  goodsInfo: string
  requestId?: string
}
