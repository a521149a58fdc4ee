/*
 * Books what customers pay in ahead, what is taken off their balance and what is refunded, and
 * lists these recharges with a running total. Changes to a customer's money go through `once`
 * under the request's id, so that a repeated request does not book twice. The last part also
 * covers the shop's own recharges at a supplier: a record is made first and then paid through the
 * cashier.
 */
import { rechargeApi } from '../../src/api/recharge'
import { PayWay } from '../../src/records/order'
import { moneyText, yuan } from '../../src/utils/money'
import { found, paged, period } from '../lists'
import { findCustomer, spendBalance } from '../money/ledger'
import { channelOf, recharge, recharges, refundRecharge } from '../money/recharges'
import { moneyOf, on, oneOf, refuse, reply } from '../on'
import { once, short } from '../once'
import { newestFirst } from '../orders/orders'
import { findSupplier } from '../people/suppliers'
import { askRecharge } from '../purchases/recharges'
import { tiersAt } from '../purchases/supplierTiers'
import { askPayment } from './cashier'

const mostRemark = 100
/**
 * `moneyOf` gives 0 for a zero amount, which is falsy and therefore refused here.
 */
const aboveZero = (amount: unknown) => moneyOf(amount) || refuse('金额要大于0')

on(rechargeApi.toManRecharge, (query, caller) => {
  const { shop, staff } = caller
  function add() {
    recharge(shop, findCustomer(shop, query.customId), {
      amount: aboveZero(query.amount),
      payWay: oneOf(query.payWay, [0, 1, 4, 5], '付款方式错误'),
      staffName: staff.name,
      remark: String(query.remark ?? '').slice(0, mostRemark),
    })
  }
  once(caller, query.requestId, add, (said) => `充值 ${short(findCustomer(shop, query.customId).name)} ${said}`)
})

on(rechargeApi.deductBalance, (query, caller) => {
  const { shop, staff } = caller
  function deduct() {
    const remark = String(query.remark ?? '').slice(0, mostRemark)
    const entry = { event: '减余额', staffName: staff.name, remark }
    spendBalance(shop, findCustomer(shop, query.customId), aboveZero(query.amount), entry)
    return reply({ msg: '已减少余额' })
  }
  return once(
    caller,
    query.requestId,
    deduct,
    (said) => `减余额 ${short(findCustomer(shop, query.customId).name)} ${said}`,
  )
})

on(rechargeApi.rechargeList, (query, { shop }) => {
  const { customId, channelKey = 'all', io = '' } = query
  const { has } = period(query)
  // An empty `io` takes both directions, 1 takes the recharges and 0 the refunds. A missing or
  // zero `customId` takes every customer.
  const rows = recharges(shop).filter(
    (row) =>
      (!Number(customId) || row.customId === Number(customId)) &&
      (channelKey === 'all' || channelOf(row) === channelKey) &&
      (io === '' || row.isRefund === (Number(io) ? 0 : 1)) &&
      has(row.addTime),
  )
  // The total has to grow from the oldest row to the newest, so the rows are turned round for the
  // sum and turned back for the list. Paying in 100 and 50 and refunding 50 gives 100, 150 and
  // 100, with the last on top. It is worked out before paging, so that page 2 fits on to page 1,
  // and it covers only the rows that passed the filter.
  let totalRecharge = 0
  const summed = newestFirst(rows)
    .reverse()
    .map((row) => {
      totalRecharge = yuan(totalRecharge + (row.isRefund ? -row.amount : row.amount))
      return { ...row, totalRecharge, status: 2 }
    })
  const page = paged(summed.reverse(), { page: '1', ...query })
  // A customer who is no longer found gets an empty name instead of failing the list.
  const nameOf = (wanted: number) => shop.customers.find(({ id }) => id === wanted)?.name ?? ''
  return { ...page, list: page.list.map((row) => ({ ...row, customName: nameOf(row.customId) })) }
})

// What a shop pays in ahead at a supplier, by the amounts that are offered there.

on(rechargeApi.getGhsHb, ({ ghsId }, { shop }) => ({
  list: tiersAt(findSupplier(shop, ghsId)).map(({ id, amount, num, hbAmount }) => ({
    id,
    amount: moneyText(amount),
    num,
    hbAmount: moneyText(hbAmount),
    totalHb: moneyText(num * hbAmount),
  })),
}))

on(rechargeApi.rechargeBalance, ({ id, ghsId }, caller) => {
  const { shop, staff } = caller
  const supplier = findSupplier(shop, ghsId)
  // The client names only the tier; the amount and the gift are read from what the supplier offers
  // now. A tier that has gone in the meantime is refused.
  const { amount, num, hbAmount } = found(tiersAt(supplier), id, '充值金额已变化，请重新选择')
  const wanted = { ghsId: supplier.id, amount, payWay: PayWay.wechat, staffName: staff.name, gift: { num, hbAmount } }
  // The record must exist before the payment is asked for, because the payment refers to it by
  // `recordId`.
  const { id: recordId } = askRecharge(shop, wanted)
  return askPayment(caller, { kind: 'supplierRecharge', recordId, title: supplier.name, amount })
})

on(rechargeApi.refundRecharge, ({ requestId, id }, caller) => {
  const { shop, staff } = caller
  if (!staff.finance) refuse('您没有财务权限，不能退款')
  // Looked up ahead of `once`, because the label needs the customer and the amount; an unknown id
  // is refused before anything is booked.
  const { customId, amount } = found(recharges(shop), id, '充值记录不存在')
  const refund = () => refundRecharge(shop, id, staff.name)
  once(caller, requestId, refund, () => `充值退款 ${short(findCustomer(shop, customId).name)} ¥${amount}`)
})
