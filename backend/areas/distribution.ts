/*
 * Serves the rule by which distributors share in orders, and the lists and sums of what they
 * earned, were paid and whom they brought. The handlers read the same three sources: dividendsOf
 * for shares in orders, payouts for money moved to a balance, and invitees for who was brought by
 * whom. They narrow these by period, person and keyword, shape them into rows, and sum before
 * paging, so that a total covers more than the page shown. Money counts only dividends that pass
 * valid, while some lists show the others too. The report and the lists must therefore filter
 * alike, or their sums drift apart.
 */
import { distributionApi } from '../../src/api/distribution'
import type { Dividend, DividendRow, FlowRow } from '../../src/records/dividend'
import { moneyText } from '../../src/utils/money'
import { grouped, paged, period } from '../lists'
import { total } from '../money/figures'
import { listOf, on, oneOf, onMoney, reply } from '../on'
import { distributionRule, saveRule } from '../orders/distributionRule'
import { dividendsOf, invitees, payouts, valid } from '../orders/dividends'
import { nameMatches } from '../pinyin'
import type { ShopBooks } from '../shop'

on(distributionApi.getDistributionRule, (_, { shop }) => distributionRule(shop))

onMoney(distributionApi.saveDistributionRule, ({ tiers, ...sent }, { shop }) => {
  // Only the fields named here reach the rule, so an id sent along has no effect. Rates and days
  // of tiers fall back to 0 for text that is no number, settleDays only for an empty one.
  saveRule(shop, {
    status: oneOf(sent.status, [0, 1]),
    settleDays: Number(sent.settleDays || 0),
    bonusType: oneOf(sent.bonusType, [1, 2]),
    bonusRate: Number(sent.bonusRate) || 0,
    timeStartType: 1,
    tiers: listOf<Record<string, string>>(tiers).map(({ minDays, maxDays, bonusRate }) => ({
      minDays: Number(minDays) || 0,
      maxDays: Number(maxDays) || 0,
      bonusRate: Number(bonusRate) || 0,
    })),
  })
  return reply({ msg: '保存成功' })
})

const amountOf = ({ amount }: Dividend) => amount

on(distributionApi.getDistributionUserStat, ({ customId }, { shop }) => {
  // Invalid dividends are dropped first, so the count of orders and the commission speak of the
  // same rows.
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

/**
 * The state of the dividend picks its text and class from looks, so a new state needs an entry
 * there as well as in flowLooks.
 */
const shown = ({
  id,
  orderId,
  orderSn,
  buyerName,
  amount,
  base,
  rate,
  state,
  addTime,
  orderTime,
  payAmount,
  distName,
}: Dividend): DividendRow => ({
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
  orderTime,
  payAmount,
  distName,
})

on(distributionApi.getDistributionContribOrderList, (query, { shop }) => {
  const { has } = period(query)
  // A missing buyer becomes 0, which means no limit. A missing distributor also becomes 0, but is
  // still compared unless the scope is the shop.
  const [distributor, buyer] = [Number(query.distId) || 0, Number(query.buyerId) || 0]
  const keyword = (query.keyword ?? '').trim()
  const rows = dividendsOf(
    shop,
    ({ distId, buyerId }) => (query.scope === 'shop' || distId === distributor) && (!buyer || buyerId === buyer),
  ).filter(
    ({ orderTime, orderSn, buyerName, distName }) =>
      has(orderTime) && (!keyword || [orderSn, buyerName, distName].some((text) => text.includes(keyword))),
  )
  // Without a settleStatus, or with an unknown one, the lookup finds nothing and rows of all
  // states are kept.
  const state = ({ 0: 'pending', 1: 'settled' } as Record<string, string>)[query.settleStatus ?? '']
  const wanted = state ? rows.filter((row) => row.state === state) : rows
  // The sum runs over all matching rows, not just the page, and leaves out invalid ones although
  // they are listed.
  return { ...paged(wanted.map(shown), query), monthCommission: total(valid(wanted), amountOf) }
})

/**
 * Differs from looks only in the class of an invalid row.
 */
const flowLooks = {
  pending: { statusText: '待结算', statusClass: 'pending' },
  settled: { statusText: '已结算', statusClass: 'success' },
  invalid: { statusText: '已失效', statusClass: 'default' },
} as const

/**
 * An invalid row still shows its text, such as +12.50, but carries an amount of 0, so that it adds
 * nothing to the total of the flow.
 */
const earned = ({ id, orderSn, buyerName, distName, amount, state, orderTime }: Dividend): FlowRow => ({
  id,
  flowType: 1,
  flowTypeName: '订单分红',
  refSn: orderSn,
  subTitle: '',
  buyerName,
  distDisplay: distName,
  flowTime: orderTime,
  amountText: `+${moneyText(amount)}`,
  ...flowLooks[state],
  amount: state === 'invalid' ? 0 : amount,
})

/**
 * The amount is negative, so that summing a mixed list gives what was earned less what was paid
 * out. There is no order behind it, hence its own id serves as the reference.
 */
const paidOut = ({ id, amount, addTime }: ReturnType<typeof payouts>[number], distDisplay: string): FlowRow => ({
  id,
  flowType: 2,
  flowTypeName: '转入余额',
  refSn: String(id),
  subTitle: '',
  buyerName: '',
  distDisplay,
  flowTime: addTime,
  amountText: `-${moneyText(amount)}`,
  statusText: '已到账',
  statusClass: 'success',
  amount: -amount,
})

on(distributionApi.getDistributionFlowList, (query, { shop }) => {
  const { has } = period(query)
  const [member, buyer] = [Number(query.customId) || 0, Number(query.buyerId) || 0]
  // Asks for no more than a distId, so that it can filter both dividends and payouts.
  const wanted = ({ distId }: { distId: number }) => query.scope === 'shop' || distId === member
  const dividends = dividendsOf(shop, (row) => wanted(row) && (!buyer || row.buyerId === buyer))
  const names = new Map(shop.customers.map(({ id, name }) => [id, name]))
  // A payout belongs to no single buyer, so a search for one leaves payouts out.
  const moved = buyer ? [] : payouts(shop).filter(wanted)
  // Both kinds become the same sort of row before the filter and the sort, so they mix by time.
  // Rows of the same moment are ordered by the higher id.
  const rows = [...dividends.map(earned), ...moved.map((row) => paidOut(row, names.get(row.distId) ?? ''))]
    .filter(
      ({ flowType, flowTime }) => has(flowTime) && (!Number(query.flowType) || flowType === Number(query.flowType)),
    )
    .sort((a, b) => b.flowTime.localeCompare(a.flowTime) || b.id - a.id)
  // With both kinds in the list this is a net figure: 30 earned and 20 paid out give 10. With
  // flowType 2 alone it is negative.
  return { ...paged(rows, query), monthTotal: total(rows, ({ amount }) => amount) }
})

const day = 24 * 3600_000

on(distributionApi.getDistributionInviteList, (query, { shop }) => {
  const member = Number(query.customId) || 0
  const keyword = (query.keyword ?? '').trim()
  // Fetched once for the member and then split by buyer for each row below.
  const brought = valid(dividendsOf(shop, ({ distId }) => distId === member))
  const customers = new Map(shop.customers.map((customer) => [customer.id, customer]))
  const rows = invitees(shop)
    .filter(({ distId }) => distId === member)
    .map(({ customId, addTime }) => {
      // Relies on every invitee still being among the shop's customers. A missing one would make
      // the whole list fail.
      const { name, mobile, smallAvatar, py } = customers.get(customId)!
      const orders = brought.filter(({ buyerId }) => buyerId === customId)
      // The T makes the stored time a form that Date reads as local time. Full spans of 24 hours
      // are counted, not dates: 47 hours give 1.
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
  // Newest or highest come first unless 'asc' is asked for.
  const up = query.sortOrder === 'asc' ? 1 : -1
  rows.sort((a, b) => {
    const byField =
      query.sortField === 'commission'
        ? a.contribCommission - b.contribCommission
        : query.sortField === 'orderCount'
          ? a.contribOrderCount - b.contribOrderCount
          : 0
    // With no sort field, or between equal values, byField is 0 and the time of binding decides,
    // in the same direction.
    return up * (byField || a.addTime.localeCompare(b.addTime))
  })
  return paged(rows, query)
})

on(distributionApi.getDistributionReportStat, (query, { shop }) => {
  const { has } = period(query)
  // Filtered by the time of the order, as the list of orders is, so that both agree for the same
  // period.
  const rows = valid(dividendsOf(shop, () => true)).filter(({ orderTime }) => has(orderTime))
  const sum = (wanted: Dividend['state']) =>
    total(
      rows.filter(({ state }) => state === wanted),
      amountOf,
    )
  // Distributors are counted once each through the Set, however many orders they have. Invitations
  // and deposits go by their own addTime, not by that of an order.
  return {
    orderCount: rows.length,
    commissionAmount: total(rows, amountOf),
    distUserCount: new Set(rows.map(({ distId }) => distId)).size,
    inviteCount: invitees(shop).filter(({ addTime }) => has(addTime)).length,
    pendingAmount: sum('pending'),
    settledAmount: sum('settled'),
    depositAmount: total(
      payouts(shop).filter(({ addTime }) => has(addTime)),
      ({ amount }) => amount,
    ),
  }
})

/** Customers by number, and whether a search by name or phone number finds one. */
function people({ customers }: ShopBooks, search = '') {
  const keyword = search.trim()
  const byId = new Map(customers.map((customer) => [customer.id, customer]))
  const finds = (id: number) => {
    const customer = byId.get(id)
    // Without a keyword every id passes, even one with no customer behind it. With one, the
    // customer must exist to match.
    return !keyword || (!!customer && (nameMatches(customer, keyword) || customer.mobile.includes(keyword)))
  }
  return { byId, finds }
}

on(distributionApi.getDistributionShopDistList, (query, { shop }) => {
  const { has } = period(query)
  const { byId, finds } = people(shop, query.keyword)
  // The keyword is matched against the distributor, not against the buyer.
  const dividends = valid(dividendsOf(shop, ({ distId }) => finds(distId))).filter(({ orderTime }) => has(orderTime))
  const earners = grouped(dividends, ({ distId }) => distId)
  // A distributor who is no longer among the customers keeps the row, with an empty name and
  // picture, so that the sums still agree with the report.
  const rows = [...earners].map(([customId, brought]) => ({
    customId,
    smallAvatar: byId.get(customId)?.smallAvatar ?? '',
    name: byId.get(customId)?.name ?? '',
    orderCount: brought.length,
    commissionAmount: total(brought, amountOf),
  }))
  return paged(
    rows.sort((a, b) => b.commissionAmount - a.commissionAmount),
    query,
  )
})

on(distributionApi.getDistributionShopInviteList, (query, { shop }) => {
  const { has } = period(query)
  const { byId, finds } = people(shop, query.keyword)
  // Here the keyword is matched against the invited customer. The inviter is only looked up to be
  // shown.
  const rows = invitees(shop)
    .filter(({ customId, addTime }) => has(addTime) && finds(customId))
    .map(({ customId, distId, addTime: bindTime }) => ({
      customId,
      smallAvatar: byId.get(customId)?.smallAvatar ?? '',
      name: byId.get(customId)?.name ?? '',
      bindTime,
      inviterId: distId,
      inviterName: byId.get(distId)?.name ?? '',
      inviterMobile: byId.get(distId)?.mobile ?? '',
    }))
  // The times are text of fixed width, so comparing them as text orders them by time.
  return paged(
    rows.sort((a, b) => b.bindTime.localeCompare(a.bindTime)),
    query,
  )
})
