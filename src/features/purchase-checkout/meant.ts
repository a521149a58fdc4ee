/*
 * Decides whether an order already placed from a cart is taken as this one, and asks the buyer
 * only when the facts leave it open. A cancelled order is ruled out before `isSame` can count.
 */
import { chooseAction } from '@/platform/dialogs'
import { OrderStatus } from '@/records/order'
import { purchaseStatusText } from '@/records/purchase'
import type { PlacedPurchase } from '@/records/purchaseForm'
import { yuan } from '@/utils/money'
import type { Answered } from '../checkout/sendOnce'

/** Whether the purchase that has come of a cart is the one that was meant. */
export async function meant({ known, realPrice }: PlacedPurchase, isSoon: boolean, price: number): Promise<Answered> {
  if (!known) return 'that'
  if (known.status === OrderStatus.cancelled) return 'another'
  if (known.isSame && isSoon) return 'that'
  const choice = await chooseAction(
    [`就是那单：¥${yuan(realPrice)}，${purchaseStatusText(known.status)}`, `不是，另下这单 ¥${price}`],
    `${known.addTime.slice(11, 16)} 已经下过一单`,
  )
  // An answer that is no index of the two choices becomes `undecided`.
  return (['that', 'another'] as const)[choice] ?? 'undecided'
}
