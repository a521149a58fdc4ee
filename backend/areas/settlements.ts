/*
 * Takes in what customers owe and shows who owes it. Orders are paid off either with a settlement
 * bill or as a plain collection of debts, and both go through once with a requestId, so a repeated
 * request doesn't pay twice. The debt lists are worked out from each order's remainDebtPrice
 * whenever they are asked for. A bill is open at status 1, settled at 2 and cancelled at 3, and
 * only an open one can be cancelled here.
 */
import { customApi } from '../../src/api/custom'
import { orderApi } from '../../src/api/order'
import { settleApi } from '../../src/api/settle'
import type { Debtor, DebtOrder, Settlement } from '../../src/records/settlement'
import { yuan } from '../../src/utils/money'
import { found, paged, period } from '../lists'
import { total } from '../money/figures'
import { findCustomer } from '../money/ledger'
import { settlements, type HeldSettlement } from '../money/settlements'
import { listOf, on, refuse } from '../on'
import { once } from '../once'
import { findOrder, newestFirst, orderName } from '../orders/orders'
import { collectDebts, settle } from '../orders/settle'
import { nameMatches } from '../pinyin'
import type { HeldOrder, ShopBooks } from '../shop'
import { shopTitle } from './shop'

/** Whose orders were paid, and which. */
function paidOff(shop: ShopBooks, ids: unknown): string {
  const orders = listOf(ids).map(({ id }) => findOrder(shop, id))
  // One order gives just its name; three give the first one's name and 等3笔. The list must hold at
  // least one order.
  return orderName(orders[0]!) + (orders.length > 1 ? `等${orders.length}笔` : '')
}

// The requestId is split off so that settle gets the form alone. The answer is cut down to three
// fields, and a repeat gets the same three.
on(settleApi.confirmSettle, ({ requestId, ...paid }, caller) =>
  once(
    caller,
    requestId,
    () => {
      const { id, settleSn, payWay } = settle(caller.shop, paid, caller.staff.name)
      return { id, settleSn, payWay }
    },
    (said) => `结清 ${paidOff(caller.shop, paid.id)} ${said}`,
  ),
)

// Pays the same kind of order list as confirmSettle, but through collectDebts, which writes no
// bill.
on(customApi.clearOrderApi, ({ requestId, ...paid }, caller) =>
  once(
    caller,
    requestId,
    () => collectDebts(caller.shop, paid, caller.staff.name),
    (said) => `收款 ${paidOff(caller.shop, paid.id)} ${said}`,
  ),
)

const owing = ({ remainDebtPrice }: HeldOrder) => remainDebtPrice > 0
const owed = (orders: HeldOrder[]) => total(orders, ({ remainDebtPrice }) => remainDebtPrice)

/**
 * The original debt isn't stored: it is what remains plus what has been paid. With 20 left and 10
 * paid, debtPrice is 30. An order on which nothing was paid yet has no debtPaid and counts as 0.
 */
const debtOrder = (order: HeldOrder): DebtOrder => {
  const { id, orderSn, addTime, orderPrice: actPrice, remainDebtPrice, debtPaid: hasPayDebt = 0 } = order
  return { id, orderSn, addTime, actPrice, remainDebtPrice, hasPayDebt, debtPrice: yuan(remainDebtPrice + hasPayDebt) }
}

// The customer is looked up first, and its own id is compared with the orders', as a strict
// comparison would miss an id sent as text. The count and the amount cover all orders in the
// period; just the list is cut to a page.
on(orderApi.getDebtOrderList, ({ id, ...query }, { shop }) => {
  const { id: customId, name, mobile, avatar: smallAvatar } = findCustomer(shop, id)
  const { has } = period(query)
  const orders = shop.orders.filter((order) => order.customId === customId && owing(order) && has(order.addTime))
  const page = paged(newestFirst(orders), query)
  return {
    ...page,
    list: page.list.map(debtOrder),
    customInfo: { id: customId, name, mobile, smallAvatar },
    num: orders.length,
    totalAmount: owed(orders),
  }
})

on(customApi.getDebtListApi, ({ name, ...query }, { shop, staff }) => {
  const debts = new Map<number, number>()
  // One pass over the owing orders gives each customer's sum, so the customers needn't search the
  // orders one by one. A debt whose customId belongs to no customer appears neither in the list
  // nor in the total.
  for (const { customId, remainDebtPrice } of shop.orders.filter(owing)) {
    // Each step goes through yuan because sums of decimals drift: 0.1 + 0.2 is
    // 0.30000000000000004. Two orders of 10 and 20.5 take the entry from 0 to 10 and then to 30.5.
    debts.set(customId, yuan((debts.get(customId) ?? 0) + remainDebtPrice))
  }
  // A missing or blank name leaves the list unfiltered.
  const text = (name ?? '').trim()
  const debtors = shop.customers
    .filter((customer) => debts.has(customer.id) && (!text || nameMatches(customer, text)))
    .map(({ id, name, avatar: smallAvatar, mobile }): Debtor => {
      return { id, name, smallAvatar, mobile, remainDebtAmount: debts.get(id)! }
    })
    .sort((a, b) => b.remainDebtAmount - a.remainDebtAmount)
  // Whoever collects a debt has to see it; what the shop is owed altogether is its owner's business.
  const debtAmount = staff.finance ? total(debtors, ({ remainDebtAmount }) => remainDebtAmount) : undefined
  // The debtors are sorted before they are paged, so the first page holds the largest debts. The
  // count and the amount follow the name filter but not the page.
  return { ...paged(debtors, query), customNum: debtors.length, debtAmount }
})

const findSettlement = (shop: ShopBooks, id: unknown) => found(settlements(shop), id, '结账单不存在')

/**
 * Turns a stored bill into what the app shows. Amounts of 10 and 20.5 give a prePrice of 30.5, and
 * a discount of 0.5 makes the realPrice 30. The stored orders are taken out of the common fields,
 * so just their number goes along.
 */
function shown(shop: ShopBooks, bill: HeldSettlement): Settlement {
  const { settleSn: orderSn, staffName: hdStaffName, orders, ...common } = bill
  const customer = findCustomer(shop, bill.customId)
  const prePrice = total(orders, ({ amount }) => amount)
  const realPrice = yuan(prePrice - bill.discountAmount)
  return {
    ...common,
    orderSn,
    hdStaffName,
    customName: customer.name,
    customMobile: customer.mobile,
    hdShopName: shopTitle(shop),
    num: orders.length,
    orderNum: orders.length,
    actPrice: realPrice,
    prePrice,
    realPrice,
  }
}

on(settleApi.getList, ({ customId, ...query }, { shop }) => {
  const bills = settlements(shop).filter((bill) => bill.customId === Number(customId))
  const page = paged(newestFirst(bills), query)
  // Open and cancelled bills stay in the list, but their money hasn't come in, so they don't count
  // towards the total.
  const settled = bills.filter(({ status }) => status === 2).map((bill) => shown(shop, bill))
  return {
    ...page,
    list: page.list.map((bill) => shown(shop, bill)),
    totalAmount: total(settled, ({ realPrice }) => realPrice),
  }
})

on(settleApi.getSettleDetail, ({ id }, { shop }) => {
  const bill = findSettlement(shop, id)
  // The amount is the one held in the bill, while number and payment time are read from the order
  // as it is now.
  const orderList = bill.orders.map(({ id: orderId, amount: actSettleAmount }) => {
    const { orderSn, payTime } = findOrder(shop, orderId)
    return { id: orderId, orderSn, payTime, actSettleAmount }
  })
  return { ...shown(shop, bill), orderList }
})

on(settleApi.cancelSettle, ({ id }, { shop }) => {
  const bill = findSettlement(shop, id)
  // refuse ends the call, so a settled bill can't turn into a cancelled one, and a second
  // cancelling gets its own message.
  if (bill.status !== 1) refuse(bill.status === 2 ? '账单已结清，不能取消' : '账单已取消')
  bill.status = 3
})
