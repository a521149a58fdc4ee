import type { PlacedPurchase } from '../../src/records/purchaseForm'
import type { Caller } from '../on'
import { isDone, once } from '../once'
import { amountsOf, findPurchase, type HeldPurchase } from './purchases'

/**
 * Makes a purchase once. Who asks again under the same name learns what it has become, and whether the `wish` is still
 * the same.
 */
export function placedOnce(
  caller: Caller,
  requestId: string | undefined,
  wish: string,
  place: () => HeldPurchase,
): PlacedPurchase {
  const isKnown = isDone(caller, requestId)
  const held = once(caller, requestId, () => ({ id: place().id, wish }))
  const purchase = findPurchase(caller.shop, held.id)
  const { id, orderSn, status, addTime } = purchase
  const known = isKnown && { known: { isSame: held.wish === wish, status, addTime } }
  return { id, orderSn, realPrice: amountsOf(purchase).realPrice, ...known }
}
