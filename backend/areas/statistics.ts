/*
 * Answers the requests for a shop's statistics. Importing the module registers the handlers; it
 * exports nothing. Most of them hand the query and the current shop to a report function and
 * return what it gives, while the main profile and the recharge summary are put together here from
 * the shop's books. Figures about money are registered through onMoney, those about production
 * through on, which leaves them open to staff without the finance right.
 */
import { rechargeApi } from '../../src/api/recharge'
import { statApi } from '../../src/api/stat'
import type { RechargeSum } from '../../src/records/report'
import { yuan } from '../../src/utils/money'
import { grouped, period } from '../lists'
import { total, totalDebt } from '../money/figures'
import { channelOf, recharges } from '../money/recharges'
import { byFlower, bySupplier, flowersSold, incomeOf, profitOf, tradeOf, wasteOf } from '../money/reports'
import { madeByStaff, madeOf, plantsOf } from '../money/production'
import { moneyIn } from '../money/shopMoney'
import { on, onMoney, refuse } from '../on'
import { ownShop } from '../people/shops'
import { runsShort } from '../stock/stock'

onMoney(statApi.getStatProfit, (query, { shop }) => profitOf(shop, query))
onMoney(statApi.getStatKdProfile, (query, { shop }) => incomeOf(shop, query))
onMoney(statApi.getStatItemProfit, (query, { shop }) => ({ list: flowersSold(shop, query) }))
onMoney(statApi.getStatCgGhsProfile, (query, { shop }) => ({ list: bySupplier(shop, query) }))
// The two supplier fields are taken out so that the rest of the query can go on as the report's
// own. A missing or non-numeric ghsId becomes 0.
onMoney(statApi.getStatCgItem, ({ ghsId, showGhsParam, ...query }, { shop }) =>
  byFlower(shop, query, Number(ghsId) || 0, Number(showGhsParam) === 1),
)
onMoney(statApi.getWaste, (query, { shop }) => wasteOf(shop, query))

onMoney(statApi.getKindLzStatProfit, (query, { shop }) => plantsOf(shop, query))
// What was made is for those who make it, too.
on(statApi.getKindStatProfit, (query, { shop }) => madeOf(shop, query))
on(statApi.getStatMake, (query, { shop }) => madeByStaff(shop, query))

onMoney(statApi.getMainProfile, ({ shopId }, { shop: current, account }) => {
  const shop = shopId ? ownShop(account, shopId) : current
  // The right is looked up among the staff of the shop asked for. That may be another shop than
  // the current one, and finance in one doesn't imply finance in the other.
  if (!shop.staff.find(({ adminId }) => adminId === account.id)?.finance) refuse('您没有这家门店的财务权限')
  // Stock below zero is left out, as it would otherwise lower the value of the flowers that are
  // there.
  const flowers = shop.materials.filter(({ delStatus, stems }) => !delStatus && stems > 0)
  const profit = (searchTime: string) => profitOf(shop, { searchTime }).balance
  // A negative supplier balance is a debt, and credit at one supplier doesn't offset debt at
  // another. Stock is kept in stems: 25 at a ratio of 10 count as 2 big and 5 small units, valued
  // at 2.5 times the cost.
  return {
    base: {
      balance: moneyIn(shop, 'balance'),
      mayGathering: totalDebt(shop),
      mayPay: total(shop.suppliers, ({ balance }) => Math.max(0, -balance)),
      stockCost: total(flowers, ({ stems, ratio, cost }) => (stems / ratio) * cost),
      stockBigNum: flowers.reduce((sum, { stems, ratio }) => sum + Math.trunc(stems / ratio), 0),
      stockSmallNum: flowers.reduce((sum, { stems, ratio }) => sum + (stems % ratio), 0),
      stockWarning: shop.materials.filter(runsShort).length,
      today: profit('today'),
      latestSeven: profit('last7Days'),
      latestThirty: profit('last30Days'),
    },
    more: {
      today: tradeOf(shop, 'today'),
      yesterday: tradeOf(shop, 'yesterday'),
      latestSeven: tradeOf(shop, 'last7Days'),
      latestThirty: tradeOf(shop, 'last30Days'),
    },
  }
})

/**
 * The order here is that of channelList. A key returned by channelOf but absent here would drop
 * its rows from that list, though they still count in the summary.
 */
const channelNames: Record<string, string> = {
  online_0: '线上微信',
  online_1: '线上支付宝',
  pay_0: '线下微信',
  pay_1: '线下支付宝',
  pay_4: '现金',
  pay_5: '银行卡',
  other: '其它',
}

type Rows = ReturnType<typeof recharges>

/**
 * Refund amounts are expected as positive numbers and subtracted at the end: 120.5 paid and 20
 * refunded give a realAmount of 100.5.
 */
function sumOf(rows: Rows): RechargeSum {
  const [paid, back] = [rows.filter(({ isRefund }) => !isRefund), rows.filter(({ isRefund }) => isRefund)]
  const [rechargeAmount, reduceAmount] = [paid, back].map((some) => total(some, ({ amount }) => amount)) as [
    number,
    number,
  ]
  const counts = { rechargeCount: paid.length, reduceCount: back.length }
  return { rechargeAmount, reduceAmount, ...counts, realAmount: yuan(rechargeAmount - reduceAmount) }
}

onMoney(rechargeApi.rechargeStat, ({ searchTime = 'today', ...query }, { shop }) => {
  const { has } = period({ ...query, searchTime })
  const rows = recharges(shop).filter(({ addTime }) => has(addTime))
  // Customers without a name appear by their mobile; an id no longer among the customers gets an
  // empty name below.
  const names = new Map(shop.customers.map(({ id, name, mobile }) => [id, name || mobile]))
  const customers = grouped(rows, ({ customId }) => customId)
  const byAmount = <Row extends RechargeSum>(sums: Row[]) => sums.toSorted((a, b) => b.realAmount - a.realAmount)
  return {
    summary: sumOf(rows),
    channelList: Object.entries(channelNames).flatMap(([channelKey, name]) => {
      // A channel without rows in the period is left out instead of being listed with zeros.
      const own = rows.filter((row) => channelOf(row) === channelKey)
      return own.length ? [{ name, channelKey, ...sumOf(own) }] : []
    }),
    customerList: byAmount(
      [...customers].map(([customId, own]) => ({ customId, name: names.get(customId) ?? '', ...sumOf(own) })),
    ),
  }
})
