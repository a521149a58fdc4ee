import type { Code } from './codes'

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
  reachNum: number
  reachNumDiscount: number
  itemRemark: string
  inTurn: number
  actualSold: number
  cpInfo: { cpId: number; cpName: string }[]
}

export interface MaterialClass {
  id: number
  name: string
  cover: string
  inTurn: number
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
