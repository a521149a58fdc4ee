/*
 * Shows a shop its settlement bills with suppliers, and cancels them. A bill is built up in
 * layers: the list row carries the price worked out by clearPrice, and the detail adds each
 * purchase and the sums over them. Signed-in calls search the caller's own shop, while the detail
 * can also be opened by salt, which searches all shops and gives outsiders a reduced copy.
 */
import { clearApi } from '../../src/api/clear'
import { finalPrice } from '../../src/records/purchase'
import type { ClearDetail, ClearOrder, ClearRow } from '../../src/records/supplierAccount'
import { yuan } from '../../src/utils/money'
import { paged } from '../lists'
import { total } from '../money/figures'
import { on, onOpen, refuse } from '../on'
import { findSupplier } from '../people/suppliers'
import { cancelClear, clearPrice, clears, clearsNow, findClear, type HeldClear } from '../purchases/clears'
import { findPurchase } from '../purchases/purchases'
import { showRow } from '../purchases/show'
import { type ShopBooks, state } from '../shop'

function showInList(shop: ShopBooks, bill: HeldClear): ClearRow {
  const { id, orderSn, addTime, status, staffName: operator } = bill
  const { name: ghsName, smallAvatar: ghsAvatar } = findSupplier(shop, bill.ghsId)
  return { id, orderSn, addTime, status, operator, realPrice: clearPrice(shop, bill), ghsName, ghsAvatar }
}

function showOrder(shop: ShopBooks, purchaseId: number): ClearOrder {
  const { id, orderSn, sendTime, actPrice, tkPrice, nextDayTkPrice, discountAmount, bigNum, smallNum } = showRow(
    shop,
    findPurchase(shop, purchaseId),
  )
  // Bills are matched by purchase id whatever their status, so a purchase billed again after a
  // cancelled bill lists both.
  const orderClearList = clears(shop)
    .filter(({ purchases }) => purchases.some((row) => row.id === id))
    .map((bill) => ({ clearId: bill.id, clearSn: bill.orderSn }))
  const amounts = { actPrice, tkPrice, nextDayTkPrice, discountAmount }
  return { id, orderSn, sendTime, ...amounts, bigNum, smallNum, orderClearList }
}

function showWhole(shop: ShopBooks, bill: HeldClear): ClearDetail {
  const row = showInList(shop, bill)
  const orderList = bill.purchases.map(({ id }) => showOrder(shop, id))
  // finalPrice is given a realPrice, which the order shown here lacks, so actPrice is passed under
  // that name.
  const prePrice = total(orderList, (order) => finalPrice({ ...order, realPrice: order.actPrice }))
  const { payWay, onlinePay, deadline, thirdPayNo = '' } = bill
  // The discount is what separates the orders' sum from the bill's price: 100 against 90 gives 10.
  // A price above the sum gives 0, not a negative discount.
  return {
    ...row,
    payWay,
    onlinePay,
    payRemark: '',
    deadline,
    clearStyle: 1,
    prePrice,
    discountAmount: Math.max(0, yuan(prePrice - row.realPrice)),
    remark: '',
    orderNum: orderList.length,
    orderList,
    thirdPayNo,
    balancePosted: 0,
  }
}

on(clearApi.getClearList, ({ ghsId, ...query }, { shop }) => {
  // A missing or zero ghsId lets the bills of all suppliers through.
  const bills = clearsNow(shop).filter((bill) => !ghsId || bill.ghsId === Number(ghsId))
  // toReversed copies, so the stored order stays as it is. Paging comes before showInList, so
  // prices are worked out for the rows of one page only.
  const page = paged(bills.toReversed(), query)
  return { ...page, list: page.list.map((bill) => showInList(shop, bill)) }
})

onOpen(clearApi.getDetail, ({ id, salt }, { shop: own }) => {
  // Without a salt the caller needs a shop of their own, and the bill is sought in that one alone.
  if (!salt) return own ? showWhole(own, findClear(own, id)) : refuse('结账单不存在')
  for (const shop of state.shops) {
    const bill = clearsNow(shop).find((row) => row.id === Number(id) && row.salt === salt)
    if (!bill) continue
    const whole = showWhole(shop, bill)
    // The bill's own shop gets the whole bill even when it comes by the salt.
    if (shop === own) return whole
    // The salt opens this bill alone, and only to read it.
    return {
      ...whole,
      readOnly: 1,
      clearStyle: 0,
      orderList: whole.orderList.map((order) => ({ ...order, orderClearList: [] })),
    }
  }
  return refuse('结账单不存在')
})

on(clearApi.cancel, ({ id }, { shop }) => cancelClear(findClear(shop, id)))

// The messaging platform's stand-in has sent the goods, and hears of no receipt.
on(clearApi.getWxShippingInfo, ({ id }, { shop }) => {
  // Called for its check alone: an id that is not among this shop's bills ends here instead of
  // getting an answer.
  findClear(shop, id)
  return { order: { order_state: 2 } }
})
