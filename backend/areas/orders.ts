/*
 * Finds orders for the order list, for a single order's page and for a flower's history, and
 * prints receipts. The list is narrowed step by step: search text, then period, staff, customer
 * and the like, then status, then the page. An order is shown in full to its own shop and in the
 * buyer's view to others, so the two lookups of a single order first settle whose books it is in.
 */
import { orderApi } from '../../src/api/order'
import { orderItemApi } from '../../src/api/order-item'
import { OrderStatus } from '../../src/records/order'
import { grouped, paged, period } from '../lists'
import { listOf, on, onOpen, refuse } from '../on'
import { findOrder, newestFirst, shopOfOrder } from '../orders/orders'
import { printReceipt } from '../orders/receipt'
import { showBuyer, showDetail, showOrder } from '../orders/show'
import { nameMatches } from '../pinyin'
import { state, type HeldOrder, type ShopBooks } from '../shop'

/** Orders of one customer that are to leave the shop on the same day can be made together. */
function together({ orders }: ShopBooks): Map<string, HeldOrder[]> {
  // Orders without a customer are left out; otherwise all of them for one day would fall into one
  // group.
  const waiting = orders.filter(({ customId, status }) => customId && status === OrderStatus.waitSend)
  // The key is customer and day, such as "12 2030-05-01". The order list builds the same key to
  // look a group up, so both must change together.
  return grouped(waiting, ({ customId, reachDate }) => `${customId} ${reachDate}`)
}

function searched(shop: ShopBooks, orders: HeldOrder[], search: string): HeldOrder[] {
  const text = search.trim()
  if (!text) return orders
  // Customers are matched by nameMatches once, up front; each order then only needs a look into
  // the set.
  const customers = new Set(shop.customers.filter((customer) => nameMatches(customer, text)).map(({ id }) => id))
  // Names match on any part, numbers only as a whole. The end of an order number or phone is
  // enough from four characters on, since fewer would fit too many orders.
  return orders.filter(
    ({ customId, customName, bookName, receiveUserName, receiveMobile, orderSn, sendNum, thirdSn }) =>
      customers.has(customId) ||
      [customName, bookName, receiveUserName].some((name) => name.includes(text)) ||
      [sendNum, orderSn, thirdSn].includes(text) ||
      (text.length >= 4 && (orderSn.endsWith(text) || receiveMobile.endsWith(text))),
  )
}

/** Showing an order takes its time, and everybody waits. */
const mostRows = 200

on(orderApi.getList, (query, { shop }) => {
  const { has } = period(query)
  // The ids may come as several values, as one text with commas, or mixed: ["1,2", "3"] becomes 1,
  // 2, 3.
  const ids = listOf<string>(query.ids)
    .flatMap((text) => String(text).split(','))
    .map(Number)
  // 0 means that no staff member was asked for, and the filter lets every order through.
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
  const rows = newestFirst(status ? filtered.filter((order) => order.status === status) : filtered)
  const page = paged(rows, query, mostRows)
  // Groups are made from all of the shop's orders, so an order on this page can point to ones that
  // the filters or the paging have left out.
  const groups = together(shop)
  // Counted before the status filter, so the numbers for the other statuses stay right while one
  // of them is selected.
  const count = (wanted: number) => filtered.filter((order) => order.status === wanted).length
  return {
    ...page,
    list: page.list.map((order) => {
      const group = groups.get(`${order.customId} ${order.reachDate}`) ?? []
      // An order already sent can share customer and day with waiting ones, so its status is
      // checked here. A waiting order that stands alone still counts itself: sameTimeIdsNum is 1.
      const one = order.status === OrderStatus.waitSend ? group : []
      const sameTimeIds = one.map(({ id }) => id).join(',')
      return { ...showOrder(shop, order), sameTimeIdsNum: one.length, sameTimeIds }
    }),
    all: filtered.length,
    waitPay: count(OrderStatus.waitPay),
    waitSend: count(OrderStatus.waitSend),
    sending: count(OrderStatus.sending),
    complete: count(OrderStatus.complete),
  }
})

on(orderApi.getDetail, ({ id }, caller) => {
  const books = shopOfOrder(id, caller)
  // The view depends on whose books hold the order, not on what was asked.
  return (books === caller.shop ? showDetail : showBuyer)(books, findOrder(books, id))
})

// Without a login the order's own key opens it; its number alone would lead anybody to names, phones and addresses.
onOpen(orderApi.getOrderInfo, ({ id, salt }, { shop }) => {
  for (const books of state.shops) {
    const order = books.orders.find((row) => row.id === Number(id))
    // Staff of the shop that holds the order need no key.
    if (order && books === shop) return showDetail(books, order)
    // A key must have been sent, so a missing one can't match an order that has none.
    if (order && salt && order.salt === salt) return showBuyer(books, order)
  }
  // A wrong key and an unknown number get the same answer.
  return refuse('订单不存在')
})

on(orderItemApi.getOrderInfoList, ({ productId, ...query }, { shop }) => {
  const id = Number(productId)
  // An order counts once, however many of its lines hold the flower.
  const holding = shop.orders.filter(({ itemInfoList }) => itemInfoList.some(({ itemId }) => itemId === id))
  const page = paged(newestFirst(holding), query)
  return { ...page, list: page.list.map((order) => showOrder(shop, order)) }
})

on(orderApi.onlinePrintOrder, ({ id }, { shop }) => printReceipt(shop, findOrder(shop, id)))
