import type { Code } from './codes'
import type { CustomerRow } from './customer'

/** A flower material: held and sold by a big unit (the bundle) and a small unit (the stem). */
export interface Material {
  id: number
  /** The platform catalogue's number of it, which is also its barcode; 0 when the shop made it up itself. */
  itemId: number
  name: string
  py: string
  classId: number
  className: string
  /** 1 for flower materials, 0 for goods sold as a whole. */
  property: number

  bigUnitId: number
  smallUnitId: number
  bigUnit: string
  smallUnit: string
  /** Small units in one big unit. */
  ratio: number
  /** 0 a fixed count, 1 it varies. */
  ratioType: number
  /** Stock in big units, with the loose stems as a fraction. */
  stock: number
  /** The same stock as whole big units and the small units beside them. */
  bigNum: number
  smallNum: number
  /** How far typed and counted numbers have moved the stock in all. A form sends it back as it was, beside `oldStock`. */
  typed?: number
  onStock: number
  stockWarning: number

  /** What the shop asks for a big unit now; `smallPrice` for a small one. */
  price: number
  bigPrice: number
  smallPrice: number
  /** Wholesale price, which the editing form calls `price`. */
  prePrice: number
  priceType: number
  skPrice: number
  hjPrice: number
  addPrice: number
  hjAddPrice: number
  skMore: number
  /** What the retail price has been raised by, for a holiday. */
  skAddPrice: number
  discountPrice: number
  hjDiscountPrice: number
  skDiscountPrice: number
  cost: number
  weight: number

  cover: string
  shortCover: string
  images: string[]
  status: number
  delStatus: number
  frontHide: number
  presell: number
  /** 1 when the bundle is sold in several colours. */
  variety: number
  /** 1 when the platform has certified it. */
  auth: number
  reachNum: number
  reachNumDiscount: number
  itemRemark: string
  inTurn: number
  /** Days that it keeps. */
  shelfLife: number
  actualSold: number
  cpInfo: { cpId: number; cpName: string }[]

  /** What a single stem costs beside its share of the bundle: 2 is twice as much. */
  smallRatio: number
  /** 1 when a sale may refill the stock by itself. */
  virtualStock: number
  /** 1 hides it from those who buy online, as `frontHide` does from the wholesale side. */
  frontUse: number
  /** 1 when its costs are counted by themselves. */
  belongCost: number
  /** The flower that takes its stems when a bundle is taken apart; 0 for none. */
  partAcceptItem: number
  /** Who buys it in; 0 for nobody. */
  cgStaffId: number

  /** Bundles that one customer may buy; 0 for as many as they like. */
  limitBuy: number
  /** When customers may buy anew: 0 never, 1 every few days, 2 at a set time. */
  limitBuyClearType: number
  limitBuyClearIntervalDays: number
  /** The hour of the day at which that happens. */
  cleartAt: number
  limitBuyClearTime: string
  limitBuyExceedType: number
}

/** A flower material with what only its own page shows. */
export interface MaterialDetail extends Material {
  /** Another flower of the shop with the same `itemId`; 0 for none. */
  repeatId: number
  ptItemInfo: { name: string }
  cgStaffName: string
  partAcceptItemName: string
  /** 1 while units, stems per bundle and weight may be changed; else the reason why not. */
  hasRightChange: number
  hasRightChangeReason: string
  limitBuyClearInfo: Pick<
    Material,
    'limitBuyClearType' | 'limitBuyClearIntervalDays' | 'cleartAt' | 'limitBuyClearTime'
  >
}

/**
 * What a form sends: every field of the record that it holds, as it was typed. An update names in `changed` those that
 * somebody has touched, so that a colleague's new price isn't overwritten, and has the stock that stood there before.
 */
export type MaterialForm = Partial<
  Record<keyof Material | 'changed' | 'oldStock' | 'appVersion' | 'requestId', unknown>
>

/** A change of a flower's price or cost. */
export interface PriceRow {
  addTime: string
  /** 1 in a retail shop. */
  ptStyle: number
  staffName: string
  event: string
  skPrice?: number
  cost?: number
}

/** Bundles to be written off or taken apart, as the JSON text of a list. */
export interface StockWork {
  product: string
  remark: string
  requestId?: string
}

/** A customer who has bought a flower of which each may have only so many bundles. */
export interface LimitBuyer extends CustomerRow {
  hasLimitBuyNum: number
  /** 1 when they may have no more. */
  reachLimitBuyNum: number
  /** 1 when the flower has a special price: what goes beyond the limit costs the ordinary one. */
  specialPrice: number
}

/** A text with pictures about a flower or a goods; `content` is the JSON text of its blocks. */
export interface Description {
  id: number
  title: string
  content: string
}

/** A flower of the platform's catalogue, from which shops take theirs. */
export interface PlatformItem extends Pick<
  Material,
  | 'id'
  | 'name'
  | 'py'
  | 'className'
  | 'ratio'
  | 'ratioType'
  | 'bigUnitId'
  | 'smallUnitId'
  | 'bigUnit'
  | 'smallUnit'
  | 'weight'
  | 'stockWarning'
  | 'inTurn'
  | 'auth'
  | 'cover'
  | 'shortCover'
> {
  bigCover: string
  images: string
}

/** The same as a shop sees it in the list. */
export interface PlatformRow extends PlatformItem {
  /** So many shops have it. */
  useNum: number
  /** 2 when this shop has it, too: `ghs_item_id` is its own flower then, `is_delete` 1 while that is deleted. */
  select: number
  is_delete: number
  ghs_item_id: number
}

export interface MaterialClass {
  id: number
  name: string
  cover: string
  /** The larger comes first. */
  inTurn: number
  /** 1 when it stands in print-outs. */
  print: number
  status: number
  /** 1 for the one that takes over the flowers of a deleted one. */
  isDefault: number
}

export interface ClassRow extends MaterialClass {
  /** The path under which its picture is kept. */
  shortCover: string
  bigCover: string
  smallCover: string
  goodsNum: number
}

export interface ClassForm {
  /** 0 for a new one. */
  id: Code
  name: string
  inTurn: Code
  print?: Code
  /** The picture's path; empty for none. */
  cover: string
  requestId?: string
}

/** One colour of a flower that is sold in several. */
export interface Colour {
  id: number
  name: string
  /** Bundles left of this colour. */
  stock: number
  cover: string
  bigCover: string
}

/** The materials of one class, in the catalogue that comes whole. */
export interface MaterialGroup {
  classId: number
  className: string
  child: Material[]
}

/** A flower as the pages for changing prices list it: `price` is the wholesale price. */
export interface PricedMaterial extends Material {
  avCost: number
  /** What is left of the selling price when the cost is paid. */
  ml: number
}

/** A flower of a class, for the pages that put a whole class right. */
export type ClassMaterial = Material & { itemName: string }

export interface CatalogueQuery {
  page?: Code
  pageSize?: Code
  /** Left aside while there is a `search`. */
  classId?: Code
  search?: string
  /** "kd" for an ordinary bill, "book" for a booking. */
  requestType?: string
  customId?: Code
  globalCgMyCharge?: Code
  lookStock?: Code
}

/** Bundles of one flower that are written off or taken apart. */
export const stockWork = (
  { id, itemId, ratio }: { id: Code; itemId?: unknown; ratio?: unknown },
  bigNum: string,
): StockWork => ({
  product: JSON.stringify([{ productId: id, bigNum, smallNum: null, classId: 0, itemId, ratio }]),
  remark: '',
})

/** "20支": how many stems a bundle holds, "若干支" where that varies. */
export const ratioText = ({ ratioType, ratio, smallUnit }: Record<string, any>): string =>
  `${Number(ratioType) ? '若干' : ratio}${smallUnit}`

/** "20支/扎". */
export const packingText = (flower: Record<string, any>): string => `${ratioText(flower)}/${flower.bigUnit}`
