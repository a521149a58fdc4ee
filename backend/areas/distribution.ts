import { distributionApi } from '../../src/api/distribution'
import type { Dividend, DividendRow, FlowRow } from '../../src/records/dividend'
import { moneyText } from '../../src/utils/money'
import { paged, period } from '../lists'
import { total } from '../money/figures'
import { on } from '../on'
import { dividendsOf, invitees, payouts, valid } from '../orders/dividends'
import { nameMatches } from '../pinyin'

const amountOf = ({ amount }: Dividend) => amount

on(distributionApi.getDistributionUserStat, ({ customId }, { shop }) => {
  const rows = valid(dividendsOf(shop, ({ distId }) => distId === Number(customId)))
  return {
    totalCommission: total(rows, amountOf),
    inviteCount: invitees(shop).filter(({ distId }) => distId === Number(customId)).length,
    orderCount: rows.length,
  }
})

const looks = {
  pending: { statusText: '待结算', statusClass: 'pending' },
  settled: { statusText: '已结算', statusClass: 'success' },
  invalid: { statusText: '已失效', statusClass: 'invalid' },
} as const

const shown = ({ id, orderId, orderSn, buyerName, amount, base, rate, state, addTime }: Dividend): DividendRow => ({
  id,
  orderId,
  orderSn,
  buyerName,
  amountText: `¥${moneyText(amount)}`,
  ...looks[state],
  commissionBase: base,
  commissionRate: `${rate}%`,
  timeLabel: '付款时间',
  timeValue: addTime,
})

on(distributionApi.getDistributionContribOrderList, (query, { shop }) => {
  const { has } = period(query)
  const [distributor, buyer] = [Number(query.distId) || 0, Number(query.buyerId) || 0]
  const rows = dividendsOf(
    shop,
    ({ distId, buyerId, addTime }) =>
      (query.scope === 'shop' || distId === distributor) && (!buyer || buyerId === buyer) && has(addTime),
  )
  const state = ({ 0: 'pending', 1: 'settled' } as Record<string, string>)[query.settleStatus ?? '']
  const wanted = state ? rows.filter((row) => row.state === state) : rows
  return { ...paged(wanted.map(shown), query), monthCommission: total(valid(wanted), amountOf) }
})

const flowLooks = {
  pending: { statusText: '待结算', statusClass: 'pending' },
  settled: { statusText: '已结算', statusClass: 'success' },
  invalid: { statusText: '已失效', statusClass: 'default' },
} as const

const earned = ({ id, orderSn, buyerName, amount, state, addTime }: Dividend): FlowRow => ({
  id,
  flowType: 1,
  flowTypeName: '订单分红',
  refSn: orderSn,
  subTitle: '',
  buyerName,
  flowTime: addTime,
  amountText: `+${moneyText(amount)}`,
  ...flowLooks[state],
  amount: state === 'invalid' ? 0 : amount,
})

const paidOut = ({ id, amount, addTime }: ReturnType<typeof payouts>[number]): FlowRow => ({
  id,
  flowType: 2,
  flowTypeName: '转入余额',
  refSn: String(id),
  subTitle: '',
  buyerName: '',
  flowTime: addTime,
  amountText: `-${moneyText(amount)}`,
  statusText: '已到账',
  statusClass: 'success',
  amount: -amount,
})

on(distributionApi.getDistributionFlowList, (query, { shop }) => {
  const { has } = period(query)
  const [member, buyer] = [Number(query.customId) || 0, Number(query.buyerId) || 0]
  const wanted = ({ distId, addTime }: { distId: number; addTime: string }) =>
    (query.scope === 'shop' || distId === member) && has(addTime)
  const dividends = dividendsOf(shop, (row) => wanted(row) && (!buyer || row.buyerId === buyer))
  const rows = [...dividends.map(earned), ...(buyer ? [] : payouts(shop).filter(wanted).map(paidOut))]
    .filter(({ flowType }) => !Number(query.flowType) || flowType === Number(query.flowType))
    .sort((a, b) => b.flowTime.localeCompare(a.flowTime) || b.id - a.id)
  return { ...paged(rows, query), monthTotal: total(rows, ({ amount }) => amount) }
})

const day = 24 * 3600_000

on(distributionApi.getDistributionInviteList, (query, { shop }) => {
  const member = Number(query.customId) || 0
  const keyword = (query.keyword ?? '').trim()
  const brought = valid(dividendsOf(shop, ({ distId }) => distId === member))
  const customers = new Map(shop.customers.map((customer) => [customer.id, customer]))
  const rows = invitees(shop)
    .filter(({ distId }) => distId === member)
    .map(({ customId, addTime }) => {
      const { name, mobile, smallAvatar, py } = customers.get(customId)!
      const orders = brought.filter(({ buyerId }) => buyerId === customId)
      const days = Math.floor((Date.now() - new Date(addTime.replace(' ', 'T')).getTime()) / day)
      const contribCommission = total(orders, amountOf)
      const bindDaysText = days ? `已绑定${days}天` : '今天绑定'
      return {
        customId,
        addTime,
        name,
        mobile,
        smallAvatar,
        py,
        bindDaysText,
        contribCommission,
        contribOrderCount: orders.length,
      }
    })
    .filter((row) => !keyword || nameMatches(row, keyword) || row.mobile.includes(keyword))
  const up = query.sortOrder === 'asc' ? 1 : -1
  rows.sort((a, b) => {
    const byField =
      query.sortField === 'commission'
        ? a.contribCommission - b.contribCommission
        : query.sortField === 'orderCount'
          ? a.contribOrderCount - b.contribOrderCount
          : 0
    return up * (byField || a.addTime.localeCompare(b.addTime))
  })
  return paged(rows, query)
})
