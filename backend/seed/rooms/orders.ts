/*
 * Plays 76 days of trade, oldest first, through the same functions that sell, ship, recharge and
 * cancel, each call inside at with its own moment. Customers pay in first, because a bill looks at
 * the balance to choose how it is paid. Each order is then billed, with its flowers bought in just
 * before, and moved on as far as its age allows. Special cases are laid over the recent orders at
 * the end, and a few counter sales of the last hour follow. The modules imported for their effect
 * run before this one, and the customers, goods, materials and red packets must be in the books.
 */
import { OrderStatus, PayWay, SendType } from '../../../src/records/order'
import { StockRecord } from '../../../src/records/stock'
import { $formatDate, day } from '../../../src/utils/date'
import { total } from '../../money/figures'
import { recharge } from '../../money/recharges'
import { cancelOrder, newestFirst } from '../../orders/orders'
import { payDebt } from '../../orders/payment'
import { callRunner, cancelRunner, runnerReports } from '../../orders/runners'
import { createOrder } from '../../orders/sale'
import { fetchOrder, reachOrder, sendOrder } from '../../orders/shipping'
import type { HeldOrder, ShopBooks } from '../../shop'
import { findMaterial, moveStems, salePrice } from '../../stock/stock'
import { at, now, timeText } from '../../time'
import { dateAgo, type Dice, earlierToday, minutesAgo } from '../random'
import { openWith, seed } from '../seeds'
import './customers'
import './goods'
import './materials'
import './platforms'
import './redPackets'

/**
 * Entries that stand more than once, such as the empty ones, are picked more often.
 */
const cards = ['生日快乐，天天开心！', '我爱你，一生一世。', '祝妈妈身体健康，笑口常开', '', '', '开业大吉，财源广进']
const remarks = [
  '',
  '',
  '',
  '包装要粉色的',
  '花要开一点的，晚上用',
  '到了先打电话，别按门铃',
  '不要百合，客人过敏；贺卡手写，字写大一点，另外多放一包保鲜剂',
]
const periods = ['09:30', '10:00', '11:00', '12:00', '14:00', '15:30', '17:00', '18:00']

/** Two months and more of trade: a few orders a day, most of all today and yesterday. */
const perDay = (daysBack: number): number => (daysBack === 0 ? 11 : daysBack === 1 ? 9 : daysBack < 8 ? 4 : 1)
/**
 * Recharges are dated from this day backwards, so that they lie before the first order, which
 * comes in the afternoon of this day.
 */
const firstDay = 75

/** Spread over the day, and not to the minute alike on days with a single order. */
const timeOf = (daysBack: number, index: number, count: number): Date =>
  daysBack
    ? dateAgo(daysBack, 9, (660 * (index + ((daysBack * 0.37) % 1))) / count)
    : earlierToday((index + 1) / (count + 1))

/** Most want their flowers later on the same day. What was ordered yesterday is for today, or it would be late by now. */
function wanted(daysBack: number, { pick }: Dice) {
  const ordered = now()
  // Times are compared as text, which works because they are padded to HH:mm. An order at 15:40
  // leaves 17:00 and 18:00 to choose from. After the last period, and for yesterday's orders, the
  // list is empty and the wish moves to the next day.
  const later = daysBack === 1 ? [] : periods.filter((period) => period > $formatDate(ordered, 'HH:mm'))
  return {
    reachDate: day(later.length ? ordered : new Date(ordered.getTime() + 24 * 3600_000)),
    reachPeriod: pick(later.length ? later : periods),
  }
}

/** The market brought just what a sale takes, so the shelves end up as the materials' list says. */
function buyIn(shop: ShopBooks, id: number, bundles: number) {
  // Sales count in bundles and stock in stems: 3 bundles at a ratio of 20 bring in 60 stems.
  const material = findMaterial(shop, id)
  moveStems(shop, material, bundles * material.ratio, {
    event: '早市进货',
    recordType: StockRecord.other,
    orderSn: '',
    relateName: '早市老周',
    staffName: shop.staff[0]!.name,
  })
}

function billOf(shop: ShopBooks, daysBack: number, luck: Dice) {
  const { between, chance, pick } = luck
  // Customers that are deleted or not passed get no orders.
  const customer = pick(shop.customers.filter(({ delStatus, passStatus }) => !delStatus && passStatus === 1))
  // The default customer gets no debt, whatever the die says.
  const owes = chance(0.18) && customer.id !== shop.info.defaultCustomId
  /** Who has paid in pays from it, as long as it lasts. */
  const hasPay = (price: number) => (customer.balance > price + 20 ? 4 : owes ? 2 : 1)
  // Repeated entries are weights: payWay 0 comes up three times in seven and picking up twice in
  // six. wanted reads the clock, so this has to run inside at.
  const common = {
    customId: customer.id,
    payWay: pick([0, 0, 0, 1, 1, 4, 5]),
    sendType: pick([
      SendType.own,
      SendType.pickUp,
      SendType.pickUp,
      SendType.runner,
      SendType.logistics,
      SendType.express,
    ]),
    ...wanted(daysBack, luck),
    remark: pick(remarks),
    cardInfo: pick(cards),
  }
  // About a third of the bills are for finished goods, with orderType 1 and property 0. The others
  // are for materials by the bundle, with orderType 2 and property 1.
  if (chance(0.35)) {
    // Goods that keep a stock of their own are left out, as nothing is bought in for this kind of
    // bill.
    const goods = pick(shop.goods.filter(({ priceType, stockSet, status }) => priceType && !stockSet && status))
    // Goods under 30 are sold by the handful, dearer ones singly.
    const num = goods.price < 30 ? between(5, 20) : 1
    const product = [{ productId: goods.id, num, property: 0 }]
    const sendCost = common.sendType === SendType.own ? 15 : ''
    const needWork = chance(0.4) ? 1 : 0
    return { ...common, hasPay: hasPay(num * goods.price), orderType: 1, product, sendCost, needWork }
  }
  // The map is keyed by material, so a flower drawn twice makes one line with the later number of
  // bundles. A bill has one to four lines.
  const lines = new Map(Array.from({ length: between(1, 4) }, () => [pick(shop.materials).id, between(1, 5)]))
  // Has to come before the sale is booked, and brings in the same bundles that product lists
  // below.
  for (const [id, bundles] of lines) buyIn(shop, id, bundles)
  const product = [...lines].map(([productId, bigNum]) => ({ productId, bigNum, smallNum: 0, property: 1 }))
  const price = total([...lines], ([id, bundles]) => bundles * salePrice(findMaterial(shop, id)))
  return { ...common, hasPay: hasPay(price), orderType: 2, product }
}

const ride = (shop: ShopBooks, order: HeldOrder, en_name: string) =>
  callRunner(shop, order, { en_name, name: '', price: 950, distance: 3400 })

/** Old orders have long arrived; of those of the last two days every third has left, and some are still on their way. */
function moveOn(shop: ShopBooks, order: HeldOrder, daysBack: number, index: number) {
  // For today and yesterday the indexes 0, 3, 6 and so on go on. An order wanted later than today
  // stays as it is.
  if ((daysBack < 2 && index % 3) || order.reachDate > day()) return
  // Covers orders that createOrder left in another state.
  if (order.status !== OrderStatus.waitSend) return
  const { name: staffName } = shop.staff[index % shop.staff.length]!
  // An order to be picked up is finished by this one step, so it returns before the delivery
  // steps.
  if (order.sendType === SendType.pickUp) return fetchOrder(order, staffName)
  if (order.sendType === SendType.runner) ride(shop, order, 'dada')
  else sendOrder(order, staffName)
  // Of today's orders that have left, those with an odd index, 3 and 9, stay on their way.
  if (!daysBack && index % 2) return
  reachOrder(order, staffName)
  // Debts older than 20 days are settled in full, and younger ones stay open so that some
  // customers still owe money.
  if (order.remainDebtPrice && daysBack > 20) payDebt(shop, order, order.remainDebtPrice, order.adminName)
}

/** What a florist meets now and then, put on orders that fit. */
function specialCases(shop: ShopBooks) {
  // The times are compared as text, from the start of the day two days back.
  const recent = shop.orders.filter(({ payStatus, addTime }) => payStatus === 1 && addTime > timeText(dateAgo(2, 0)))
  const waiting = recent.filter(({ status }) => status === OrderStatus.waitSend)

  // splice takes these orders out of waiting, so that no later case is put on an order that
  // already has a runner.
  const runners = waiting.splice(0, 4)
  // With fewer than four orders waiting some of these are undefined, hence the checks below. The
  // third one is skipped and stays just called.
  const [onTheWay, dispatched, , givenUp] = runners
  const platforms = ['shunfeng', 'dada', 'shansong', 'shunfeng']
  runners.forEach((order, index) => ride(shop, order, platforms[index]!))
  // Both reports go in one after the other, so the second builds on the state left by the first.
  if (onTheWay) for (const state of [30000, 50000]) runnerReports(shop, onTheWay, state)
  if (dispatched) dispatched.sendStatus = 20
  if (givenUp) cancelRunner(shop, givenUp)

  // Orders of every kind are waiting to be shipped.
  const kinds = Object.values(SendType)
  // Each of the last five orders with a position gets another kind, taken from the end of the
  // list. They stay in waiting, so a case below may fall on the same order.
  for (const order of waiting.filter(({ lat }) => lat).slice(-5)) order.sendType = kinds.pop()!

  // Three orders become group purchases 501 to 503 with the states 1 to 3, one each.
  const groups = waiting.splice(0, 3)
  groups.forEach((order, index) =>
    Object.assign(order, { fromType: 2, groupBuyId: 501 + index, groupBuyStatus: index + 1 }),
  )

  // Debt and balance are left out, because these orders are rewritten as paid by WeChat in full,
  // which would not fit a customer's debt or used-up balance.
  const outside = waiting.filter(({ payWay }) => payWay !== PayWay.debt && payWay !== PayWay.balance).slice(0, 2)
  outside.forEach((order, index) => {
    const paid = { onlinePay: 2, payWay: PayWay.wechat, cash: 0, mainPay: order.orderPrice }
    Object.assign(order, { fromType: 4 + index, thirdSn: `3010${order.id}`, ...paid })
  })
}

/** Customers pay in ahead, by every channel, some got a little on top. */
function payAhead(shop: ShopBooks, { between, chance }: Dice) {
  const channels = [
    { payWay: 0 },
    { payWay: 0, online: true },
    { payWay: 4 },
    { payWay: 1 },
    { payWay: 1, online: true },
    { payWay: 5 },
    { payWay: 6, remark: '用礼品卡充值' },
  ]
  // The channel goes by the place in the whole list, so customers who are passed over use up a
  // channel too.
  shop.customers.forEach((customer, index) => {
    // The first customers, up to nine ids past the default one, pay in if they are vip, and of the
    // later ones about half do. The die is rolled for each vip, even where the id decides.
    if (!customer.vip || (chance(0.5) && customer.id > shop.info.defaultCustomId + 9)) return
    at(dateAgo(between(firstDay, firstDay + 30), 10, between(0, 59)), () => {
      const amount = between(2, 40) * 100
      // 80 on top for each full 1000: 2300 brings 160, and 900 brings nothing.
      const giveAmount = amount >= 1000 ? Math.floor(amount / 1000) * 80 : 0
      const channel = channels[index % channels.length]!
      recharge(shop, customer, { amount, giveAmount, ...channel, staffName: shop.staff[0]!.name })
    })
  })
}

/** Orders at the counter that still wait for their money, one that was given up, and one with a red packet. */
function counterToday(shop: ShopBooks) {
  // In a shop with one person the owner also does the assistant's work.
  const [owner, assistant = owner!] = shop.staff
  // Buys in the two bundles that it then sells. own is spread last, so a caller can replace hasPay
  // 0, which leaves the order unpaid.
  const bill = (productId: number, own: object) => {
    buyIn(shop, productId, 2)
    const product = [{ productId, bigNum: 2, smallNum: 0, property: 1 }]
    const common = {
      orderType: 2,
      product,
      sendType: 1,
      getGoods: 1,
      hasPay: 0,
      reachPeriod: $formatDate(now(), 'HH:mm'),
    }
    return createOrder(shop, assistant, { ...common, ...own })
  }
  // The ids below are counted from the first material, which relies on the list being numbered
  // without gaps.
  const first = shop.materials[0]!.id
  at(minutesAgo(25), () => bill(first, { customId: shop.customers[3]!.id }))
  at(minutesAgo(12), () => bill(first + 10, { customId: shop.info.defaultCustomId }))
  // The bill is written first and cancelled at the same moment, by the owner and not by the
  // assistant who wrote it.
  at(minutesAgo(40), () => cancelOrder(shop, bill(first + 14, {}), owner!.name))
  // A red packet with status 0 belongs to one customer, so the bill has to be in that customer's
  // name. Without such a packet this order is left out.
  const packet = shop.redPackets.find(({ status }) => status === 0)
  if (packet) {
    at(minutesAgo(8), () => bill(first + 1, { customId: packet.customId, hasPay: 1, hbId: packet.id, getGoods: 0 }))
  }
}

seed('orders', (shop, luck) => {
  payAhead(shop, luck)
  for (let daysBack = firstDay; daysBack >= 0; daysBack--) {
    const count = perDay(daysBack)
    for (let index = 0; index < count; index++) {
      // The bill is put together inside at as well, since the wished delivery time and the
      // purchase both depend on the clock.
      at(timeOf(daysBack, index, count), () => {
        const order = createOrder(shop, luck.pick(shop.staff), billOf(shop, daysBack, luck))
        moveOn(shop, order, daysBack, index)
      })
    }
  }
  // Has to wait until all days are played, as it picks from the finished list. The counter orders
  // come after it and so cannot be turned into special cases.
  specialCases(shop)
  counterToday(shop)
})

/**
 * Orders without items are passed over, because a page below reads the first item. If no order has
 * the status, the result is undefined and the callers throw.
 */
const newest = (shop: ShopBooks, status: number) =>
  newestFirst(shop.orders).find((order) => order.status === status && order.itemInfoList.length)!

const detail = (shop: ShopBooks) => ({ id: newest(shop, OrderStatus.complete).id })

const toPay = (shop: ShopBooks) => {
  const { id: orderId, actPrice, orderSn } = newest(shop, OrderStatus.waitPay)
  return { orderId, actPrice, orderSn }
}

openWith({
  '/admin/order/detail': detail,
  '/admin/order/info': detail,
  '/pagesOrder/detail': detail,
  '/admin/order/modify': (shop) => ({ id: newest(shop, OrderStatus.waitSend).id }),
  '/pagesOrder/select': (shop) => ({ id: newest(shop, OrderStatus.waitPay).id }),
  '/admin/order/itemOrder': (shop) => ({ productId: newest(shop, OrderStatus.complete).itemInfoList[0]!.itemId }),
  '/admin/billing/toPay': toPay,
  '/admin/billing/result': toPay,
})
