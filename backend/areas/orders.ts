import { orderApi } from '../../src/api/order'
import { orderItemApi } from '../../src/api/order-item'
import { settleApi } from '../../src/api/settle'
import { workApi } from '../../src/api/work'
import {
  type BillReply,
  isFulfillable,
  type OrderDetail,
  OrderStatus,
  sendStatusText,
  type SheetLine,
} from '../../src/records/order'
import { day } from '../../src/utils/date'
import { linesTotal } from '../orders/billLines'
import { paged, period } from '../lists'
import { type Caller, listOf, on, onOpen, refuse, reply } from '../on'
import {
  cancelOrder,
  changeDelivery,
  fetchOrder,
  findOrder,
  newestFirst,
  reachOrder,
  sendOrder,
  shipAll,
  showOrder,
} from '../orders/orders'
import { codePay, payDebt, putOnAccount, settlePayment, verifyCharge } from '../orders/payment'
import { nameMatches } from '../pinyin'
import { createOrder, makeTask, replaceItems } from '../orders/sale'
import { newId, state, type HeldOrder, type ShopBooks } from '../shop'
import { findMaterial, unitPrices } from '../stock/stock'

/** Orders of one customer that are to leave the shop on the same day can be made together. */
function together({ orders }: ShopBooks): Map<string, number[]> {
  const groups = new Map<string, number[]>()
  for (const { id, customId, reachDate, status } of orders) {
    if (!customId || status !== OrderStatus.waitSend) continue
    const key = `${customId} ${reachDate}`
    groups.set(key, [...(groups.get(key) ?? []), id])
  }
  return groups
}

function searched(shop: ShopBooks, orders: HeldOrder[], search: string): HeldOrder[] {
  const text = search.trim()
  if (!text) return orders
  const customers = new Set(shop.customers.filter((customer) => nameMatches(customer, text)).map(({ id }) => id))
  return orders.filter(
    ({ customId, customName, bookName, receiveUserName, receiveMobile, orderSn, sendNum, thirdSn }) =>
      customers.has(customId) ||
      [customName, bookName, receiveUserName].some((name) => name.includes(text)) ||
      [sendNum, orderSn, thirdSn].includes(text) ||
      (text.length >= 4 && (orderSn.endsWith(text) || receiveMobile.endsWith(text))),
  )
}

on(orderApi.getList, (query, { shop }) => {
  const { has } = period(query)
  const ids = listOf<string>(query.ids)
    .flatMap((text) => String(text).split(','))
    .map(Number)
  const staffId = Number(query.shopAdminId) || 0
  const customId = Number(query.customId) || 0
  const filtered = searched(shop, shop.orders, query.searchText ?? '').filter(
    (order) =>
      has(order.addTime) &&
      (!ids.length || ids.includes(order.id)) &&
      (!staffId || order.getStaffId === staffId) &&
      (!customId || order.customId === customId) &&
      // Orders that customers paid by scanning.
      (Number(query.repeat) !== 1 || order.onlinePay === 2),
  )
  const status = Number(query.status) || 0
  const page = paged(newestFirst(status ? filtered.filter((order) => order.status === status) : filtered), query)
  const groups = together(shop)
  const count = (wanted: number) => filtered.filter((order) => order.status === wanted).length
  return {
    ...page,
    list: page.list.map((order) => {
      const ids = groups.get(`${order.customId} ${order.reachDate}`) ?? []
      const one = order.status === OrderStatus.waitSend ? ids : []
      return { ...showOrder(shop, order), sameTimeIdsNum: one.length, sameTimeIds: one.join(',') }
    }),
    all: filtered.length,
    waitPay: count(OrderStatus.waitPay),
    waitSend: count(OrderStatus.waitSend),
    sending: count(OrderStatus.sending),
    complete: count(OrderStatus.complete),
  }
})

/** The order's flower materials as the sheet shows them, bundles and stems of one material on one line. */
function sheetLines(shop: ShopBooks, order: HeldOrder): SheetLine[] {
  const lines = new Map<number, SheetLine>()
  for (const { itemId, name, classId, smallCover, unitPrice, unitType, num } of order.itemInfoList) {
    const material = findMaterial(shop, itemId)
    const { ratio, bigUnit, smallUnit } = material
    const line = lines.get(itemId) ?? {
      id: itemId,
      classId,
      name,
      cover: smallCover,
      price: unitPrice,
      ...unitPrices(material),
      property: `${ratio}${smallUnit}/${bigUnit}`,
      ratio,
      bigUnit,
      smallUnit,
      bigNum: 0,
      smallNum: 0,
    }
    line[unitType ? 'smallPrice' : 'bigPrice'] = unitPrice
    line[unitType ? 'smallNum' : 'bigNum'] += num
    lines.set(itemId, line)
  }
  return [...lines.values()]
}

function detail(shop: ShopBooks, order: HeldOrder): OrderDetail {
  const product = sheetLines(shop, order)
  const sum = (field: 'bigNum' | 'smallNum') => product.reduce((total, line) => total + line[field], 0)
  const { status, payStatus } = order
  const totalPrice = linesTotal({ goodsInfoList: [], itemInfoList: order.itemInfoList })
  const button = (type: string, show: boolean) => ({ type, show: show ? 1 : 0, disable: 0 })
  return {
    ...showOrder(shop, order),
    product,
    // The stems' total is spelt so in this reply.
    productStat: { kind: product.length, bigNum: sum('bigNum'), smallNun: sum('smallNum'), totalPrice },
    expressProgress: order.sendStatus > -4 ? { progressName: sendStatusText(order.sendStatus) } : '',
    buttonList: [
      button('item', status === OrderStatus.waitPay && product.length > 0),
      button('selfGet', status === OrderStatus.waitSend),
      button('print', payStatus === 1),
      button('debtPay', status === OrderStatus.waitPay),
      button('hasPay', status === OrderStatus.waitPay),
      button('send', status === OrderStatus.waitSend),
    ],
  }
}

on(orderApi.getDetail, ({ id }, { shop, staff }) => {
  // Whoever orders at another shop, as its customer, sees what they have ordered.
  const isOwn = (row: HeldOrder) => row.id === Number(id) && row.fromType === 2 && row.adminId === staff.id
  const books = state.shops.find(({ orders }) => orders.some(isOwn)) ?? shop
  return detail(books, findOrder(books, id))
})

// Without a login the order's own key opens it; its number alone would lead anybody to names, phones and addresses.
onOpen(orderApi.getOrderInfo, ({ id, salt }, { shop }) => {
  for (const books of state.shops) {
    const order = books.orders.find((row) => row.id === Number(id))
    if (order && (books === shop || (salt && order.salt === salt))) return detail(books, order)
  }
  return refuse('订单不存在')
})

on(orderApi.createOrder, (bill, { shop, staff }): BillReply => {
  const { order, diff } = createOrder(shop, staff, bill)
  if (diff) return { respondType: 'priceError', diff }
  const { id, orderSn, actPrice, status } = order
  return { id, orderId: id, orderSn, actPrice, status }
})

on(orderApi.codePay, ({ id, authCode = '' }, { shop, staff }) => {
  const { msg, ...data } = codePay(shop, findOrder(shop, id), authCode.replace(/\s/g, ''), staff.name)
  return reply({ msg, data })
})

for (const endpoint of [orderApi.codePayVerify, orderApi.codePayCheck]) {
  on(endpoint, ({ id }, { shop, staff }) => {
    const { msg, ...data } = verifyCharge(shop, findOrder(shop, id), staff.name)
    return reply({ msg, data })
  })
}

/** An order on which something else than a pay code decides: first, what its customer has confirmed meanwhile counts. */
function afterCharge(id: unknown, { shop, staff }: Caller): HeldOrder {
  const order = findOrder(shop, id)
  verifyCharge(shop, order, staff.name)
  return order
}

on(orderApi.debtPay, ({ id }, caller) => putOnAccount(caller.shop, afterCharge(id, caller), caller.staff.name))
on(orderApi.hasPay, ({ id, payWay }, caller) =>
  settlePayment(caller.shop, afterCharge(id, caller), { payWay: Number(payWay) || 0, staffName: caller.staff.name }),
)
on(orderApi.cancelOrder, ({ id }, caller) => cancelOrder(caller.shop, afterCharge(id, caller), caller.staff.name))

on(orderApi.sendOrder, ({ id }, { shop }) => sendOrder(findOrder(shop, id)))
on(orderApi.fetchOrder, ({ id }, { shop }) => fetchOrder(findOrder(shop, id)))
on(orderApi.freeShipping, ({ id }, { shop }) => fetchOrder(findOrder(shop, id)))
on(orderApi.reachOrder, ({ id }, { shop }) => reachOrder(findOrder(shop, id)))

const shipped = (count: number) => (count ? reply({ msg: `已发货${count}单` }) : refuse('没有可以发货的订单'))

on(orderApi.batchFh, ({ ids = '' }, { shop }) => {
  const wanted = String(ids).split(',').map(Number)
  return shipped(shipAll(shop.orders.filter(({ id }) => wanted.includes(id))))
})
on(orderApi.batchFhAll, (_, { shop }) => shipped(shipAll(shop.orders)))

/** Pays off one order or several: `id` is a list of records such as [{"id":1024}]. */
on(settleApi.confirmSettle, ({ id, payWay }, { shop, staff }) => {
  const orders = listOf<{ id: number }>(id).map((row) => findOrder(shop, row.id))
  if (!orders.length) return refuse('请选择订单')
  const owed = orders.filter(({ remainDebtPrice }) => remainDebtPrice > 0)
  if (!owed.length) return refuse('订单已结清')
  const settleId = newId()
  const settleSn = `JZ${day().replace(/-/g, '')}${settleId}`
  for (const order of owed) {
    payDebt(shop, order, order.remainDebtPrice, staff.name)
    order.orderSettleList.push({ settleId, settleSn })
  }
  return { id: settleId, settleSn, payWay: Number(payWay) || 0 }
})

on(orderApi.updateOrder, ({ id, ...form }, { shop }) => changeDelivery(findOrder(shop, id), form))
on(orderApi.updateSheet, ({ id, ...form }, { shop }) => changeDelivery(findOrder(shop, id), form))

on(orderItemApi.getOrderInfoList, ({ productId, ...query }, { shop }) => {
  const id = Number(productId)
  const holding = shop.orders.filter(({ itemInfoList }) => itemInfoList.some(({ itemId }) => itemId === id))
  const page = paged(newestFirst(holding), query)
  return { ...page, list: page.list.map((order) => showOrder(shop, order)) }
})

on(orderApi.chooseOrderProductApi, ({ id, product }, caller) =>
  replaceItems(caller.shop, afterCharge(id, caller), product, caller.staff.name),
)

on(workApi.needWork, ({ id }, { shop }) => {
  const order = findOrder(shop, id)
  if (!isFulfillable(order)) return refuse(order.payStatus === 1 ? '拼团未成功不能制作' : '订单还没有付款')
  if (order.hasWork === 1) return refuse('已经通知过制作')
  makeTask(shop, order)
  return reply({ msg: '已通知制作' })
})

// No printer is bound to the demo shop; the app leads to the printer settings then.
on(orderApi.onlinePrintOrder, () => ({ hasNoPrint: 1 }))
