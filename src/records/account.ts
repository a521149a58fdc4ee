/** The shop and its money as the signed-in person may see them. Amounts are in yuan. */
export interface AccountRecord {
  /** The business's main account. */
  mainId: number
  /** The name of the business. */
  sjName: string
  /** The branch; "首店" for the first. */
  shopName: string
  shopImg: string
  adminName: string
  adminMobile: string
  /** 1 when this person may see the shop's balance; the two figures are left out for others. */
  lookMoney: number
  balance?: number
  wxFreezeBalance?: number
  /** The till: cash that is put in and taken out by hand. */
  money: number
  walletBalance: number
  /** Where withdrawals go; empty while none is set. */
  cashAccount: string
  /** Until when the shop has paid for the app; "0000-00-00 00:00:00" when it never has. */
  shopInfo: { deadline: string }
  /** The same, where the shop has none of its own. */
  deadline?: string
}

interface MoneyChange {
  id: number
  /** "2026-03-08 12:00:00" */
  addTime: string
  event: string
  /** 0 money out, 1 money in. */
  io: number
  amount: string
}

/** Money that has come into the shop's balance, and from whom. */
export interface Income {
  id: number
  img: string
  event: string
  amount: string
  /** 0 WeChat, 1 Alipay, else the app's own shop. */
  payWay: number
  userName: string
  /** Seconds since the epoch. */
  addTime: number
}

export interface CashChange extends MoneyChange {
  remark: string
  /** 1 retail, 2 wholesale. */
  ptStyle: number
  balance: string
}

export interface WalletChange extends MoneyChange {
  remark: string
  /** 86 recharge, 85 commission, 6 withdrawal. */
  capitalType: number
  balance: string
}

/** `io` 1 freezes an amount, 0 sets it free. */
export interface FreezeChange extends MoneyChange {
  wxFreezeBalance: string
  /** The order that it belongs to; 0 for none. */
  relateId: number
  capitalType: number
}
