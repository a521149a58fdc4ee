import { OrderStatus } from '../../src/records/order'
import { finalPrice } from '../../src/records/purchase'
import { day } from '../../src/utils/date'
import { supplierOf } from '../people/suppliers'
import { notify } from '../phone/sockets'
import { type ShopBooks, stored } from '../shop'
import { now } from '../time'
import { amountsOf, type HeldPurchase, purchases } from './purchases'

/** The last day on which the shop was reminded; the first reminder comes tomorrow. `untold` was paid while nobody was there. */
const reminder = stored('stockInReminder', () => ({ day: day(now()), untold: [] as number[] }))

export const awaitStockIn = (shop: ShopBooks, { id }: HeldPurchase) => void reminder(shop).untold.push(id)

const isAwaited = ({ status, payStatus, byHand, sendTimeWant = '' }: HeldPurchase, today: string) =>
  payStatus === 1 &&
  !byHand &&
  sendTimeWant <= today &&
  (status === OrderStatus.waitSend || status === OrderStatus.sending)

/**
 * Tells whoever is there of what has just been paid for, and once a day of all that isn't in the stock yet: a notice is the
 * only way to the page that takes a delivery in.
 */
export function remindToStockIn(shop: ShopBooks) {
  const today = day(now())
  const last = reminder(shop)
  if (last.day === today && !last.untold.length) return
  const isDue = ({ id }: HeldPurchase) => last.day !== today || last.untold.includes(id)
  for (const purchase of purchases(shop).filter((row) => isDue(row) && isAwaited(row, today))) {
    const price = finalPrice(amountsOf(purchase))
    notify(shop.id, {
      type: 'notice',
      text: `${supplierOf(shop, purchase).name}¥${price}的花，到店后点这里入库`,
      payload: { page: 'pagesPurchase/confirmTake', params: { id: purchase.id } },
    })
  }
  Object.assign(last, { day: today, untold: [] })
}
