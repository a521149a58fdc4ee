/*
 * Pins the sums behind a bill's amount: what a member's discount and a shop's offer save, which of
 * the two counts, and how `useBillPrice` reacts when its basis changes. The reactive tests change
 * `basis` or the price object and read the result in the next statement, so they also require that
 * the amount follows without waiting for a tick. The last two hand in what an earlier visit left
 * behind and call `agreeAgain` to apply it.
 */
import { expect, test } from 'vitest'
import { effectScope, reactive, ref } from 'vue'
import { calcMemberDiscountSave, calcShopMeetCutSave, pickWholeOrderDiscount, type ShopOffer } from '@/records/order'
import type { UsablePacket } from '@/records/redPacket'
import { useBillPrice } from './useBillPrice'

// The discount is the share that is paid: 100 at 0.88 costs 88 and saves 12. 1.15 at 0.9 would
// cost 1.035; the saving of 0.11 leaves 1.04. Shares of 1 and above, such as 9.5, save nothing.
test.each([
  { price: 100, discount: 0.88, save: 12 },
  { price: 637, discount: '0.8800000000000001', save: 76.44 },
  { price: 1.15, discount: 0.9, save: 0.11 },
  // At least a cent is paid.
  { price: 1, discount: 0.001, save: 0.99 },
  { price: 100, discount: 1, save: 0 },
  { price: 100, discount: 9.5, save: 0 },
  { price: 0, discount: 0.5, save: 0 },
  { price: 100, discount: undefined, save: 0 },
])('a member who pays $discount of $price saves $save', ({ price, discount, save }) => {
  expect(calcMemberDiscountSave(price, discount)).toBe(save)
})

const offer: ShopOffer = { cutStyle: 0, cutAmount: 10, meetNum: 3, meetAmount: 50 }

// Both thresholds have to be met: 2 bundles or 49.99 are too little. Style 0 takes the amount off,
// style 1 reads it as the share that is paid, so 0.9 of 200 saves 20. A cut as large as the price
// gives nothing.
test.each([
  { price: 60, bundles: 3, offer, save: 10 },
  { price: 60, bundles: 2, offer, save: 0 },
  { price: 49.99, bundles: 3, offer, save: 0 },
  { price: 60, bundles: 3, offer: { ...offer, cutAmount: 60 }, save: 0 },
  { price: 200, bundles: 3, offer: { ...offer, cutStyle: 1, cutAmount: '0.9' }, save: 20 },
  { price: 60, bundles: 3, offer: { ...offer, meetAmount: 0 }, save: 0 },
  { price: 60, bundles: 3, offer: {}, save: 0 },
])('$bundles bundles for $price save $save by the offer $offer', ({ price, bundles, offer, save }) => {
  expect(calcShopMeetCutSave(price, bundles, offer)).toBe(save)
})

// At 0.9 the member saves 10, as much as the shop's offer. At 0.95 the member saves 5 and the
// shop's 10 wins, unless `book` is 1.
test('the better discount counts: the member’s on a tie, and never the shop’s on a booking', () => {
  const pick = (discount: number, book: number) => pickWholeOrderDiscount(100, 3, { discount, offer, book })
  expect(pick(0.9, 0)).toEqual({ type: 'member', save: 10 })
  expect(pick(0.95, 0)).toEqual({ type: 'shop', save: 10 })
  expect(pick(0.95, 1)).toEqual({ type: 'member', save: 5 })
  expect(pick(1, 1)).toEqual({ type: 'none', save: 0 })
})

test('the amount follows goods, freight, red packet and discount, and takes what is typed until then', () => {
  const isTyping = false
  const basis = reactive({
    goods: 100,
    bundles: 1,
    lines: [],
    freight: 0,
    isTyping,
    discount: 0.88,
    offer: {},
    book: 0,
  })
  // The scope owns the reactive effects, as no component is mounted here.
  const price = effectScope().run(() => useBillPrice(() => basis))!
  expect([price.modifyPrice, price.hint?.text]).toEqual([88, '会员折扣 -¥12'])

  // The 20.5 above the 100 for the goods is shown as a packing fee.
  price.modifyPrice = '120.5'
  expect(price.hint?.text).toBe('人工包装费 ¥20.5')
  // The new freight replaces the typed amount: 112.3 × 0.88 is 98.824, rounded to 98.82.
  basis.freight = 12.3
  expect([price.systemPrice, price.modifyPrice]).toEqual([112.3, 98.82])

  price.hbData = [
    { id: 7, amount: 20, minConsume: 110 },
    { id: 8, amount: 5, minConsume: 0 },
  ] as UsablePacket[]
  // Picked by a text although the packet's id is a number. 112.3 reaches the least consumption of
  // 110, and the discount applies to what the packet leaves: 92.3 × 0.88 makes 81.22.
  price.selectedHbId = '7'
  expect([price.systemPrice, price.modifyPrice]).toEqual([92.3, 81.22])
  // It waits while another freight is being typed.
  Object.assign(basis, { isTyping: true, freight: 1 })
  // 101 is below 110, so the packet isn't taken off, but it stays selected: with the old freight
  // back, 92.3 returns.
  expect(price.systemPrice).toBe(101)
  Object.assign(basis, { freight: 12.3, isTyping: false })
  expect(price.systemPrice).toBe(92.3)
  // Below its least consumption the packet is dropped for good.
  basis.freight = 0
  // Nobody is typing now, so the selection itself is cleared, and a sufficient freight doesn't
  // bring it back.
  expect([price.selectedHb, price.systemPrice]).toEqual([undefined, 100])
  basis.freight = 12.3
  expect(price.systemPrice).toBe(112.3)

  // Worth more than the bill, it leaves a cent to book.
  price.hbData = [{ id: 9, amount: 500, minConsume: 0 }] as UsablePacket[]
  price.selectedHbId = 9
  expect([price.systemPrice, price.modifyPrice, price.hint]).toEqual([0.01, 0.01, undefined])
  price.selectedHbId = undefined

  // A discount set by hand takes the place of the member's 0.88: half of 112.3 is 56.15, and 1
  // brings back the full amount.
  price.setDiscount(0.5)
  expect([price.modifyPrice, price.hint?.text]).toEqual([56.15, '优惠 ¥56.15'])
  price.setDiscount(1)
  expect([price.modifyPrice, price.hint]).toEqual([112.3, undefined])
})

test('what was agreed on outlives a ride whose price comes anew, but for an amount for the goods alone', () => {
  // An empty text means that the freight isn't known yet; 0 is a known freight of nothing.
  const freight = '' as number | string
  const basis = reactive({ goods: 100, bundles: 1, lines: [], freight, discount: 1, offer: {}, book: 0 })
  const price = effectScope().run(() => useBillPrice(() => basis, ref({ discountValue: 0.5 })))!
  basis.freight = 0
  price.agreeAgain()
  expect(price.modifyPrice).toBe(50)

  const ride = (freight: number | string) => price.follow(() => (basis.freight = freight))
  ride('')
  // Typed while the freight was unknown, 45 can only be meant for the goods. Once the ride costs
  // 20 it gives way to half of 120.
  price.modifyPrice = '45'
  ride(20)
  expect(price.modifyPrice).toBe(60)
  // Typed with the freight of 20 in view, 55 covers the ride as well and stays when the price
  // comes anew as 30.
  price.modifyPrice = '55'
  ride('')
  ride(30)
  expect(price.modifyPrice).toBe('55')
})

test.each([
  { amount: '70', goods: 100, becomes: '70' },
  // The flowers have changed since.
  { amount: '70', goods: 90, becomes: 88 },
  // The field was emptied and left.
  { amount: '', goods: 100, becomes: 88 },
])('"$amount", typed on an earlier visit for goods of $goods, becomes $becomes', ({ amount, goods, becomes }) => {
  // The discount is still 1 here, so the amount starts at 100. The member's 0.88 arrives later
  // through `follow`, before the earlier amount is agreed to again.
  const basis = reactive({ goods: 100, bundles: 1, lines: [], freight: 0, discount: 1, offer: {}, book: 0 })
  const price = effectScope().run(() => useBillPrice(() => basis, ref({ amount, goods })))!
  expect(price.modifyPrice).toBe(100)
  price.follow(() => (basis.discount = 0.88))
  price.agreeAgain()
  // "70" survives only where the goods still cost what they did when it was typed; otherwise 100 ×
  // 0.88 counts.
  expect(price.modifyPrice).toBe(becomes)
})
