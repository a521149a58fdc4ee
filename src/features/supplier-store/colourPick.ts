import { pick } from '@/app/pick'
import { toast } from '@/platform/dialogs'
import type { Item, Selection } from '@/selection'
import type { XjData } from '@/selection/colours'

/** Whether a flower is bought colour by colour. */
export const isMixed = ({ variety }: Item): boolean => Number(variety) > 0

/** Has the colours of a mixed flower chosen: their sum is its count in the cart. True when some were. */
export async function pickColours(cart: Selection, ghsId: number, item: Item, noStock = '没有库存'): Promise<boolean> {
  const { stock, price, itemId, id } = item
  if (!(Number(stock) > 0)) {
    toast(noStock)
    return false
  }
  const picked = await pick<XjData>('/pagesPurchase/xj', { stock, price, ghsId, ptItemId: itemId || id })
  if (picked?.cancel) cart.remove(item)
  if (!picked || picked.cancel) return false
  return cart.put({ ...cart.info(item), bigCount: picked.stock, smallCount: 0, itemPrice: picked.price })
}
