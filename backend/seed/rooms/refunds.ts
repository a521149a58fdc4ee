import { OrderStatus, PayWay } from '../../../src/records/order'
import type { Refund } from '../../../src/records/refund'
import { newestFirst } from '../../orders/orders'
import { refunds } from '../../orders/refund'
import { newId, type HeldOrder } from '../../shop'
import { nowText } from '../../time'
import { seed } from '../seeds'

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

seed('refunds', (shop) => {
  const order = newestFirst(shop.orders).find(
    ({ status, payWay, actPrice }) => status === OrderStatus.complete && payWay === PayWay.wechat && actPrice > 50,
  )
  if (order) refunds(shop).push(asked(order, '收到时有两支玫瑰折断了'))
})
