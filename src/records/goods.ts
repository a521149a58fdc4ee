import type { Code } from './codes'
import type { Description } from './material'

/** One variant of a goods with several. */
export interface GoodsSpec {
  id: number
  /** What the form called it that has added it. */
  key?: string
  specName: string
  price: number
  priceType: number
  stock: number
  stockSet: number
  /** As a flower has it. */
  typed?: number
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
  /** As a flower has it. */
  typed?: number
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
  /** The variety; 0 for none. */
  kindId: number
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
  /** Its icon: as an address in what the backend sends, below the image host in what it keeps. */
  img: string
  /** The larger comes first. */
  inTurn: number
  /** 1 shown in the online shop. The counter sells from hidden ones, too. */
  status: number
  /** 1 fresh flowers and bouquets, 0 green plants. */
  flower: number
  /** The article that belongs to it; 0 for none. */
  picTextId: number
  /** 1 for the one that takes over the goods of a deleted one. */
  default: number
}

export interface CategoryRow extends Category {
  goodsNum: number
}

/** What a form sends of a category; what it leaves out stays as it is. */
export interface CategoryForm extends Partial<Record<'categoryName' | 'img', string>> {
  /** 0 for a new one. */
  categoryId: Code
  inTurn?: Code
  status?: Code
  flower?: Code
  picTextId?: Code
  requestId?: string
}

/** How the storefront's category page shows flower materials, and the ads above it. */
export interface CategorySetting {
  id: number
  /** The name under which all flower materials stand there as one category. */
  itemCateName: string
  isItemCateTop: number
  isItemCateShow: number
  /** The JSON text of a list of ads. */
  advertisement: string
}

/** An ad leads to an article (1), to goods (2) or to categories (3): `value` has their ids, joined with ",". */
export interface CategoryAd {
  type: number
  img: string
  value: string
}

/** What '/admin/picText/picTextList' hands back. */
export interface ArticleChoice {
  picTextId: number
  title: string
}

/** A variety of bouquets or plants. */
export interface Kind {
  id: number
  name: string
  py: string
  inTurn: number
  flower: number
  status: number
}

export interface KindForm {
  /** 0 for a new one. */
  kindId: Code
  name: string
  inTurn: Code
  flower: Code
  status?: Code
  requestId?: string
}

/** When a bouquet is given: a mark for the storefront's search. */
export interface UseCase {
  id: number
  useCaseName: string
  /** The larger comes first. */
  inTurn: number
  /** 1 shown in the storefront, 0 hidden. */
  status: number
}

export interface UseCaseForm {
  /** 0 for a new one. */
  useCaseId: number
  useCaseName: string
  inTurn: Code
  status: number
}

/** What a form sends of a goods and of each of its spec groups; numbers as they were typed. */
export interface SpecForm {
  priceType: Code
  price: Code
  stockSet: Code
  stock: Code
  /** The stock that stood there when the form opened: sales made since then count, a number that was typed does not. */
  oldStock?: Code
  typed?: Code
  flowerNum: Code
  weight: Code
  sold: Code
  /** Short paths; the cover is one of them. */
  shopImg: string[]
  cover: string
}

/** A spec group as a form sends it. */
export interface SpecGroup extends SpecForm {
  /** 0 for a new one, which the backend knows by its `key` when the form comes again. */
  id: number
  key?: string
  specName: string
  /** The fields that count; without it all of them do. */
  changed?: string
}

/** The key of the group that a goods without any becomes, once it has several. */
export const ownGroup = 'own'

export interface GoodsForm extends SpecForm {
  name: string
  catIds: number[]
  useCaseIdList: number[]
  autoRise: Code
  freightType: Code
  needSend: Code
  status: Code
  specEnabled: Code
  specList: SpecGroup[]
  /** The same once more, under the names that older goods have. */
  shortCover?: string
  specName?: string
  goodsStyle?: number
  /** A new goods names these, though its form has no fields for them … */
  briefContent?: string
  setItemNum?: number
  /** … and one that is changed keeps its line. */
  flower?: number
}

export interface GoodsDetail extends Goods {
  /** Its line: 1 flowers, 0 plants. */
  flower?: number
  shortImgList: string[]
  smallImgList: string[]
}

/** A goods as the lists by category show it. */
export interface GoodsRow extends GoodsDetail {
  /** The line of its categories. */
  flower: number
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
  /** 1 flowers and bouquets, 0 plants. */
  flower?: Code
  flowerNum?: Code
  requestType?: string
  customId?: Code
  globalCgMyCharge?: Code
  lookStock?: Code
}
