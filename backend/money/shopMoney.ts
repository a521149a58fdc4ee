import type { PayoutAccount } from '../../src/records/shopMoney'
import { yuan } from '../../src/utils/money'
import { newId, type ShopBooks, stored } from '../shop'
import { nowText } from '../time'

/** The shop's own money: its balance with the platform, the part of it on hold, the till, and the platform wallet. */
export type MoneyAccount = 'balance' | 'frozen' | 'cash' | 'wallet'

export interface MoneyRow {
  id: number
  addTime: string
  event: string
  remark: string
  /** Unsigned; `io` tells the direction: 1 in, 0 out. */
  amount: number
  io: 0 | 1
  /** What stands in the account after the change. */
  left: number
  /**
   * 0 an order, 38 its refund; 79 a payment to the shop's code, 80 its refund; 4 and 66 recharges, 6 a withdrawal, 11 a
   * purchase, 85 commission, 86 a wallet recharge.
   */
  capitalType: number
  relateId: number
  /** 1 retail, 2 wholesale. */
  ptStyle: number
}

export type MoneyEntry = { event: string } & Partial<Pick<MoneyRow, 'remark' | 'capitalType' | 'relateId' | 'ptStyle'>>

type Accounts = Record<MoneyAccount, MoneyRow[]>

/** Where withdrawals go. */
export const payoutAccount = stored('payoutAccount', (): PayoutAccount => ({
  cashName: '',
  cashAccount: '',
  cashBank: '',
}))

const moneyAccounts = stored('money', (): Accounts => ({ balance: [], frozen: [], cash: [], wallet: [] }))

/** Puts money into an account, or takes it out with an amount below 0, and writes it down. */
export function moveMoney(shop: ShopBooks, name: MoneyAccount, amount: number, entry: MoneyEntry) {
  const rows = moneyAccounts(shop)[name]
  rows.push({
    id: newId(),
    addTime: nowText(),
    remark: '',
    capitalType: -1,
    relateId: 0,
    ptStyle: 1,
    ...entry,
    amount: Math.abs(yuan(amount)),
    io: amount < 0 ? 0 : 1,
    left: yuan((rows.at(-1)?.left ?? 0) + amount),
  })
}

/** Puts changes that were not written down in the order of their times into it, with what each of them has left. */
export function putMoneyInOrder(shop: ShopBooks) {
  for (const rows of Object.values(moneyAccounts(shop))) {
    rows.sort((a, b) => a.addTime.localeCompare(b.addTime))
    let left = 0
    for (const row of rows) row.left = left = yuan(left + (row.io ? row.amount : -row.amount))
  }
}

/** Changes of an account, newest first. */
export const moneyRows = (shop: ShopBooks, name: MoneyAccount): readonly MoneyRow[] =>
  moneyAccounts(shop)[name].toReversed()

export const moneyIn = (shop: ShopBooks, name: MoneyAccount): number => moneyAccounts(shop)[name].at(-1)?.left ?? 0

/** What of an order's online payment has yet to reach the balance. */
export const onHold = (shop: ShopBooks, orderId: number): number =>
  moneyAccounts(shop).frozen.reduce(
    (sum, { relateId, io, amount }) => (relateId === orderId ? yuan(sum + (io ? amount : -amount)) : sum),
    0,
  )
