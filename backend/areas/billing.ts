import { orderApi } from '../../src/api/order'
import type { BillReply } from '../../src/records/order'
import { type Caller, listOf, on, reply } from '../on'
import { isDone, once } from '../once'
import { cancelOrder, findOrder } from '../orders/orders'
import { closeCharge, codePay, putOnAccount, settlePayment, shopPayWay, verifyCharge } from '../orders/payment'
import { printReceipt } from '../orders/receipt'
import { createOrder, pricesInQuestion, replaceItems, shopOf } from '../orders/sale'
import type { HeldOrder } from '../shop'

/** What makes two bills the same sale: to whom, what, for how much, how it is paid and how it leaves the shop. */
const saleOf = ({ customId, goodsInfo, product, ...bill }: any) => {
  const { hasPay, payWay, cash, modifyPrice, sendType, num, unitGoodsPrice } = bill
  // Cash beside a pay code is a part of the price; else it is what was handed over, with change to come.
  const way = Number(hasPay) === 1 ? payWay : Number(hasPay) === 0 && Number(cash)
  return JSON.stringify([
    Number(customId) || 0,
    [hasPay, way, modifyPrice && Number(modifyPrice), sendType, num, unitGoodsPrice],
    listOf(goodsInfo).map((line) => [line.goodsId, line.goodsStyleId, line.goodsNum].map(Number)),
    listOf(product).map((line) => [line.productId, line.bigNum, line.smallNum, line.num].map(Number)),
  ])
}

on(orderApi.createOrder, (bill, caller): BillReply => {
  const shop = shopOf(bill, caller.shop)
  const isKnown = isDone(caller, bill.requestId)
  const diff = isKnown ? [] : pricesInQuestion(shop, bill)
  if (diff.length) return { respondType: 'priceError', diff }

  const sale = saleOf(bill)
  const booked = once(caller, bill.requestId, () => ({ id: createOrder(shop, caller.staff, bill).id, sale }))
  const { id, orderSn, actPrice, status, customName, orderPrice, addTime, payWay } = findOrder(shop, booked.id)
  const known = isKnown && { known: { isSame: booked.sale === sale, customName, orderPrice, addTime, payWay } }
  const printed = Number(bill.needPrint) === 1 && printReceipt(shop, findOrder(shop, id))
  return { id, orderId: id, orderSn, actPrice, status, ...known, ...printed }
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
function afterCharge(id: unknown, { shop, staff }: Caller): HeldOrder {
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
  const order = afterCharge(id, caller)
  cancelOrder(caller.shop, order, caller.staff.name)
  return reply({ msg: '取消成功', data: { cash: order.cash } })
})

on(orderApi.chooseOrderProductApi, ({ id, product }, caller) =>
  replaceItems(caller.shop, afterCharge(id, caller), product, caller.staff.name),
)
