import { distributionApi } from '../../src/api/distribution'
import type { Dividend, DividendRow } from '../../src/records/dividend'
import { moneyText } from '../../src/utils/money'
import { paged, period } from '../lists'
import { total } from '../money/figures'
import { on } from '../on'
import { dividendsOf, invitees, valid } from '../orders/dividends'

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
