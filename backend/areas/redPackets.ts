import { hbApi } from '../../src/api/hb'
import { isFullyRefunded } from '../../src/records/order'
import { on, refuse, reply } from '../on'
import { findOrder, returnPacket } from '../orders'

/** What a customer can use now; the bill itself looks at the least consumption. */
on(hbApi.getAvailableHb, ({ customId }, { shop }) => {
  const now = Date.now() / 1000
  return shop.redPackets.filter(
    (packet) =>
      packet.customId === Number(customId) && packet.status === 0 && packet.beginTime <= now && packet.endTime > now,
  )
})

/** Gives a red packet back once its order is wholly refunded. */
on(hbApi.backHb, ({ id, orderId }, { shop }) => {
  const order = findOrder(shop, orderId)
  if (order.hbId !== Number(id)) refuse('当前订单无红包可退回')
  if (!isFullyRefunded(order)) refuse('订单全部退款才能退回')
  returnPacket(shop, order)
  return reply({ msg: '红包已退回' })
})
