/*
 * Checks the sums and texts of a refund against one made-up order. The first half turns that order
 * into return lines, types counts into them and reads off the proposed amount, the lines for the
 * backend and the first problem found. The rest feeds plain price and payment fields straight to
 * the functions.
 */
import { expect, it } from 'vitest'
import type { OrderDetail } from '@/records/order'
import { day } from '@/utils/date'
import { isLaterDay, laterDayReason, paidShare, problemOf, proposedAmount, returned, returnLines } from './orderRefund'

const sold = { num: 3, unitName: '扎', unitType: 0, remark: '' }
/**
 * One of three bouquets has come back before, so 2 are left. The roses carry no refundNum, which
 * counts as 0 and leaves 3.
 */
const order = {
  goodsInfoList: [{ ...sold, goodsId: 7, name: '花束', unitPrice: 12.5, refundNum: 1, unitName: '束' }],
  itemInfoList: [{ ...sold, itemId: 8, name: '玫瑰', unitPrice: 0.3 }],
} as unknown as OrderDetail

it('proposes what was paid for the returned lines, and never more than is left', () => {
  const lines = returnLines(order)
  lines[0]!.refundCount = '2'
  lines[1]!.refundCount = '1'
  // 2 × 12.5 + 1 × 0.3 = 25.3; a share of 0.9 makes it 22.77.
  expect(proposedAmount(lines, 1, 100)).toBe(25.3)
  expect(proposedAmount(lines, 1, 20)).toBe(20)
  expect(proposedAmount(lines, 0.9, 100)).toBe(22.77)
  expect(returned(lines)).toEqual([
    { productId: 7, num: 2, unitType: 0, unitName: '束', unitPrice: 12.5, property: 0 },
    { productId: 8, num: 1, unitType: 0, unitName: '扎', unitPrice: 0.3, property: 1 },
  ])
})

it.each([
  [{}, 0.9],
  [{ orderPrice: 145, sendCost: 15, serviceFee: 1, labourCost: 2, packingFee: 2 }, 1],
  [{ orderPrice: 110, sendCost: 15, packingFee: 5 }, 0.72],
  [{ labourCost: undefined }, 1],
  [{ goodsPrice: 0 }, 1],
])('knows how much of the list price was paid: %o', (own, share) => {
  // Here 112.5 / 125 gives 0.9. Fees come off first: 110 − 15 − 5 = 90, and 90 / 125 = 0.72. A
  // missing fee or a goodsPrice of 0 gives 1.
  const order = { goodsPrice: 125, orderPrice: 112.5, sendCost: 0, serviceFee: 0, labourCost: 0, packingFee: 0 }
  expect(paidShare({ ...order, ...own })).toBeCloseTo(share)
})

it.each([
  ['more than was sold', '3', 1, 10, '花束超过可退数量'],
  ['nothing chosen', '', 1, 10, '请选择商品'],
  ['half a bunch', '1.5', 1, 10, '花束的数量必须是整数'],
  ['no amount', '2', 1, 0, '请填写退款金额'],
  ['too much money', '2', 1, 40.01, '退款金额超过可退金额'],
  ['money only, whatever was typed before', '3', 2, 40, ''],
] as const)('says what is wrong with %s', (_, refundCount, type, amount, problem) => {
  const lines = returnLines(order)
  lines[0]!.refundCount = refundCount
  expect(problemOf(lines, type, amount, 40)).toBe(problem)
})

const today = `${day()} 09:00:00`
const paid = { payTime: today, clearId: 0, debtPrice: 0, remainDebtPrice: 0, shAddPayReason: 0 }

// A debt of 50 with nothing remaining counts as closed, one with 50 remaining doesn't. The reason
// is worked out separately, so a text comes back even where the first answer is false.
it.each([
  [paid, false, '非付款日，将按跨天售后办理'],
  [{ ...paid, payTime: '2020-01-01 09:00:00' }, true, '非付款日，将按跨天售后办理'],
  [{ ...paid, clearId: 5 }, true, '订单已结账，将按跨天售后办理'],
  [{ ...paid, debtPrice: 50 }, true, '订单已结账，将按跨天售后办理'],
  [{ ...paid, payTime: '0000-00-00 00:00:00', clearId: 5 }, false, '订单已结账，将按跨天售后办理'],
  [{ ...paid, debtPrice: 50, remainDebtPrice: 50 }, false, '订单已部分结账或售后超额，将按跨天售后办理'],
])('knows when and why a refund counts as one of a later day: %o', (one, later, reason) => {
  expect(isLaterDay(one)).toBe(later)
  expect(laterDayReason(one, false, true)).toBe(reason)
})
