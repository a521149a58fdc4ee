/*
 * Places a purchase under a request id and answers with its id, number and price. Only the id
 * comes out of once; the purchase is then looked up again, so the words and price follow its
 * present state.
 */
import { OrderStatus } from '../../src/records/order'
import { purchaseStatusText } from '../../src/records/purchase'
import type { PlacedPurchase } from '../../src/records/purchaseForm'
import type { Caller } from '../on'
import { once, short, tell } from '../once'
import { supplierOf } from '../people/suppliers'
import { amountsOf, findPurchase, type HeldPurchase } from './purchases'

/** Makes a purchase once. Who asks again under the same name learns what it has become. */
export function placedOnce(
  caller: Caller,
  requestId: string | undefined,
  place: () => Pick<HeldPurchase, 'id'>,
): PlacedPurchase {
  const purchase = findPurchase(caller.shop, once(caller, requestId, () => ({ id: place().id })).id)
  const { id, orderSn, status } = purchase
  const { realPrice } = amountsOf(purchase)
  const supplier = short(supplierOf(caller.shop, purchase).name)
  const words = `${supplier} ¥${realPrice}，${purchaseStatusText(status)}`
  // The last argument turns false once the purchase is cancelled.
  tell(caller, requestId, words, status !== OrderStatus.cancelled)
  return { id, orderSn, realPrice }
}
