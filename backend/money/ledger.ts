import type { Customer } from '../../src/records/customer'
import { yuan } from '../../src/utils/money'
import { found } from '../lists'
import { refuse } from '../on'
import { newId, type LedgerKind, type LedgerRow, type ShopBooks } from '../shop'
import { nowText } from '../time'

export interface Entry {
  /** Words for the user: "订单消费", "充值" … */
  event: string
  staffName: string
  /** 0 an order, 59 a refund; left out for anything else. */
  capitalType?: number
  relateId?: number
  /** The order that a refund belongs to. */
  orderId?: number
  /** The bill by which a debt was paid. */
  settleId?: number
  remark?: string
}

const fields = {
  balancePay: 'balancePay',
  balanceGive: 'balanceGive',
  debt: 'debtAmount',
  buyAmount: 'buyAmount',
  growth: 'growth',
  integral: 'integral',
} as const

/** Changes one of a customer's accounts and writes it down. The balance is what they have less what they owe. */
export function book(shop: ShopBooks, customer: Customer, kind: LedgerKind, amount: number, entry: Entry) {
  if (!amount) return
  const field = fields[kind]
  customer[field] = yuan(customer[field] + amount)
  customer.balance = yuan(customer.balancePay + customer.balanceGive - customer.debtAmount)
  shop.ledger.push({
    id: newId(),
    customId: customer.id,
    kind,
    amount: yuan(amount),
    left: customer[field],
    balance: customer.balance,
    event: entry.event,
    capitalType: entry.capitalType ?? -1,
    relateId: entry.relateId ?? 0,
    ...(entry.orderId && { orderId: entry.orderId }),
    ...(entry.settleId && { settleId: entry.settleId }),
    remark: entry.remark ?? '',
    staffName: entry.staffName,
    addTime: nowText(),
  })
}

/** Puts changes that were not written down in the order of their times into it, with what each of them has left. */
export function putInOrder(shop: ShopBooks) {
  const accounts = new Map<number, Record<LedgerKind, number>>()
  shop.ledger = shop.ledger
    .toSorted((a, b) => a.addTime.localeCompare(b.addTime))
    .map((row) => {
      const empty = { balancePay: 0, balanceGive: 0, debt: 0, buyAmount: 0, growth: 0, integral: 0 }
      const account = accounts.get(row.customId) ?? empty
      account[row.kind] = yuan(account[row.kind] + row.amount)
      accounts.set(row.customId, account)
      const balance = yuan(account.balancePay + account.balanceGive - account.debt)
      return { ...row, left: account[row.kind], balance }
    })
}

/** Takes money from what the customer has paid in, then from what they were given. */
export function spendBalance(shop: ShopBooks, customer: Customer, amount: number, entry: Entry) {
  if (customer.balance < amount) refuse('客户余额不足')
  const paidIn = Math.min(amount, customer.balancePay)
  book(shop, customer, 'balancePay', -paidIn, entry)
  book(shop, customer, 'balanceGive', -yuan(amount - paidIn), entry)
}

/** Gives back what was taken for an order, to the parts of the balance that it came from. */
export function returnBalance(shop: ShopBooks, customer: Customer, orderId: number, amount: number, entry: Entry) {
  const isOfOrder = (row: LedgerRow) => row.orderId === orderId || (row.capitalType === 0 && row.relateId === orderId)
  const taken = (kind: LedgerKind) =>
    changesOf(shop, customer.id, kind)
      .filter(isOfOrder)
      .reduce((sum, row) => yuan(sum - row.amount), 0)
  const given = Math.min(Math.max(0, yuan(amount - taken('balancePay'))), taken('balanceGive'))
  book(shop, customer, 'balancePay', yuan(amount - given), entry)
  book(shop, customer, 'balanceGive', given, entry)
}

/** What changed one of a customer's accounts, newest first. */
export const changesOf = (shop: ShopBooks, customId: number, kind: LedgerKind): LedgerRow[] =>
  shop.ledger.filter((row) => row.customId === customId && row.kind === kind).reverse()

/**
 * What changed a customer's whole balance, newest first: a debt counts against it, and what one payment took from both
 * of its parts is one row.
 */
export function balanceChanges(shop: ShopBooks, customId: number): LedgerRow[] {
  const rows: LedgerRow[] = []
  for (const row of shop.ledger) {
    if (row.customId !== customId || !['balancePay', 'balanceGive', 'debt'].includes(row.kind)) continue
    const change = { ...row, amount: row.kind === 'debt' ? -row.amount : row.amount }
    const last = rows.at(-1)
    const together =
      last?.id === row.id - 1 && last.kind !== row.kind && last.event === row.event && last.relateId === row.relateId
    if (together) change.amount = yuan(rows.pop()!.amount + change.amount)
    rows.push(change)
  }
  return rows.reverse()
}

export const findCustomer = (shop: ShopBooks, id: unknown): Customer => found(shop.customers, id, '客户不存在')
