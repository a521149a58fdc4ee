import type { Material } from './material'

/** What a wholesaler lets its buyers know of a flower: not what it pays for it, nor what others pay. */
export const openFields = [
  'id',
  'itemId',
  'classId',
  'className',
  'name',
  'py',
  'cover',
  'bigUnit',
  'smallUnit',
  'ratio',
  'ratioType',
  'weight',
  'variety',
  'itemRemark',
  'stock',
  'bigNum',
  'smallNum',
  'stockWarning',
  'actualSold',
  'limitBuy',
  'presell',
] as const satisfies (keyof Material)[]

/** A flower on a wholesaler's shelf, as one florist sees it: at the price that this shop pays. */
export interface ShelfItem extends Pick<Material, (typeof openFields)[number] | 'reachNum' | 'reachNumDiscount'> {
  itemName: string
  /** What a bundle costs this shop now; `bigPrice` is the same. */
  price: number
  bigPrice: number
  smallPrice: number
  /** What it costs without the limited discount. */
  prePrice: number
  /** The price under a limited discount; 0 without one. */
  discountPrice: number
  /** What shops pay that are no members. */
  defaultGradePrice: number
  /** 2 for a member. */
  myLevel: number
  /** What a bundle costs from `reachNum` bundles on; 0 without such an offer. */
  reachPrice: number
  presellDateShow: string[]

  /** 1 when the florist has this flower, too: so many bundles in stock and on their way; `myLack` 0 when that is enough. */
  myDisplay: number
  myStock: number
  myOnStock: number
  myLack: number
}

export interface ShelfClass {
  /** Below 0 for what the wholesaler puts forward: -1 offers, -2 new, -3 presale. Its flowers stand in their own class, too. */
  classId: number
  className: string
  classCover: string
  child: ShelfItem[]
}

/** The whole shelf; `itemList` has each flower once. */
export interface Shelf {
  classItem: ShelfClass[]
  itemList: ShelfItem[]
}

/** A flower's own page. */
export interface ShelfDetail extends ShelfItem {
  /** Paths of its pictures, separated by ",". */
  images: string
  largeCover: string
  /** The JSON text of its description's blocks. */
  picTextGoods?: { content: string }
}

/** What a wholesaler tells its buyers. */
export interface BuyerNotice {
  id: number
  title: string
  summary: string
  /** Where it shows: 1 above the shelf. */
  positions: number[]
  /** The JSON text of its blocks. */
  content: string
}

/** What a shop has to buy in a month to reach a level. */
export interface BuyerLevel {
  name: string
  /** Bundles. */
  num: number
  /** 0 when the level asks for none. */
  amount: number
}

/** How a shop stands with a limited flower that it is about to buy, in bundles. */
export type LimitStanding = {
  id: number
  isLimit: boolean
  /** Up to the limit it costs less, and beyond it `prePrice`; otherwise there is no more than the limit. */
  specialPrice: boolean
  /** This order goes beyond the limit. */
  reachLimitBuyNum: boolean
  limitBuy: number
  hasBuyNum: number
  currentBuyNum: number
  /** What was bought less the limit: below 0 while there is room. */
  exceedNum: number
}
