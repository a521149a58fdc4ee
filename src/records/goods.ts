import type { Code } from './codes'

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

/** A category of the storefront. */
export interface Category {
  id: number
  categoryName: string
  cover: string
  status: number
  inTurn: number
}

export interface GoodsQuery {
  page?: Code
  pageSize?: Code
  /** The category under either name; 0 all. Left aside while there is a `search`. */
  cId?: Code
  catId?: Code
  search?: string
  status?: Code
  flowerNum?: Code
  requestType?: string
  customId?: Code
  globalCgMyCharge?: Code
  lookStock?: Code
}
