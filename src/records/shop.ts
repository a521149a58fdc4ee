import type { Code } from './codes'

/** A shop, as its own staff see it. */
export interface Shop {
  id: number
  merchantId: number
  /** The business that the shop belongs to. */
  merchantName: string
  shopName: string
  avatar: string
  mobile: string
  province: string
  city: string
  dist: string
  address: string
  floor: string
  showAddress: string
  fullAddress: string
  lat: string
  long: string
  /** Above 0 for a wholesale shop. */
  pfShopId: number
  /** 1 for a shop that only buys. */
  onlyCg: number
  reachVip: number
  defaultCustomId: number
  /** 1 open for business, 0 resting. */
  open: number
  /** "HH:mm"; both empty for a shop that is open all day. */
  openStartTime: string
  openEndTime: string
  /** 1 for the head shop of the business. */
  default: number
  /** 0 run by the business itself, 1 franchised. */
  join: number
  stockModel: number
  /** What it mostly sells: 0 cut flowers, 1 plants in pots, 2 nursery stock. */
  business: number
  /** Numbers that customers call; `serviceMobile` is the first one once more. */
  telephone: string
  telephone2: string
  serviceMobile: string
  introduction: string
  img: string[]
  /** QR codes of the manager and of the customer service: paths below the image host. */
  superWx: string
  serviceWx: string

  /** The offer on whole orders: from so many bundles and so much money on, so much less. */
  meetNum: number
  meetAmount: number
  cutAmount: number
  cutStyle: number

  openIntraCity: number
  hcFreeKm: number
  hcMap: { num: number; price: number; distance: number }[]
  hsFreeKm: number
  hsAddFee: number
}

/** The record as its form reads it: QR codes with their addresses, and the short paths that the form sends back. */
export interface ShopDetail extends Shop {
  shortSuperWx: string
  shortServiceWx: string
  /** 0 where the address is typed by hand, as no map is there to search in. */
  hasMap: number
}

/** What the form sends. */
export type ShopForm = Omit<
  Shop,
  | 'id'
  | 'merchantId'
  | 'merchantName'
  | 'avatar'
  | 'fullAddress'
  | 'pfShopId'
  | 'onlyCg'
  | 'reachVip'
  | 'defaultCustomId'
  | 'openIntraCity'
  | 'hcFreeKm'
  | 'hcMap'
  | 'hsFreeKm'
  | 'hsAddFee'
> & { openType: number; openLocation: number }

/** An account that signs in. */
export interface Admin {
  id: number
  name: string
  mobile: string
  avatar: string
  currentShopId: number
}

/** What an account may do in one shop. */
export interface Staff {
  id: number
  adminId: number
  name: string
  mobile: string
  avatar: string
  /** 2 for the owner. */
  founder: number
  /** 1 for whoever may change staff beside the owner. */
  manager: number
  /** What the person does in the shop. It carries no rights. */
  roleId: number
  /** 1 when the person may set stock and prices by hand. */
  super: number
  /** 1 when the person may see the shop's money and give money back. */
  finance: number
  /** 1 when the person may go on to another branch. */
  switchShop: number
  /** 1 when new orders are announced to the person. */
  remind: number
  remark: string
  /** 0 for whoever may not sign in here. */
  status: number
  addTime: string
}

/** A row of the staff list, with what the person has sold this month for whoever may see it. */
export type StaffRow = Staff & { kdAmount?: number }

export type StaffForm = Pick<Staff, 'name' | 'super' | 'finance' | 'switchShop' | 'remind' | 'remark' | 'status'> & {
  roleId: Code
  password: string
}

export interface Role {
  id: number
  roleName: string
  /** How many people hold it. */
  num: number
}

/** What one person has sold in a period. */
export interface StaffSales {
  name: string
  amount: number
  num: number
}

/** Who is signed in. Passwords are only marked as set. */
export type SelfInfo = Staff & { hasPayPwd: number; password: string; confirmPassword: string }

/** The reply to every kind of sign-in. */
export interface Login {
  token: string
  admin: Admin
  shopId: number
  shopAdminId: number
  onlyCg: number
  pfShopId: number
  reachVip: number
  payPassword: number
  imgUploadApi: string
}

/** Choices that come from the backend at sign-in. */
export interface Dictionaries {
  /** Periods for `searchTime`. */
  dateDefaultOption: { id: string; name: string; value: string }[]
  htPayWayOption: { id: number; name: string }[]
  expressList: { id: number; deliveryId: string; deliveryName: string }[]
  miniOriginalId: { current: Record<string, string> }
}

/** After how many hours paid orders of one send type count as shipped by themselves; 0 for never. */
export interface AutoShipRow {
  sendType: number
  name: string
  hours: number | string
}

/** A logistics company that takes the shop's goods; the larger `inTurn` comes first. */
export interface LogisticsName {
  id: number
  name: string
  inTurn: number
}

/** Who is signed in, as a customer of the own shop. */
export interface ShopUser {
  id: number
  name: string
  mobile: string
  hasPayPwd: number
  userAsset: { balance: string }
}

/** What the messaging platform hands over about a person; only the backend can read it. */
export interface MessengerSecret {
  iv: string
  encryptedData: string
}

/** The shop with its title and until when it has paid for the app. */
export interface MerchantDetail extends Shop {
  name: string
  deadline: string
  /** Bouquets are delivered free within so many kilometres; each further one costs `freight`. */
  extend: { freeDistance: number; freight: number }
}

/** How a shop sells, beyond its own record. */
export interface ShopExtension {
  /** 1 offers a bill as soon as a goods has been added. */
  makeTable: number
  /** The flower that is sold off, which takes what others leave over; 0 for none. */
  losingItem: number
  /** The flower that stands for money taken without goods; 0 for none. */
  zjGatheringItem: number
  /** 1 when bouquets that customers order go to the workroom by themselves. */
  needWork: number
  /** 1 when customers can't choose a runner. */
  thirdSend: number
  /** 1 when the runner's fee is collected with the order. */
  thirdSendFee: number
  /** 1 when an order waits for being sent, 0 when it is complete at once. */
  orderFlow: number
  /** 1 when orders of the takeaway platform are kept apart. */
  alone: number
}

/** The same as pages read it, with the names of its flowers and the shop's rules for free delivery. */
export interface ShownExtension extends ShopExtension, Pick<Shop, 'hcFreeKm' | 'hsFreeKm' | 'hsAddFee'> {
  losingItemName: string
  zjGatheringItemName: string
  /** JSON text. */
  hcMap: string
}
