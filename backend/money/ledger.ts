import type { Customer } from '../../src/records/customer'
import { yuan } from '../../src/utils/money'
import { found } from '../lists'
import { refuse } from '../on'
import { newId, type LedgerKind, type ShopBooks } from '../shop'
import { nowText } from '../time'

export interface Entry {
  /** Words for the user: "订单消费", "充值" … */
  event: string
  staffName: string
  /** 0 an order, 59 a refund; left out for anything else. */
  capitalType?: number
  relateId?: number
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
    remark: entry.remark ?? '',
    staffName: entry.staffName,
    addTime: nowText(),
  })
}

/** Takes money from what the customer has paid in, then from what they were given. */
export function spendBalance(shop: ShopBooks, customer: Customer, amount: number, entry: Entry) {
  if (customer.balance < amount) refuse('客户余额不足')
  const paidIn = Math.min(amount, customer.balancePay)
  book(shop, customer, 'balancePay', -paidIn, entry)
  book(shop, customer, 'balanceGive', -yuan(amount - paidIn), entry)
}

export const findCustomer = (shop: ShopBooks, id: unknown): Customer => found(shop.customers, id, '客户不存在')
