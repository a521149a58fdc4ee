import { OrderStatus } from '../../src/records/order'
import { finalPrice } from '../../src/records/purchase'
import { day } from '../../src/utils/date'
import { supplierOf } from '../people/suppliers'
import { notify } from '../phone/sockets'
import { type ShopBooks, stored } from '../shop'
import { now } from '../time'
import { amountsOf, type HeldPurchase, purchases } from './purchases'

/** The day on which the shop was last reminded. Its first reminder comes tomorrow. */
const reminder = stored('stockInReminder', () => ({ day: day(now()) }))

/** A notice is the only way to the page that takes a delivery into the stock. */
export function tellToStockIn(shop: ShopBooks, purchase: HeldPurchase) {
  const price = finalPrice(amountsOf(purchase))
  notify(shop.id, {
    type: 'notice',
    text: `${supplierOf(shop, purchase).name}¥${price}的花，到店后点这里入库`,
    payload: { page: 'pagesPurchase/confirmTake', params: { id: purchase.id } },
  })
}

const isAwaited = ({ status, payStatus, byHand, sendTimeWant = '' }: HeldPurchase, today: string) =>
  payStatus === 1 &&
  !byHand &&
  sendTimeWant <= today &&
  (status === OrderStatus.waitSend || status === OrderStatus.sending)

/** Once a day, whoever is there hears again of all that was paid for and isn't in the stock. */
export function remindToStockIn(shop: ShopBooks) {
  const today = day(now())
  const last = reminder(shop)
  if (last.day === today) return
  last.day = today
  for (const purchase of purchases(shop)) if (isAwaited(purchase, today)) tellToStockIn(shop, purchase)
}
