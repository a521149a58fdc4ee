import { OrderStatus } from '../../src/records/order'
import type { AutoShipRow } from '../../src/records/shop'
import { shipAll } from './shipping'
import { change, state, stored } from '../shop'

const kinds = ['送货上门', '到店自取', '跑腿', '物流', '快递']

/** The demo shop ships by hand, so that there is something to ship. */
export const autoShipRows = stored('autoShipHours', (): AutoShipRow[] =>
  kinds.map((name, sendType) => ({ sendType, name, hours: 0 })),
)

/** Ships what has been paid for as long as its shop has set for orders of its kind. */
export function shipDue(now = Date.now()) {
  for (const shop of state.shops) {
    const rows = autoShipRows(shop)
    const due = shop.orders.filter(({ status, sendType, payTime }) => {
      const hours = Number(rows.find((row) => row.sendType === sendType)?.hours)
      return status === OrderStatus.waitSend && hours > 0 && now - Date.parse(payTime) >= hours * 3600_000
    })
    shipAll(due)
  }
}

setInterval(() => change(shipDue), 10_000).unref()
