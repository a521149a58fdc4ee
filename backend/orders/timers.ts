import { OrderStatus } from '../../src/records/order'
import type { AutoShipRow } from '../../src/records/shop'
import { every, state, stored } from '../shop'
import { cancelOrder } from './orders'
import { verifyCharge } from './payment'
import { shipAll } from './shipping'

const kinds = ['送货上门', '到店自取', '跑腿', '物流', '快递']

/** The demo shop ships by hand, so that there is something to ship. */
export const autoShipRows = stored('autoShipHours', (): AutoShipRow[] =>
  kinds.map((name, sendType) => ({ sendType, name, hours: 0 })),
)

/** Ships what has been paid for as long as its shop has set for orders of its kind. */
export function shipDue(now = Date.now()) {
  for (const shop of state.shops) {
    const hours = new Map(autoShipRows(shop).map((row) => [row.sendType, Number(row.hours)]))
    const isDue = (sendType: number, payTime: string) => {
      const wanted = hours.get(sendType)
      return wanted && now - Date.parse(payTime) >= wanted * 3600_000
    }
    const due = shop.orders.filter(
      ({ status, sendType, payTime }) => status === OrderStatus.waitSend && isDue(sendType, payTime),
    )
    shipAll(due, '自动发货')
  }
}

/** Gives up what customers have ordered themselves and never paid for. The shop's own unpaid bills stay. */
export function cancelOverdue(now = Date.now()) {
  for (const shop of state.shops) {
    const overdue = shop.orders.filter(
      ({ status, fromType, byCode, deadline }) =>
        // Theirs come from the online shop, which has the number 2, or by the shop's pay code.
        status === OrderStatus.waitPay && (fromType === 2 || byCode) && deadline * 1000 <= now,
    )
    for (const order of overdue) {
      verifyCharge(shop, order, '')
      if (order.payStatus === 0) cancelOrder(shop, order, '')
    }
  }
}

every(10_000, shipDue)
every(10_000, cancelOverdue)
