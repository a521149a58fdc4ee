import { type Code, texts } from './codes'

export interface CustomerRemark {
  id: number
  remark: string
}

/** A customer as the shop knows them. Amounts are in yuan. */
export interface Customer {
  id: number
  /** The user account behind the customer; logs of consumption, growth and points go by it. */
  userId: number
  /** The number that the shop's papers carry. */
  sn: string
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

/** A row of the customer lists. */
export interface CustomerRow extends Customer {
  /** How long the customer has not ordered: 7, 30, 180 or 365 days, 10000 for never, 0 for less. */
  overTimeUnExpend: number
  /** Above 0 what they owe, below 0 what they have. */
  remainDebtAmount: number
  messageNum: number
  level: number
}

/** What a customer owes for orders, as every list of debts has it; money that was paid in ahead doesn't hide it. */
export const debtOf = ({ debtAmount, balance }: Pick<Customer, 'debtAmount' | 'balance'>): number =>
  Number(debtAmount) || Math.max(0, -balance)

/** How long the customer has not ordered; empty for less than a week. */
export const idleText = texts({
  7: '超1周未下单',
  30: '超1个月未下单',
  180: '超半年未下单',
  365: '超1年未下单',
  10000: '没有下过单',
})

export interface CustomerQuery {
  page?: Code
  pageSize?: Code
  /** 0 all, 1 by consumption, 2 with a balance, 3 birthday soon, 4 deleted, 5 members. */
  type?: Code
  searchText?: string
  /** 0 `searchText` is the end of a mobile number, 1 a part of the name or its initials. */
  searchStyle?: Code
  /** What pickers search for: a part of the name, its initials, or the end of a mobile number. */
  name?: string
}

export interface CustomerCounts {
  all: number
  vip: number
  balance: number
  buyAmount: number
  birth: number
  deleted: number
}

export interface CustomerDetail extends Customer {
  orderList: { createTime: string; orderName: string; actPrice: number }[]
}

/** A level that members reach by what they buy. */
export interface MemberLevel {
  /** The same number under both names. */
  level: number
  member: number
  name: string
  /** Growth value that it takes. */
  amount: number
  /** In tenths of the price: 9.5 pays 95 %, 10 the whole. */
  discount: number
  birthdayBenefit: string
  benefitDesc: string
}
