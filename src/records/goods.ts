import type { Code } from './codes'
import type { Description } from './material'

/** One variant of a goods with several. */
export interface GoodsSpec {
  id: number
  specName: string
  price: number
  priceType: number
  stock: number
  stockSet: number
  flowerNum: number
  weight: number
  sold: number
  shortCover: string
  shortImgList: string[]
  smallImgList: string[]
}

/** An article of the storefront that is sold as a whole: a bouquet, a plant, a vase. */
export interface Goods {
  id: number
  sn: string
  name: string
  py: string
  cover: string
  shortCover: string
  smallCover: string
  images: string[]
  /** 0 no fixed price, 1 a price. */
  priceType: number
  price: number
  bigPrice: number
  smallPrice: number
  cost: number
  /** 0 always available, 1 counted. */
  stockSet: number
  stock: number
  bigNum: number
  smallNum: number
  ratio: number
  smallUnit: string
  unitName: string
  property: number
  itemId: number
  flowerNum: number
  weight: number
  /** Shown to customers on top of what was really sold. */
  sold: number
  actualSold: number
  classId: number
  catIds: number[]
  useCaseIdList: number[]
  autoRise: number
  freightType: number
  needSend: number
  /** 1 shown in the storefront, 0 hidden. */
  status: number
  briefContent: string
  specEnabled: number
  specList: GoodsSpec[]
  inTurn: number
  addTime: string
}

/** A goods as the picker for ads and promotions hands it back. */
export interface GoodsSummary {
  id: number
  name: string
  cover: string
  price: number
  stock: number
}

/** What '/admin/goods/ad-goods-select' hands back; both lists in the order of the ids. */
export interface GoodsChoice {
  /** As the picker was opened with. */
  slotIndex: number
  goodsIds: string[]
  goodsList: GoodsSummary[]
}

/** A category of the storefront. */
export interface Category {
  id: number
  categoryName: string
  cover: string
  status: number
  inTurn: number
}

/** When a bouquet is given: a mark for the storefront's search. */
export interface UseCase {
  id: number
  useCaseName: string
}

/** What a form sends of a goods and of each of its spec groups; numbers as they were typed. */
export interface SpecForm {
  priceType: Code
  price: Code
  stockSet: Code
  stock: Code
  /** The stock that stood there when the form opened. Only the difference is booked: sales made since then count. */
  oldStock?: Code
  flowerNum: Code
  weight: Code
  sold: Code
  /** Short paths; the cover is one of them. */
  shopImg: string[]
  cover: string
}

export interface GoodsForm extends SpecForm {
  name: string
  catIds: number[]
  useCaseIdList: number[]
  autoRise: Code
  freightType: Code
  needSend: Code
  status: Code
  specEnabled: Code
  specList: (SpecForm & { id: number; specName: string })[]
  /** The same once more, under the names that older goods have. */
  shortCover?: string
  specName?: string
  goodsStyle?: number
}

export interface GoodsDetail extends Goods {
  shortImgList: string[]
  smallImgList: string[]
}

export interface GoodsDesc extends Description {
  goodsId: number
}

/** What the storefront adds to all prices before a holiday. */
export interface PriceRise {
  riseSwitch: Code
  /** 0 by percentage, 1 by amount. */
  riseType: Code
  riseAmount: Code
}

export interface GoodsQuery {
  page?: Code
  pageSize?: Code
  /** The category under either name; 0 all. Left aside while there is a `search`. */
  cId?: Code
  catId?: Code
  search?: string
  searchText?: string
  /** 0 by name, 1 by number. */
  searchType?: Code
  /** -1 all, 0 without a price, 1 with one. */
  priceType?: Code
  /** -1 all, 0 sold out, 1 in stock. */
  hasStock?: Code
  status?: Code
  flowerNum?: Code
  requestType?: string
  customId?: Code
  globalCgMyCharge?: Code
  lookStock?: Code
}
