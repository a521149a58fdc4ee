import type { AfterSaleRule } from './purchase'

/** A wholesaler as the shop that buys there knows it. Amounts are in yuan. */
export interface Supplier {
  id: number
  /** The wholesaler's own shop; 0 for one that is kept by hand. */
  shopId: number
  /** Opens the supplier's cashier together with the id. */
  salt: string
  name: string
  avatar: string
  smallAvatar: string
  shareLogo: string
  superWx: string
  ghsShopAdminId: number
  shopAdminId: number
  telephone: string
  telephone2: string
  fullAddress: string
  /** Metres. */
  distance: number
  /** Above 0 paid in ahead, below 0 owed for purchases on account. */
  balance: number

  /** 1 lets the shop owe for what it buys. */
  grantsDebt: number

  /** 1 sells through its storefront in the app, otherwise purchases are written down by hand. */
  live: number
  isOpen: number
  passStatus: number
  delStatus: number
  black: number
  openKmCg: number
  presell: number
  showStock: number
  showSold: number
  giveLevel: number

  /** 1 when a shop that is new here is offered a welcome red packet, of this amount, and when it has been given. */
  xrFl: number
  xrFlAmount: number
  sendNewGift: number
  /** 1 while the shop is new here, and 1 as soon as it has bought something. */
  new: number
  hasCg: number
  /** 1 when there is something to read before buying. */
  buyNotice: number

  /** From so many bundles and so much money on, an amount less, or with `cutStyle` 1 a rate of the price. */
  meetNum: number
  meetAmount: number
  cutAmount: number
  cutStyle: number

  /** Which confirmation page fits: 1 first-level wholesale; else own delivery methods, or the standard page. */
  pfLevel: number
  useNewShMethod: number
  needAddPackFreight: number
  packCost: number
  kmPackCost: { num: number; amount: number }[]
  lackExpend: number
  customWlName: string
  transCost: { sign: number; perKiloCost?: number; option?: { num: number; amount: number }[] }[]
  hcFreeKm: number
  hcMap: { num: number; price: number; distance: number }[]
  /** 1 a runner by quotes, 0 none, 2 not for now. */
  openIntraCity: number
  /** Bookings: so many kilograms at least, and what each of them costs on its way. */
  miniKilo: number
  kiloFee: number

  /** Where it differs from what most suppliers grant. */
  afterSaleRule?: Partial<AfterSaleRule>
}

/** A supplier in a list, with what the shop has spent there and what it still owes. */
export interface SupplierRow extends Supplier {
  expendAmount: number
  debtNum: number
  debtAmount: number
}

/** A picture above the suppliers, and the page behind it. */
export interface Banner {
  banner: string
  url: string
}
