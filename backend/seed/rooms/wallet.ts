/*
 * Plays a payment for a purchase out of a shop's balance, and sets up what customers can pay in at
 * two wholesalers. It also names the records with which the clearing and recharge pages open.
 */
import { finalPrice } from '../../../src/records/purchase'
import { moveMoney } from '../../money/shopMoney'
import { clears } from '../../purchases/clears'
import { amountsOf, purchases } from '../../purchases/purchases'
import { supplierTiers } from '../../purchases/supplierTiers'
import { newId, type ShopBooks } from '../../shop'
import { at } from '../../time'
import { dateAgo } from '../random'
import { everyShop, openWith, seed } from '../seeds'
import { supplierOf } from './purchases'
import './supplierMoney'

/** A purchase that the balance has paid for. */
function boughtFromBalance(shop: ShopBooks) {
  // Takes the first purchase with payStatus 1; a shop that has none keeps its balance as it is.
  const purchase = purchases(shop).find(({ payStatus }) => payStatus === 1)
  if (!purchase) return
  const entry = { event: '采购花材', capitalType: 11, relateId: purchase.id, ptStyle: 2 }
  // The price is negated because the money leaves the balance, and relateId in the entry ties the
  // movement to its purchase.
  at(dateAgo(1, 6, 30), () => moveMoney(shop, 'balance', -finalPrice(amountsOf(purchase)), entry))
}

// Who only buys has no income yet.
seed('wallet', boughtFromBalance)

/** By the wholesaler's shop: what can be paid in there, and the red packets for it. */
const tiers: Record<number, [amount: number, num: number, hbAmount: number][]> = {
  501: [
    [100, 1, 5],
    [300, 3, 5],
    [500, 3, 10],
    [1000, 5, 15],
    [2000, 10, 18],
    [5000, 10, 50],
    [10000, 20, 60],
  ],
  503: [
    [200, 2, 5],
    [600, 3, 12.5],
  ],
}

// The tiers belong to wholesalers, which the default choice of sellers would pass over, so this
// seed runs for all shops. Those without an entry in the table add no rows. In shop 501, paying in
// 1000 brings 5 packets of 15, together 75.
seed(
  'supplierTiers',
  (shop) => {
    for (const [amount, num, hbAmount] of tiers[shop.id] ?? []) {
      supplierTiers(shop).push({ id: newId(), amount, num, hbAmount })
    }
  },
  everyShop,
)

// Both clearing pages open the last row, so the shop needs at least one by then. The recharge page
// opens wholesaler 501, which has tiers above.
openWith({
  '/admin/clear/info': (shop) => ({ id: clears(shop).at(-1)!.id }),
  '/admin/clear/alipay': (shop) => ({ orderSn: clears(shop).at(-1)!.orderSn }),
  '/pagesStore/me/recharge': (shop) => ({ ghsId: supplierOf(shop, 501).id }),
})
