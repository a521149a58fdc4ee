/** What reports answer. Amounts are in yuan, quantities of flowers in bundles. */

export interface ReportQuery {
  /** What the page was opened for; nothing in the app names one. */
  itemId?: string
  searchTime?: string
  startTime?: string
  endTime?: string
  /** "bill": by the day of payment; "send": by the day on which it left. */
  timeType?: string
}

export interface Sum {
  name: string
  num: number
  amount: number
}

export interface Profit {
  income: { name: string; amount: number }[]
  expend: { name: string; amount: number }[]
  balance: number
  /** What the flowers that were written off had cost; it stands beside the profit. */
  wastagePrice: number
}

export interface Channel extends Sum {
  /** By what was sold, and by where it was ordered. */
  class: Sum[]
  category: Sum[]
}

export interface Income {
  list: Channel[]
  totalIncome: number
  /** Payments to the shop's code for which the counter has booked a bill, too. */
  payCodeIncome: number
  staffAmountList: { staffName: string; num: number; amount: number }[]
}

/** A row that is found by its name or its initials. */
export interface FoundSum extends Sum {
  py: string
}

export interface SupplierSum extends FoundSum {
  ghsName: string
}

export interface Bought {
  list: FoundSum[]
  totalNum: number
  totalAmount: number
}

export interface Waste {
  list: { time: string; num: number; cost: number; price: number }[]
  totalNum: number
  totalCost: number
  totalPrice: number
}

export interface Made {
  kindStat: { kindName: string; makeNum: number; saleNum: number }[]
  workTotalUseSmallNum: number
  partStat: { name: string; num: number }[]
  partTotalNum: number
  partTotalSmallNum: number
}

export interface PlantsSold {
  kindStat: { kindName: string; cgNum: number; saleNum: number }[]
  cgTotalNum: number
  saleTotalNum: number
}

/** By size, in stems, who has made how many. */
export interface MadeByStaff {
  makeStat: Record<string, { name: string; num: number }[]>
}

export interface RechargeSum {
  rechargeAmount: number
  rechargeCount: number
  reduceAmount: number
  reduceCount: number
  realAmount: number
}

export interface RechargeStat {
  summary: RechargeSum
  channelList: (RechargeSum & { name: string; channelKey: string })[]
  customerList: (RechargeSum & { name: string; customId: number })[]
}

export interface Trade {
  saleAmount: number
  purchaseNum: number
  purchaseAmount: number
}

export interface Business {
  base: {
    balance: number
    /** What customers owe, and what is owed to suppliers. */
    mayGathering: number
    mayPay: number
    stockCost: number
    stockBigNum: number
    stockSmallNum: number
    stockWarning: number
    today: number
    latestSeven: number
    latestThirty: number
  }
  more: Record<'today' | 'yesterday' | 'latestSeven' | 'latestThirty', Trade>
}
