import type { Customer } from '../../src/records/customer'
import type { Recharge } from '../../src/records/customerMoney'
import { found } from '../lists'
import { refuse } from '../on'
import { newId, stored, type ShopBooks } from '../shop'
import { nowText } from '../time'
import { book, findCustomer, type Entry } from './ledger'
import { giftMoney, rewardRecharge, withdrawRewards } from './rechargeGifts'
import { moneyIn, moveMoney } from './shopMoney'

type HeldRecharge = Omit<Recharge, 'customName'>

/** What customers have paid in ahead. Handing it back is a record of its own, so every period adds up. */
export const recharges = stored('recharges', (): HeldRecharge[] => [])

const named = ['online_0', 'online_1', 'pay_0', 'pay_1', 'pay_4', 'pay_5']

/** The way in which the money came, as lists and statistics call it. */
export function channelOf({ onlinePay, payWay }: Pick<Recharge, 'onlinePay' | 'payWay'>): string {
  const channel = `${onlinePay === 2 ? 'online' : 'pay'}_${payWay}`
  return named.includes(channel) ? channel : 'other'
}

interface Payment {
  amount: number
  /** Left out, it is what the shop gives for the amount. */
  giveAmount?: number
  payWay: number
  online?: boolean
  staffName: string
  remark?: string
}

/** Books a record with what it changes: the customer's balance and growth, and the shop's own money when paid online. */
function move(shop: ShopBooks, customer: Customer, record: HeldRecharge) {
  const sign = record.isRefund ? -1 : 1
  const { amount, giveAmount, staffName, remark } = record
  const entry: Entry = { event: record.isRefund ? '充值退款' : '充值', staffName, remark }
  recharges(shop).push(record)
  book(shop, customer, 'balancePay', sign * amount, entry)
  book(shop, customer, 'balanceGive', sign * giveAmount, {
    ...entry,
    event: record.isRefund ? '退款收回赠送' : '充值赠送',
  })
  book(shop, customer, 'growth', sign * amount, entry)
  if (record.onlinePay === 2) {
    moveMoney(shop, 'balance', sign * amount, { event: `客户${entry.event}`, capitalType: 4, relateId: record.id })
  }
}

/** Every way of paying in ends here, and earns what the shop promises for it. */
export function recharge(
  shop: ShopBooks,
  customer: Customer,
  { amount, giveAmount = giftMoney(shop, customer, amount), payWay, online, staffName, remark = '' }: Payment,
) {
  const id = newId()
  const onlinePay = online ? 2 : 1
  const addTime = nowText()
  const paid = { payWay, onlinePay, payStatus: 1, isRefund: 0, amount, giveAmount, staffName, remark }
  move(shop, customer, { id, addTime, customId: customer.id, ...paid })
  rewardRecharge(shop, customer, amount, id, staffName)
}

/** Hands a recharge back, with all that it has brought. */
export function refundRecharge(shop: ShopBooks, id: unknown, staffName: string) {
  const paid = found(recharges(shop), id, '充值记录不存在')
  if (paid.isRefund || paid.payStatus !== 1) refuse('这笔充值已经退款')
  const customer = findCustomer(shop, paid.customId)
  if (customer.balancePay < paid.amount || customer.balanceGive < paid.giveAmount) {
    refuse('这笔充值已被客户用掉，不能退款')
  }
  if (customer.balance < paid.amount + paid.giveAmount) refuse('客户还有欠款，请先结清再退款')
  if (paid.onlinePay === 2 && moneyIn(shop, 'balance') < paid.amount) refuse('门店余额不足，不能原路退回')
  paid.payStatus = 2
  withdrawRewards(shop, paid.id)
  move(shop, customer, { ...paid, id: newId(), addTime: nowText(), payStatus: 1, isRefund: 1, staffName, remark: '' })
}
