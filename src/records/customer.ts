export interface CustomerRemark {
  id: number
  remark: string
}

/** A customer as the shop knows them. Amounts are in yuan. */
export interface Customer {
  id: number
  /** The user account behind the customer; logs of consumption, growth and points go by it. */
  userId: number
  name: string
  originName: string
  py: string
  mobile: string
  smallAvatar: string
  avatar: string
  superInfo?: { name: string }

  province: string
  city: string
  dist: string
  address: string
  floor: string
  showAddress: string
  fullAddress: string
  lat: string
  long: string

  /** 0 solar, 1 lunar. */
  lunar: number
  birthdayMonth: number
  birthdayDate: number
  birthday: string

  member: number
  memberName: string
  vip: number
  /** What the member pays of the price: 0.88 pays 88 %. */
  discount: number

  /** Money held for the customer, or owed by them when below 0. */
  balance: number
  balancePay: number
  balanceGive: number
  integral: number
  growth: number
  buyAmount: number
  buyNum: number
  debtAmount: number
  /** 1 when the customer may buy on account. */
  debt: number

  homeRule: number
  home: number
  homeAmount: number
  homeNum: number
  homeUnMeet: number
  homeUnFee: number

  /** 1 approved, otherwise waiting for the shop's review. */
  passStatus: number
  delStatus: number
  addTime: string
  lastBuyTime: string
  visitTime: string
  remarkList: CustomerRemark[]
}

export const noBirthday = '0000-00-00'
