/*
 * Limits how many bundles of a flower each customer may buy, and splits or refuses the order lines
 * that go beyond. No running count is kept: `boughtBundles` adds up orders and purchases anew each
 * time, from the latest restart on, and `keepLimits` measures new lines against that sum.
 */
import { OrderStatus, type ItemLine } from '../../src/records/order'
import { yuan } from '../../src/utils/money'
import { refuse } from '../on'
import { buyersOf } from '../people/buyers'
import { purchases } from '../purchases/purchases'
import { shopById, stored, type HeldMaterial, type ShopBooks } from '../shop'
import { now, nowText, timeText } from '../time'
import { findMaterial } from './stock'

/** When customers were allowed to buy a flower anew: one of them, or with `customId` 0 all. */
const clearings = stored('limitClearings', (): { productId: number; customId: number; time: string }[] => [])

export function clearLimit(shop: ShopBooks, material: HeldMaterial, customId = 0) {
  // Orders stay untouched; only what is newer than this time counts from now on.
  clearings(shop).push({ productId: material.id, customId, time: nowText() })
}

/** When the counts began anew by themselves the last time; empty for never. */
function lastCycle({ limitBuyClearType, limitBuyClearIntervalDays, cleartAt, limitBuyClearTime }: HeldMaterial) {
  // Type 2 restarts once, as soon as its moment has come.
  if (limitBuyClearType === 2) return limitBuyClearTime <= nowText() ? limitBuyClearTime : ''
  if (limitBuyClearType !== 1) return ''
  const start = new Date(now())
  // Before the hour of `cleartAt`, the latest restart was yesterday's at best.
  if (start.getHours() < cleartAt) start.setDate(start.getDate() - 1)
  start.setHours(cleartAt, 0, 0, 0)
  const days = Date.UTC(start.getFullYear(), start.getMonth(), start.getDate()) / 86_400_000
  // Restarts fall on day numbers that the interval divides: with 3 days, day 20000 leaves 2 and
  // goes back to 19998. An interval of 0 works as 1.
  start.setDate(start.getDate() - (days % (limitBuyClearIntervalDays || 1)))
  return timeText(start)
}

/** How many bundles each customer has bought towards the limit, by the customer's id. */
export function boughtBundles(shop: ShopBooks, material: HeldMaterial): Map<number, number> {
  const clearedAt = new Map<number, string>()
  for (const { productId, customId, time } of clearings(shop)) {
    // Clearings are appended, so a later one replaces an earlier one for the same customer.
    if (productId === material.id) clearedAt.set(customId, time)
  }
  // Times are compared as text; the empty one sorts first and so lets everything count.
  const since = [lastCycle(material), clearedAt.get(0) ?? ''].sort().at(-1)!
  const counts = (customId: number, { status, addTime }: { status: number; addTime: string }) =>
    customId > 0 && status !== OrderStatus.cancelled && addTime > since && addTime > (clearedAt.get(customId) ?? '')
  const bought = new Map<number, number>()
  const add = (customId: number, bundles: number) => bought.set(customId, yuan((bought.get(customId) ?? 0) + bundles))

  for (const order of shop.orders) {
    if (!counts(order.customId, order)) continue
    for (const line of order.itemInfoList) {
      if (line.itemId === material.id) add(order.customId, bundlesOf(material, line))
    }
  }
  // Purchases stand in the buyer's own books, but are counted under the `customId` that this shop
  // has for the buyer.
  for (const { shopId, customId } of buyersOf(shop)) {
    const buyer = shopById(shopId)
    for (const purchase of buyer ? purchases(buyer) : []) {
      if (!counts(customId, purchase)) continue
      for (const { ghsProductId, xhUnitType, xhNum } of purchase.product) {
        if (ghsProductId === material.id) add(customId, bundlesOf(material, { unitType: xhUnitType, num: xhNum }))
      }
    }
  }
  return bought
}

/**
 * With a `unitType` the number is in stems: 30 at a ratio of 20 make 1.5 bundles.
 */
const bundlesOf = ({ ratio }: HeldMaterial, { unitType, num }: Pick<ItemLine, 'unitType' | 'num'>) =>
  unitType ? num / ratio : num

/**
 * Keeps a customer's own order within what each may buy. What goes beyond it costs the ordinary price where the flower is
 * on offer, and is refused where it isn't.
 */
export function keepLimits(shop: ShopBooks, lines: ItemLine[], customId: number): ItemLine[] {
  // Carries the rest from line to line, so that two lines of one flower can't each use the full
  // limit.
  const left = new Map<number, number>()
  return lines.flatMap((line) => {
    const material = findMaterial(shop, line.itemId)
    const { id, name, limitBuy, bigUnit, skDiscountPrice, skPrice, ratio } = material
    if (!(limitBuy > 0)) return [line]
    const rest = left.get(id) ?? Math.max(0, limitBuy - (boughtBundles(shop, material).get(customId) ?? 0))
    const wanted = bundlesOf(material, line)
    left.set(id, Math.max(0, rest - wanted))
    if (wanted <= rest) return [line]
    if (!(skDiscountPrice > 0)) return refuse(`${name}每人限购${limitBuy}${bigUnit}，还能买${yuan(rest)}${bigUnit}`)
    // Only whole units get the offer: with 1.5 bundles left, 4 bundles split into 1 and 3, while
    // 40 stems at a ratio of 20 split into 30 and 10.
    const offered = Math.floor(line.unitType ? rest * ratio : rest)
    const part = (num: number, unitPrice: number) => ({ ...line, num, unitPrice, price: yuan(unitPrice * num) })
    const beyond = part(line.num - offered, line.unitType ? yuan(skPrice / ratio) : skPrice)
    return offered ? [part(offered, line.unitPrice), beyond] : [beyond]
  })
}
