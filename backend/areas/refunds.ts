import { orderApi } from '../../src/api/order'
import { refundApi } from '../../src/api/refund'
import type { RefundLine, ShownRefundLine } from '../../src/records/refund'
import { total } from '../money/figures'
import { findCustomer } from '../money/ledger'
import { paged, period } from '../lists'
import { on, reply } from '../on'
import { once, short } from '../once'
import {
  creditRefund,
  findRefund,
  markReturned,
  passRefund,
  refundByShop,
  refundFreely,
  rejectRefund,
  replyOf,
  sameDayOf,
} from '../orders/afterSale'
import { findOrder, newestFirst, orderName } from '../orders/orders'
import { isLaterDay, refunds } from '../orders/refund'

on(refundApi.refundList, (query, { shop }) => {
  const { orderSn, customId, startTime, endTime } = query
  const { has } = period({ searchTime: query.refundSearchTime, startTime, endTime })
  const matches = (wanted: string | undefined, value: number) => Number(wanted ?? -1) === -1 || Number(wanted) === value
  const found = refunds(shop).filter(
    (refund) =>
      (!orderSn || refund.orderSn === orderSn) &&
      (!Number(customId) || refund.customId === Number(customId)) &&
      matches(query.status, refund.status) &&
      matches(query.sameDay, sameDayOf(shop, refund)) &&
      has(refund.addTime),
  )
  const page = paged(newestFirst(found), query)
  const list = page.list.map((refund) => ({ ...refund, sameDay: sameDayOf(shop, refund) }))
  return { ...page, list, totalRefundPrice: total(found, ({ refundPrice }) => refundPrice) }
})

/** Pages know a line by two names. */
const shownLine = (line: RefundLine): ShownRefundLine => {
  const { unitPrice: xhUnitPrice, num: xhNum, unitName: xhUnitName, price: xhPrice } = line
  return { ...line, xhUnitPrice, xhNum, xhUnitName, xhPrice }
}

on(refundApi.refundDetail, ({ id }, { shop }) => {
  const refund = findRefund(shop, id)
  const { lines, ...held } = refund
  const info = { ...held, sameDay: sameDayOf(shop, refund) }
  const of = (property: number) => lines.filter((line) => line.property === property).map(shownLine)
  return { info, itemList: of(1), goodsList: of(0), productList: lines, remark: info.remark }
})

on(refundApi.checkNextDayEligible, ({ orderId }, { shop }) => {
  const order = findOrder(shop, orderId)
  return { ok: isLaterDay(order), orderCleared: order.debtPaid && !order.remainDebtPrice ? 1 : 0 }
})

on(orderApi.refund, ({ requestId, ...asked }, caller) =>
  once(
    caller,
    requestId,
    () => replyOf(caller.shop, refundByShop(caller.shop, asked as any, caller.staff.name)),
    (said) => `退款 ${orderName(findOrder(caller.shop, asked.id))} ${said}`,
  ),
)

on(refundApi.createFreeRefund, ({ requestId, ...asked }, caller) => {
  const { shop, staff } = caller
  function payBack() {
    const refund = refundFreely(shop, asked, staff.name)
    return { ...replyOf(shop, refund), orderSn: refund.refundSn }
  }
  return once(caller, requestId, payBack, (said) => `退款 ${short(findCustomer(shop, asked.customId).name)} ${said}`)
})

on(refundApi.passRefund, ({ requestId, id }, caller) => {
  const { shop, staff } = caller
  const refund = findRefund(shop, id)
  function pass() {
    passRefund(shop, refund, staff.name)
    return reply({ msg: '已通过', data: replyOf(shop, refund) })
  }
  return once(caller, requestId, pass, () => `退款 ${short(refund.customName)} ¥${refund.refundPrice}`)
})

on(refundApi.rejectRefund, ({ id, rejectReason }, { shop, staff }) => {
  rejectRefund(shop, id, rejectReason, staff.name)
  return reply({ msg: '已驳回' })
})

on(refundApi.markHasReturn, ({ id }, { shop }) => {
  markReturned(shop, id)
  return { hasReturn: 1, returnBalance: 0 }
})

on(refundApi.returnBalance, ({ requestId, id }, caller) => {
  const { shop, staff } = caller
  const { customName, due } = findRefund(shop, id)
  function credit() {
    const { balance } = creditRefund(shop, id, staff.name)
    return { returnBalance: 1, hasReturn: 0, customBalance: balance }
  }
  return once(caller, requestId, credit, () => `返充余额 ${short(customName)} ¥${due}`)
})
