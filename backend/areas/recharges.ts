import { rechargeApi } from '../../src/api/recharge'
import { paged, period } from '../lists'
import { findCustomer, spendBalance } from '../money/ledger'
import { channelOf, recharge, recharges, refundRecharge } from '../money/recharges'
import { moneyOf, on, oneOf, refuse, reply } from '../on'
import { once } from '../once'
import { newestFirst } from '../orders/orders'

const mostRemark = 100
const aboveZero = (amount: unknown) => moneyOf(amount) || refuse('金额要大于0')

on(rechargeApi.toManRecharge, (query, caller) =>
  once(caller, query.requestId, () => {
    const { shop, staff } = caller
    recharge(shop, findCustomer(shop, query.customId), {
      amount: aboveZero(query.amount),
      payWay: oneOf(query.payWay, [0, 1, 4, 5], '付款方式错误'),
      staffName: staff.name,
      remark: String(query.remark ?? '').slice(0, mostRemark),
    })
  }),
)

on(rechargeApi.deductBalance, (query, caller) =>
  once(caller, query.requestId, () => {
    const { shop, staff } = caller
    const remark = String(query.remark ?? '').slice(0, mostRemark)
    const entry = { event: '减余额', staffName: staff.name, remark }
    spendBalance(shop, findCustomer(shop, query.customId), aboveZero(query.amount), entry)
    return reply({ msg: '已减少余额' })
  }),
)

on(rechargeApi.rechargeList, (query, { shop }) => {
  const { customId, channelKey = 'all', io = '' } = query
  const { has } = period(query)
  const rows = recharges(shop).filter(
    (row) =>
      (!Number(customId) || row.customId === Number(customId)) &&
      (channelKey === 'all' || channelOf(row) === channelKey) &&
      (io === '' || row.isRefund === (Number(io) ? 0 : 1)) &&
      has(row.addTime),
  )
  const page = paged(newestFirst(rows), { page: '1', ...query })
  const nameOf = (wanted: number) => shop.customers.find(({ id }) => id === wanted)?.name ?? ''
  return { ...page, list: page.list.map((row) => ({ ...row, customName: nameOf(row.customId) })) }
})

on(rechargeApi.refundRecharge, ({ id }, { shop, staff }) =>
  staff.finance ? refundRecharge(shop, id, staff.name) : refuse('您没有财务权限，不能退款'),
)
