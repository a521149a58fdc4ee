import { refundApi } from '../../src/api/refund'
import { total } from '../money/figures'
import { paged, period } from '../lists'
import { on } from '../on'
import { newestFirst } from '../orders/orders'
import { refunds } from '../orders/refund'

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
