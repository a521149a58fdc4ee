import { hbApi } from '../../src/api/hb'
import { isFullyRefunded } from '../../src/records/order'
import { isUsable } from '../money/redPackets'
import { on, refuse, reply } from '../on'
import { findOrder, returnPacket } from '../orders/orders'

on(hbApi.getAvailableHb, ({ customId }, { shop }) =>
  shop.redPackets.filter((packet) => isUsable(packet, Number(customId))),
)

/** Gives a red packet back once its order is wholly refunded. */
on(hbApi.backHb, ({ id, orderId }, { shop }) => {
  const order = findOrder(shop, orderId)
  if (order.hbId !== Number(id)) refuse('当前订单无红包可退回')
  if (!isFullyRefunded(order)) refuse('订单全部退款才能退回')
  returnPacket(shop, order)
  return reply({ msg: '红包已退回' })
})
