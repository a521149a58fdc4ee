/*
 * Gives a shop its ways of delivery. `method` derives `id` and `sort` from `style` (style 4 gets 5
 * for both) and lets the given fields win over its neutral ones.
 */
import type { DeliveryMethod } from '../../../src/records/deliveryMethod'
import { deliveryMethods } from '../../orders/deliveryMethods'
import { seed } from '../seeds'

/** A way of delivery like most; what is given sets it apart. */
export const method = (style: number, name: string, own: Partial<DeliveryMethod> = {}): DeliveryMethod => ({
  id: style + 1,
  style,
  name,
  status: 1,
  sort: style + 1,
  minAmount: 0,
  minNum: 0,
  unMeet: 0,
  unMeetFee: 0,
  unMeetLockType: 0,
  unMeetLockSeconds: 1800,
  unMeetLockHours: 0.5,
  calcType: 0,
  hsFreeKm: 0,
  hsPerKmPrice: 0,
  startKm: 0,
  startPrice: 0,
  perKmPrice: 0,
  changeRate: 0,
  explains: [],
  reduceRules: [],
  ...own,
})

/** Logistics are not set up yet. */
const methods = () => [
  method(0, '送货', {
    minAmount: 99,
    unMeetFee: 15,
    explains: [{ explain: '每天 9:00 至 18:00 送达，请留意电话', color: 1, fontWeight: 1, sort: 0 }],
  }),
  method(1, '自取'),
  method(2, '跑腿', {
    hsFreeKm: 5,
    hsPerKmPrice: 2,
    startKm: 3,
    startPrice: 8,
    perKmPrice: 2,
    reduceRules: [{ meetNum: 10, meetAmount: 300, freeKm: 5, sort: 0 }],
  }),
  method(4, '快递', { status: 0 }),
]

// `methods` is called anew for each shop, so that no two shops share the same objects and a change
// in one stays there.
seed('deliveryMethods', (shop) => deliveryMethods(shop).push(...methods()))
