/*
 * Reads refund payloads from an address and from storage, and checks which view and which words
 * the result page derives from them. Most cases hand the stored part over directly; the last group
 * sends a refund through storage and back.
 */
import { expect, it, vi } from 'vitest'
import { storage } from '@/platform/storage'
import type { Refund } from '@/records/refund'
import { explanation, readPayload, refundTitle, showRefund, successText, viewOf, voucherText } from './forwardResult'

vi.mock('@/app/pageTo', () => ({ pageTo: vi.fn() }))

/**
 * The empty default for the stored part keeps real storage out of these cases.
 */
const read = (query: Record<string, unknown>, stored = {}) => readPayload({ forwardId: '5', ...query }, stored)

it('shows where the money is, whatever an old address says', () => {
  const query = { amount: '12.50', orderId: '12', needFundAction: '1', hasReturn: '0', returnBalance: '0' }
  expect(viewOf(read(query))).toBe('choice')
  // The stored 5 and the address's '5' are compared as strings. The same refund's stored flags
  // win, even a 0 over the address's 1.
  expect(viewOf(read(query, { forwardId: 5, returnBalance: 1, needFundAction: 0 }))).toBe('voucher')
  // Another refund's payload is ignored whole, its name included.
  expect(viewOf(read(query, { forwardId: 6, returnBalance: 1, customName: '别人' }))).toBe('choice')
  expect(read(query, { forwardId: 6, customName: '别人' })).toMatchObject({ customName: '', amount: 12.5, payWay: -1 })
  expect(readPayload({}, { forwardId: 5, customName: '小满', hasReturn: 1 })).toMatchObject({ customName: '小满' })
})

// An order number of 0 means no order, so somebody must choose the way back. A fundType of 2 sets
// returnBalance and leads to the voucher.
it.each([
  [{ orderId: 0 }, 'choice', '退款成功', ''],
  [{ orderId: 12 }, 'plain', '退款成功，金额 ¥9', ''],
  [{ orderId: 12, fundType: 2 }, 'voucher', '已返充到余额', '金额已返充'],
  [{ payWay: 0, onlinePay: 2, hasReturn: 1 }, 'plain', '已原路退回到客户微信 ¥9', ''],
  [{ payWay: 0, hasReturn: 1 }, 'plain', '已原路退回（线下微信）¥9', '已按原单线下支付方式'],
  [{ payWay: 4, hasReturn: 1 }, 'plain', '已原路退回（现金）¥9', '退款已按原单方式'],
  [{ payWay: 2, hasReturn: 1 }, 'voucher', '已原路退回到客户余额', '金额已自动加回'],
  [{ payWay: 3, hasReturn: 1 }, 'voucher', '已按挂账原路减少欠款', '该笔售后已自动冲减'],
  [{ payWay: 3, hasReturn: 1, sameDay: 0 }, 'voucher', '挂账原路已退回余额', '历史挂账单'],
])('tells the shop of %o', (sent, view, text, why) => {
  const refund = read({ amount: 9, ...sent })
  expect(viewOf(refund)).toBe(view)
  if (view !== 'choice') expect(view === 'voucher' ? voucherText(refund) : successText(refund)).toBe(text)
  expect(explanation(refund)).toMatch(why ? new RegExp(`^${why}`) : /^$/)
  expect(refundTitle(refund)).toBe('hasReturn' in sent ? '原路退回成功' : '退款成功')
})

// Of 78, the 30 still due are named as cash when the rest went back online or to a balance. With
// nothing due, the full 78 keeps its own channel.
it.each([
  [{ payWay: 0, onlinePay: 2, hasReturn: 1 }, '已原路退回（现金）¥30'],
  [{ payWay: 2, onlinePay: 1, hasReturn: 1 }, '已原路退回（现金）¥30'],
  [{ payWay: 0, onlinePay: 2, hasReturn: 1, due: 0 }, '已原路退回到客户微信 ¥78'],
])('names the part that was settled by hand: %o', (paid, text) => {
  showRefund({ id: 5, orderId: 12, refundPrice: 78, due: 30, returnBalance: 0, status: 1, ...paid } as Refund, 'repost')
  const refund = readPayload({}, storage.getJson('forwardResultPayload'))
  expect(successText(refund)).toBe(text)
})
