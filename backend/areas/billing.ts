import { orderApi } from '../../src/api/order'
import { type BillReply, isFullyRefunded, OrderStatus, payWayText } from '../../src/records/order'
import { day } from '../../src/utils/date'
import { yuan } from '../../src/utils/money'
import { type Caller, on, refuse, reply } from '../on'
import { firstOf, isDone, once, short, tell } from '../once'
import { cancelOrder, findOrder, shopOfOrder } from '../orders/orders'
import { closeCharge, codePay, putOnAccount, settlePayment, shopPayWay, verifyCharge } from '../orders/payment'
import { printReceipt } from '../orders/receipt'
import { createOrder, pricesInQuestion, replaceItems, shopOf } from '../orders/sale'
import { shopsOf } from '../people/sessions'
import { type Account, type HeldOrder, type ShopBooks, state } from '../shop'
import { now } from '../time'

/** What has become of a bill that was booked before, for whoever sends another one under its name. */
function told({ info }: ShopBooks, order: HeldOrder): string {
  const { status, customId, customName, bookName, orderPrice, payWay, itemInfoList, goodsInfoList } = order
  const state = { [OrderStatus.waitPay]: '待付款', [OrderStatus.cancelled]: '已取消' }[status as number]
  // Strangers share one customer: they are known by the name that they gave, or by their flowers.
  const buyer = (customId === info.defaultCustomId && bookName) || customName
  const flowers = firstOf([...itemInfoList, ...goodsInfoList].map(({ name }) => name))
  return [`${short(buyer)} ¥${yuan(orderPrice)}`, state ?? payWayText(payWay), flowers].filter(Boolean).join('，')
}

const mostUnpaid = 3

const mostCancelled = 10

/**
 * An unpaid order keeps its flowers for a day. The shop can cancel three of a stranger's, but not sixty. And each one rings
 * in the shop, also when it is cancelled at once.
 */
function mayOrder(shop: ShopBooks, account: Account) {
  if (shopsOf(account).includes(shop)) return
  const own = state.shops.flatMap(({ staff }) => staff).filter(({ adminId }) => adminId === account.id)
  const unpaid = shop.orders.filter(
    ({ payStatus, fromType, adminId }) => payStatus !== 1 && fromType === 2 && own.some(({ id }) => id === adminId),
  )
  const cancelled = unpaid.filter(
    ({ status, addTime }) => status === OrderStatus.cancelled && addTime.startsWith(day(now())),
  )
  if (cancelled.length >= mostCancelled) refuse(`您今天已取消${mostCancelled}单，请联系店家下单`)
  if (unpaid.filter(({ status }) => status === OrderStatus.waitPay).length >= mostUnpaid)
    refuse(`您在这家店有${mostUnpaid}单还没付款，请先联系店家收款或取消`)
}

on(orderApi.createOrder, (bill, caller): BillReply => {
  const shop = shopOf(bill, caller.shop)
  const diff = isDone(caller, bill.requestId) ? [] : pricesInQuestion(shop, bill)
  if (diff.length) return { respondType: 'priceError', diff }

  const booked = once(caller, bill.requestId, () => {
    mayOrder(shop, caller.account)
    const { id } = createOrder(shop, caller.staff, bill)
    return { id, ...(Number(bill.needPrint) === 1 && printReceipt(shop, findOrder(shop, id))) }
  })
  const order = findOrder(shop, booked.id)
  const { id, orderSn, actPrice, status } = order
  tell(caller, bill.requestId, told(shop, order), status !== OrderStatus.cancelled && !isFullyRefunded(order))
  return { ...booked, orderId: id, orderSn, actPrice, status }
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

/** An order on which something else than a pay code decides. */
function afterCharge(id: unknown, { shop, staff }: Pick<Caller, 'shop' | 'staff'>): HeldOrder {
  const order = findOrder(shop, id)
  closeCharge(shop, order, staff.name)
  return order
}

on(orderApi.debtPay, ({ id }, caller) => putOnAccount(caller.shop, afterCharge(id, caller), caller.staff.name))
on(orderApi.hasPay, ({ id, payWay }, caller) => {
  const order = afterCharge(id, caller)
  const { shop, staff } = caller
  settlePayment(shop, order, { paid: order.mainPay, payWay: shopPayWay(payWay), staffName: staff.name })
})
on(orderApi.cancelOrder, ({ id }, caller) => {
  // Customers can cancel what they have ordered: unpaid, it holds the shop's flowers.
  const shop = shopOfOrder(id, caller)
  const order = afterCharge(id, { ...caller, shop })
  cancelOrder(shop, order, caller.staff.name)
  return reply({ msg: '取消成功', data: { cash: order.cash } })
})

on(orderApi.chooseOrderProductApi, ({ id, product }, caller) =>
  replaceItems(caller.shop, afterCharge(id, caller), product, caller.staff.name),
)
