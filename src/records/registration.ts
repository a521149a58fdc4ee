import type { Code } from './codes'

/** What a florist fills in to open a shop. Fields without a control on the page are sent all the same. */
export interface RegisterForm {
  name: string
  mobile: string
  province: string
  city: string
  dist: string
  address: string
  adminName: string
  /** 1 retail, 2 training. */
  main: number
  licenseNo: string
  license: string
  floor: string
  longitude: Code
  latitude: Code
  showAddress: string
  authCode: string
  cover: string
}

export interface Registration extends RegisterForm {
  /** Who has recommended the app: somebody of another florist's, or of a wholesaler's. */
  hdShopAdminId: Code
  ghsShopAdminId: Code
  /** The wholesaler through whose link the florist came. */
  inviteGhsShopId: Code
  inviteCode: string
  style: Code
  from: Code
  miniOpenId: string
  appRegister: number
  fillMobile: number
  /** 1 to begin with sample categories, bouquets and flowers. */
  genTemplate: number
  requestId: string
}

interface BenefitFlags {
  /** 1 once a year has been paid: a code takes nothing off any more. */
  hasPaidRegisterRenew?: number
  inviteBenefitAvailable?: number
}

/** What a year costs with an invite code. */
export interface FeePreview extends BenefitFlags {
  price: number
  memberTypeName: string
  inviteValid: number
  inviteNotFound: number
  inviteSelf: number
  inviteInvalid: number
  hdDiscountAmount: number
  showInviteDiscount: number
  payAmount: number
}

/** How the signed-in person stands with a membership. */
export interface InviteContext extends BenefitFlags {
  hasShop: number
  applyId?: number
  shopName?: string
  shopMobile?: string
  inviteCode?: string
}

/** What the app offers for a year's fee. */
export interface SetMeal {
  detail: { name: string; introduce: string; price: number }
  function: { name: string; has: boolean }[]
}

/** A shop that came by an invitation. */
export interface InvitedShop {
  id: number
  shopName: string
  shopImg: string
  mobile: string
  /** 2 trying the app out, 4 has paid, 5 has got its money back. */
  status: '1' | '2' | '3' | '4' | '5'
  inviteTime: string
  openTime: string
  commission: number
}
