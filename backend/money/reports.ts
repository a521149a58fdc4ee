import { OrderStatus, orderSourceText } from '../../src/records/order'
import { finalPrice } from '../../src/records/purchase'
import { refundWayText } from '../../src/records/refund'
import type {
  Bought,
  Channel,
  FoundSum,
  Income,
  Profit,
  ReportQuery,
  SupplierSum,
  Sum,
  Trade,
  Waste,
} from '../../src/records/report'
import { yuan } from '../../src/utils/money'
import { period } from '../lists'
import { costOf } from '../orders/costs'
import { type HeldRefund, refunds } from '../orders/refund'
import { salesOf } from '../people/sales'
import { initials } from '../pinyin'
import { amountsOf, isCounted, isSameLine, purchases, type HeldLine, type HeldPurchase } from '../purchases/purchases'
import type { HeldOrder, ShopBooks } from '../shop'
import { writeOffs } from '../stock/losses'
import { paidOrders, total } from './figures'

/** The days of a report: today, unless others are asked for. */
export const daysOf = ({ searchTime, ...query }: ReportQuery) => period({ ...query, searchTime: searchTime || 'today' })

/** Sums rows by a key, in the order in which the keys come up. */
class Sums<Key> {
  private readonly sums = new Map<Key, Sum>()

  add(key: Key, name: string, amount: number, num = 1) {
    const sum = this.sums.get(key) ?? { name, num: 0, amount: 0 }
    this.sums.set(key, { name: sum.name, num: sum.num + num, amount: yuan(sum.amount + amount) })
  }

  /** Single stems are added up as fractions of a bundle before anything is rounded. */
  get rows(): Sum[] {
    return [...this.sums.values()].map((sum) => ({ ...sum, num: yuan(sum.num) }))
  }
}

const byAmount = <Row extends { amount: number }>(rows: Row[]): Row[] => rows.toSorted((a, b) => b.amount - a.amount)

/** The orders that count as sold on these days: by their payment, or by the moment at which they left the shop. */
export function soldOrders({ orders }: ShopBooks, query: ReportQuery): HeldOrder[] {
  const days = daysOf(query)
  if (query.timeType !== 'send') return paidOrders(orders, days)
  return orders.filter(({ payStatus, outTime }) => payStatus === 1 && outTime && days.has(outTime))
}

const sourceOf = ({ byCode, fromType }: HeldOrder): string => (byCode ? '收款码' : orderSourceText(fromType))

const contentOf = ({ goodsInfoList, itemInfoList }: HeldOrder): string =>
  goodsInfoList.length ? '花束商品' : itemInfoList.length ? '花材' : '直接收款'

/** What of an order was not paid in cash. */
const besideCash = ({ realPrice, cash }: HeldOrder): number => Math.max(0, yuan(realPrice - cash))

/** How the money of an order has come in. What was paid in cash beside it is a payment of its own. */
function paymentsOf(order: HeldOrder): { channel: string; amount: number }[] {
  const rest = besideCash(order)
  const cash = yuan(order.realPrice - rest)
  return [
    ...(order.mainPay || !order.cash ? [{ channel: refundWayText(order, '其它'), amount: rest }] : []),
    ...(order.cash ? [{ channel: '现金', amount: cash }] : []),
  ]
}

/** Payments to the shop's code for which somebody at the counter has booked a bill, too: each such bill counts once. */
function bookedTwice(orders: HeldOrder[]): number {
  const keyOf = (order: HeldOrder) => `${order.payTime.slice(0, 10)} ${besideCash(order)}`
  const bills = new Map<string, number>()
  for (const order of orders) {
    const isByHand = !order.byCode && order.onlinePay !== 2 && order.payWay < 2
    if (isByHand && besideCash(order)) bills.set(keyOf(order), (bills.get(keyOf(order)) ?? 0) + 1)
  }
  const twice = orders.filter((order) => {
    const left = order.byCode ? (bills.get(keyOf(order)) ?? 0) : 0
    if (left) bills.set(keyOf(order), left - 1)
    return left > 0
  })
  return total(twice, ({ realPrice }) => realPrice)
}

export function incomeOf(shop: ShopBooks, query: ReportQuery): Income {
  const orders = soldOrders(shop, query)
  const channels = new Sums<string>()
  const contents = new Map<string, Sums<string>>()
  const sources = new Map<string, Sums<string>>()
  for (const order of orders) {
    for (const { channel, amount } of paymentsOf(order)) {
      channels.add(channel, channel, amount)
      for (const [sums, name] of [
        [contents, contentOf(order)],
        [sources, sourceOf(order)],
      ] as const) {
        if (!sums.has(channel)) sums.set(channel, new Sums())
        sums.get(channel)!.add(name, name, amount)
      }
    }
  }
  const list = byAmount(channels.rows).map((row): Channel => ({
    ...row,
    class: contents.get(row.name)!.rows,
    category: sources.get(row.name)!.rows,
  }))
  return {
    list,
    totalIncome: total(orders, ({ realPrice }) => realPrice),
    payCodeIncome: bookedTwice(orders),
    staffAmountList: byAmount([...salesOf(orders, shop.staff).values()]).map(({ name: staffName, ...sum }) => ({
      staffName,
      ...sum,
    })),
  }
}

/** Passed refunds of these days. By the day of leaving, a refund never counts before the sale that it belongs to. */
function refundsOn(shop: ShopBooks, query: ReportQuery): HeldRefund[] {
  const { has } = daysOf(query)
  const passed = refunds(shop).filter(({ status }) => status === 1)
  if (query.timeType !== 'send') return passed.filter(({ passTime }) => has(passTime))
  const left = new Map(shop.orders.map(({ id, outTime }) => [id, outTime]))
  return passed.filter(({ orderId, passTime }) => {
    if (!orderId) return has(passTime)
    const outTime = left.get(orderId)
    return !!outTime && has(outTime > passTime ? outTime : passTime)
  })
}

/**
 * Income as the workbench has it, less what was sold had cost and what was given back later. Refunds of the day of the
 * sale have lowered the order itself; flowers that came back cost nothing.
 */
export function profitOf(shop: ShopBooks, query: ReportQuery): Profit {
  const { has } = daysOf(query)
  const sold = soldOrders(shop, query)
  const given = refundsOn(shop, query)
  const sources = new Sums<string>()
  for (const order of sold) sources.add(sourceOf(order), `${sourceOf(order)}收入`, order.realPrice)
  const price = (rows: typeof given) => total(rows, ({ refundPrice }) => refundPrice)
  const cost = yuan(total(sold, (order) => costOf(order)) - total(given, ({ cost: back = 0 }) => back))
  const income = sources.rows.map(({ name, amount }) => ({ name, amount }))
  // More may have come back than was sold.
  if (cost < 0) income.push({ name: '退货入库', amount: -cost })
  const expend = [
    { name: '商品成本', amount: Math.max(0, cost) },
    { name: '隔天退款', amount: price(given.filter(({ orderId, sameDay }) => orderId && !sameDay)) },
    { name: '无单退款', amount: price(given.filter(({ orderId }) => !orderId)) },
  ]
  const sum = (rows: { amount: number }[]) => total(rows, ({ amount }) => amount)
  const lost = writeOffs(shop).filter(({ addTime }) => has(addTime))
  return { income, expend, balance: yuan(sum(income) - sum(expend)), wastagePrice: total(lost, (row) => row.cost) }
}

/** Amounts less what came off all of them together, such as a discount: each bears its share, to the cent. */
function lessShares(amounts: number[], off: number): number[] {
  let open = total(amounts, (amount) => amount)
  let rest = Math.min(off, open)
  return amounts.map((amount) => {
    const share = open ? yuan((rest * amount) / open) : 0
    open = yuan(open - amount)
    rest = yuan(rest - share)
    return yuan(amount - share)
  })
}

/** What was paid for each of an order's flowers, beside its bouquets. Freight and packing are no flowers. */
function paidForFlowers({ goodsInfoList, itemInfoList, orderPrice, sendCost, packingFee }: HeldOrder): number[] {
  const prices = [...itemInfoList, ...goodsInfoList].map(({ price }) => price)
  const paid = Math.max(0, yuan(orderPrice - sendCost - packingFee))
  return lessShares(prices, Math.max(0, total(prices, (price) => price) - paid))
}

/** Flowers that were sold, less what has come back of them. */
export function flowersSold(shop: ShopBooks, query: ReportQuery): FoundSum[] {
  const flowers = new Map(shop.materials.map((material) => [material.id, material]))
  const sums = new Sums<number>()
  for (const order of soldOrders(shop, query)) {
    const paid = paidForFlowers(order)
    for (const [at, { itemId, name, num, refundNum = 0, unitType }] of order.itemInfoList.entries()) {
      const { ratio = 1, name: ownName = name } = flowers.get(itemId) ?? {}
      const left = num - refundNum
      sums.add(itemId, ownName, (paid[at]! * left) / num, unitType ? left / ratio : left)
    }
  }
  return byAmount(sums.rows.map(found))
}

const found = (sum: Sum): FoundSum => ({ ...sum, py: initials(sum.name) })

const boughtOn = (shop: ShopBooks, query: ReportQuery): HeldPurchase[] => {
  const { has } = daysOf(query)
  return purchases(shop).filter(({ payStatus, status, payTime, sendTime }) => {
    const time = query.timeType === 'send' ? sendTime : payTime
    return payStatus === 1 && status !== OrderStatus.cancelled && time && has(time)
  })
}

/**
 * What the lines of a purchase have cost, and how many bundles have stayed. A discount, and money that came back
 * for no flower in particular, come off all of them.
 */
function boughtLines(purchase: HeldPurchase): { line: HeldLine; num: number; amount: number }[] {
  const { product, claims, discountAmount, orderReachDiscountPrice } = purchase
  const counted = claims.filter(isCounted)
  const back = counted.flatMap(({ itemList }) => itemList)
  const lines = product.map((line) => {
    const own = back.filter((row) => isSameLine(row, line))
    const returned = total(own, ({ xhNum }) => xhNum)
    const refund = total(own, ({ xhNum, xhUnitPrice }) => xhNum * xhUnitPrice)
    const num = (line.xhNum - returned) / (line.xhUnitType ? line.ratio : 1)
    return { line, num, amount: yuan(line.totalPrice - refund) }
  })
  const off = discountAmount + orderReachDiscountPrice + total(counted, (row) => row.refundPrice)
  const returned = total(product, ({ totalPrice }) => totalPrice) - total(lines, ({ amount }) => amount)
  const amounts = lessShares(
    lines.map(({ amount }) => amount),
    yuan(off - returned),
  )
  return lines.map((row, at) => ({ ...row, amount: amounts[at]! }))
}

export function bySupplier(shop: ShopBooks, query: ReportQuery): SupplierSum[] {
  const names = new Map(shop.suppliers.map(({ id, name }) => [id, name]))
  const sums = new Sums<number>()
  for (const purchase of boughtOn(shop, query)) {
    for (const { num, amount } of boughtLines(purchase)) {
      sums.add(purchase.ghsId, names.get(purchase.ghsId) ?? '自行采购', amount, num)
    }
  }
  return byAmount(sums.rows.map((sum) => ({ ...found(sum), ghsName: sum.name })))
}

/** By the shop's own flowers, or by the names that the chosen supplier gives them. */
export function byFlower(shop: ShopBooks, query: ReportQuery, ghsId: number, bySuppliersNames: boolean): Bought {
  const names = new Map(shop.materials.map(({ id, name }) => [id, name]))
  const sums = new Sums<string>()
  for (const purchase of boughtOn(shop, query)) {
    if (ghsId && purchase.ghsId !== ghsId) continue
    for (const { line, num, amount } of boughtLines(purchase)) {
      const name = (ghsId && bySuppliersNames ? undefined : names.get(line.productId)) ?? line.name
      sums.add(name, name, amount, num)
    }
  }
  const list = byAmount(sums.rows.map(found))
  return { list, totalNum: total(list, ({ num }) => num), totalAmount: total(list, ({ amount }) => amount) }
}

/** By month, the newest first. */
export function wasteOf(shop: ShopBooks, query: ReportQuery): Waste {
  const { has } = period(query)
  const months = new Map<string, Waste['list'][number]>()
  for (const { addTime, num, cost, price = 0 } of writeOffs(shop)) {
    if (!has(addTime)) continue
    const time = addTime.slice(0, 7)
    const month = months.get(time) ?? { time, num: 0, cost: 0, price: 0 }
    months.set(time, {
      time,
      num: yuan(month.num + num),
      cost: yuan(month.cost + cost),
      price: yuan(month.price + price),
    })
  }
  const list = [...months.values()].toSorted((a, b) => b.time.localeCompare(a.time))
  return {
    list,
    totalNum: total(list, ({ num }) => num),
    totalCost: total(list, ({ cost }) => cost),
    totalPrice: total(list, ({ price }) => price),
  }
}

/** Sales and purchases of a few days, as the overview of the business names them. */
export function tradeOf(shop: ShopBooks, searchTime: string): Trade {
  const bought = boughtOn(shop, { searchTime })
  return {
    saleAmount: total(soldOrders(shop, { searchTime }), ({ realPrice }) => realPrice),
    purchaseNum: bought.length,
    purchaseAmount: total(bought, (purchase) => finalPrice(amountsOf(purchase))),
  }
}
