/*
 * Sets up the checkout for shops that have a pfShopId: ways of delivery, courier accounts and, for
 * shop 501, freight lines. Two wholesalers get different sets, so that minimums, fees, free
 * distances and tariffs by kilometre can be seen. The checkout pages then open with the buyer's
 * own supplier record for the wholesaler in question.
 */
import type { DeliveryMethod } from '../../../src/records/deliveryMethod'
import { deliveryMethods } from '../../orders/deliveryMethods'
import { logistics } from '../../orders/logistics'
import { accounts } from '../../orders/platforms'
import { newId, type ShopBooks } from '../../shop'
import { openWith, seed } from '../seeds'
import { method } from './deliveryMethods'
import './suppliers'

/**
 * Colour and weight default to 1, so a plain note needs its text alone.
 */
const note = (explain: string, color = 1, fontWeight = 1) => ({ explain, color, fontWeight, sort: 0 })

/** By platforms, and with all that can happen below a minimum. */
const byPlatforms: DeliveryMethod[] = [
  method(0, '送货上门', {
    minAmount: 200,
    minNum: 5,
    unMeetFee: 15,
    explains: [note('每天 7:00、13:00 两班车，送到楼下', 3), note('不在配送范围的，请勿选送货上门', 2, 2)],
  }),
  method(1, '自取'),
  method(2, '跑腿', { reduceRules: [{ meetNum: 10, meetAmount: 300, freeKm: 20, sort: 0 }] }),
  method(3, '物流', { minNum: 10, unMeet: 1, explains: [note('运费到付')] }),
  method(4, '快递', { minAmount: 150, unMeet: 2, unMeetFee: 8 }),
]

const byTariff: DeliveryMethod[] = [
  method(2, '专人专车送', {
    calcType: 1,
    startKm: 3,
    startPrice: 8,
    perKmPrice: 2,
    reduceRules: [{ meetNum: 10, meetAmount: 0, freeKm: 3, sort: 0 }],
  }),
  method(1, '自取'),
]

/**
 * Keyed by shop id; a shop without an entry gets no methods from here.
 */
const methods: Record<number, DeliveryMethod[]> = { 503: byPlatforms, 504: byTariff }

/** How the wholesalers' flowers travel. */
seed(
  'purchaseCheckout',
  (shop) => {
    // The constants are shared by the module. Without the clone, a change to one shop's method
    // would change them too.
    deliveryMethods(shop).push(...structuredClone(methods[shop.id] ?? []))
    for (const platform of ['dada', 'shunfeng', 'huolala']) {
      accounts(shop).push({ platform, authorized: true, balance: 80_000, storeId: 0 })
    }
    // Methods and accounts above are for the other shops as well; the freight lines stop here.
    if (shop.id !== 501) return
    for (const [inTurn, name] of ['德邦物流', '顺心捷达', '安能物流（杭州东部湾专线）'].entries()) {
      // The position is negated, giving 0, -1 and -2, so names further down the list get lower
      // numbers.
      logistics(shop).push({ id: newId(), name, inTurn: -inTurn })
    }
  },
  ({ info }) => !!info.pfShopId,
)

/**
 * A supplier has an id of its own, apart from the id of its shop, and the pages get it under both
 * names.
 */
const at = (shopId: number) => (shop: ShopBooks) => {
  const { id } = shop.suppliers.find((supplier) => supplier.shopId === shopId)!
  return { id, ghsId: id }
}

openWith({
  '/admin/billing/affirmGhs': at(501),
  '/admin/billing/affirmDn': at(502),
  '/admin/billing/affirmGhsBook': at(502),
  '/admin/billing/affirmSh': at(503),
})
