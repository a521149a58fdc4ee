import { orderApi } from '../../src/api/order'
import { notPaidTime, OrderStatus, payWayText } from '../../src/records/order'
import type { ScanPayment } from '../../src/records/scanPay'
import { yuan } from '../../src/utils/money'
import { paged } from '../lists'
import { on, refuse } from '../on'
import { once } from '../once'
import { refundByShop } from '../orders/afterSale'
import { findOrder, newestFirst, orderName } from '../orders/orders'
import { refundable, refunds } from '../orders/refund'
import type { HeldOrder, ShopBooks } from '../shop'

/** A payment to the shop's code is an order: here it is seen as the payment alone. */
function payment(order: HeldOrder): ScanPayment {
  const { id, orderSn, orderPrice: actPrice, tkPrice, nextDayTkPrice, payWay, customName, addTime } = order
  const status = order.payStatus === 1 ? 2 : order.status === OrderStatus.cancelled ? 3 : 1
  const payTime = order.payTime === notPaidTime ? '' : order.payTime
  return {
    id,
    orderSn,
    actPrice,
    tkPrice: yuan(tkPrice + nextDayTkPrice),
    status,
    payWay,
    customName,
    payTime,
    addTime,
  }
}

const findPaid = (shop: ShopBooks, id: unknown): HeldOrder => {
  const order = findOrder(shop, id)
  return order.byCode ? order : refuse('收款记录不存在')
}

on(orderApi.getScanPayList, ({ status, ...query }, { shop }) => {
  const wanted = Number(status) || 0
  const rows = newestFirst(shop.orders.filter(({ byCode }) => byCode)).map(payment)
  return paged(wanted ? rows.filter((row) => row.status === wanted) : rows, query)
})

on(orderApi.getScanPayDetail, ({ id }, { shop }) => {
  const order = findPaid(shop, id)
  const passed = refunds(shop).filter(({ orderId, status }) => orderId === order.id && status === 1)
  return {
    info: payment(order),
    refundList: newestFirst(passed).map(({ addTime, refundSn: orderSn, shopAdminName, remark, refundPrice }) => {
      return { addTime, orderSn, shopAdminName, remark, refundPrice }
    }),
    canRefundPrice: order.payStatus === 1 ? refundable(order) : 0,
    payWayName: order.payStatus === 1 ? payWayText(order.payWay) : '-',
  }
})

on(orderApi.scanPayRefund, ({ requestId, id, price, remark }, caller) =>
  once(
    caller,
    requestId,
    () => {
      const { shop, staff } = caller
      refundByShop(shop, { id: findPaid(shop, id).id, price, remark, refundType: 2 }, staff.name)
    },
    (said) => `退款 ${orderName(findPaid(caller.shop, id))} ${said}`,
  ),
)
