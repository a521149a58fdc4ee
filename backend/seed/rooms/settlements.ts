/*
 * Builds up debts and the bills that collect them. One customer buys on account every week,
 * settles part of it, pays something on one order and is sent a bill twice; others get a single
 * debt. Debts are read again after the first settlement, as paid orders must not be billed anew.
 * Importing refunds registers its seed before this one.
 */
import { PayWay } from '../../../src/records/order'
import { endOpenBills, settlements } from '../../money/settlements'
import { payDebt } from '../../orders/payment'
import { createOrder } from '../../orders/sale'
import { newSettlement, settle } from '../../orders/settle'
import type { HeldOrder, ShopBooks } from '../../shop'
import { at, timeText } from '../../time'
import { dateAgo } from '../random'
import { openWith, seed } from '../seeds'
import './refunds'

/**
 * Works by what remains to be paid, so a partly paid order still counts.
 */
const debtsOf = (shop: ShopBooks, customId: number): HeldOrder[] =>
  shop.orders.filter((order) => order.customId === customId && order.remainDebtPrice > 0)

/** The hotel has flowers brought on account all month, and pays them with one bill. */
function hotel(shop: ShopBooks): number {
  const { id: customId } = shop.customers[2]!
  const staff = shop.staff[0]!
  // From 43 days ago and 500.5 down to yesterday and 380.5, each week 20 cheaper than the one
  // before.
  for (let week = 6; week >= 0; week--) {
    const bill = { zjGathering: 1, modifyPrice: 380.5 + 20 * week, customId, hasPay: 2, sendType: 1, getGoods: 1 }
    at(dateAgo(week * 7 + 1, 9, 12), () => createOrder(shop, staff, { ...bill, remark: '大堂花艺，每周更换' }))
  }
  return customId
}

seed('settlements', (shop) => {
  const staffName = shop.staff[0]!.name
  const customId = hotel(shop)
  const due = debtsOf(shop, customId)
  // The ids travel as JSON text, such as [{"id":7},{"id":8}].
  const ids = (orders: HeldOrder[]) => JSON.stringify(orders.map(({ id }) => ({ id })))
  at(dateAgo(12, 17, 30), () => settle(shop, { id: ids(due.slice(0, 3)), payWay: PayWay.bankCard }, staffName))

  // The first open order gets 200 paid on it and stays out of the bills below.
  const [partly, ...open] = debtsOf(shop, customId)
  at(dateAgo(2, 11), () => payDebt(shop, partly!, 200, staffName))
  const sent = { staffName, hasNoticeCustom: 1, remark: '请月底前结清，谢谢' }
  at(dateAgo(1, 10), () => newSettlement(shop, open.slice(0, 2), sent))
  // Ends the bill made above for these orders before a new one is made for the same two.
  endOpenBills(shop, open[0]!.id)
  // A negative number of days lies ahead: ten days from now, at 18:00.
  const deadline = timeText(dateAgo(-10, 18))
  at(dateAgo(0, 9), () => newSettlement(shop, open.slice(0, 2), { ...sent, deadline }))

  // Everybody who may buys something on account now and then.
  for (const [index, { id, debt, delStatus }] of shop.customers.entries()) {
    // Passes over customers who may not buy on account, are deleted, stand for walk-ins by default
    // or already owe something, and then keeps every third position.
    if (!debt || delStatus || id === shop.info.defaultCustomId || debtsOf(shop, id).length || index % 3) continue
    // Position 3 owes 39.5 since four days ago at 14:03.
    const bill = { zjGathering: 1, modifyPrice: 35 + index * 1.5, customId: id, hasPay: 2, sendType: 1, getGoods: 1 }
    at(dateAgo((index % 25) + 1, 14, index % 60), () => createOrder(shop, shop.staff[0]!, bill))
  }
})

/**
 * Relies on the hotel's second bill being the last one recorded.
 */
const hotelBill = (shop: ShopBooks) => settlements(shop).at(-1)!

openWith({
  '/admin/settle/list': (shop) => ({ customId: hotelBill(shop).customId }),
  '/admin/settle/detail': (shop) => ({ id: hotelBill(shop).id }),
  '/admin/order/debtList': (shop) => ({ id: hotelBill(shop).customId }),
  '/pagesArrears/details': (shop) => ({ id: hotelBill(shop).customId }),
})
