import { refundApi } from '../../src/api/refund'
import { OrderStatus, PayWay } from '../../src/records/order'
import type { Refund } from '../../src/records/refund'
import { total } from '../money/figures'
import { paged, period } from '../lists'
import { on } from '../on'
import { newestFirst } from '../orders/orders'
import { newId, stored, type HeldOrder, type ShopBooks } from '../shop'
import { nowText } from '../time'

/** A customer of the online shop asks for money back. */
function asked({ id, orderSn, customId, customName, payWay, onlinePay }: HeldOrder, remark: string): Refund {
  const refundId = newId()
  return {
    id: refundId,
    refundSn: `TK${refundId}`,
    orderSn,
    orderId: id,
    customId,
    customName,
    refundPrice: 20,
    refundType: 2,
    status: 0,
    payWay,
    onlinePay,
    hasReturn: 0,
    returnBalance: 0,
    couldReturn: 1,
    sameDay: 1,
    remark,
    rejectReason: '',
    shopAdminName: '',
    addTime: nowText(),
    passTime: '',
    smallImgList: [],
    bigImgList: [],
  }
}

const refunds = stored('refunds', ({ orders }: ShopBooks): Refund[] =>
  newestFirst(orders)
    .filter(
      ({ status, payWay, actPrice }) => status === OrderStatus.complete && payWay === PayWay.wechat && actPrice > 50,
    )
    .slice(0, 1)
    .map((order) => asked(order, '收到时有两支玫瑰折断了')),
)

on(refundApi.refundList, (query, { shop }) => {
  const { orderSn, customId, startTime, endTime } = query
  const { has } = period({ searchTime: query.refundSearchTime, startTime, endTime })
  const matches = (wanted: string | undefined, value: number) => Number(wanted ?? -1) === -1 || Number(wanted) === value
  const found = refunds(shop).filter(
    (refund) =>
      (!orderSn || refund.orderSn === orderSn) &&
      (!Number(customId) || refund.customId === Number(customId)) &&
      matches(query.status, refund.status) &&
      matches(query.sameDay, refund.sameDay) &&
      has(refund.addTime),
  )
  return { ...paged(newestFirst(found), query), totalRefundPrice: total(found, ({ refundPrice }) => refundPrice) }
})
