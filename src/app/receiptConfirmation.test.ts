/*
 * Checks which payments may be confirmed, by changing one base record row by row, and then how a
 * returned result is kept, reported and removed. The second part works on localStorage directly,
 * so it is emptied before each of those tests.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { toast, toastDone } from '@/platform/dialogs'
import {
  canShowWxConfirmReceive,
  canShowWxConfirmReceiveForClear,
  captureWxConfirmReceiveCallback,
  consumeWxConfirmReceiveResult,
} from './receiptConfirmation'

vi.mock('@/platform/dialogs', () => ({ toast: vi.fn(), toastDone: vi.fn() }))

/**
 * Meets each condition of paidByPlatform, so a row that expects false fails by its own fields.
 */
const paid = { payWay: 0, onlinePay: 2, thirdPayNo: '42', balancePosted: 0 }

// Codes may be strings, as they are compared as numbers. A refund of 20 out of 50 leaves 30, so
// confirming stays possible. tkPrice only tells that there was a refund and isn't subtracted: with
// realPrice 0 nothing is left.
it.each([
  [{}, true],
  [{ status: '4', payWay: '0' }, true],
  [{ status: 2 }, false],
  [{ payWay: 1 }, false],
  [{ payWay: undefined }, false],
  [{ onlinePay: 1 }, false],
  [{ balancePosted: 1 }, false],
  [{ thirdPayNo: ' ' }, false],
  [{ nextDayTkPrice: 20 }, true],
  [{ nextDayTkPrice: 50 }, false],
  [{ realPrice: '0.3', nextDayTkPrice: 0.1 + 0.2 }, false],
  [{ tkPrice: 50, realPrice: 0 }, false],
])('a purchase order with %j can be confirmed: %s', (own, can) => {
  expect(canShowWxConfirmReceive({ ...paid, status: 3, realPrice: 50, ...own })).toBe(can)
})

// An absent or empty freezeAmount doesn't block the bill, but 0 does. Status 3, good for a
// purchase order, is refused here.
it.each([
  [{}, true],
  [{ freezeAmount: '' }, true],
  [{ freezeAmount: '3.5' }, true],
  [{ freezeAmount: 0 }, false],
  [{ status: 3 }, false],
])('a clearing bill with %j can be confirmed: %s', (own, can) => {
  expect(canShowWxConfirmReceiveForClear({ ...paid, status: 2, ...own })).toBe(can)
})

describe('a result of the platform’s program', () => {
  const key = 'hdWxConfirmReceiveResult'
  const bring = (result: object) => localStorage.setItem(key, JSON.stringify(result))
  beforeEach(() => {
    vi.clearAllMocks()
    localStorage.clear()
  })

  it('is reported once', () => {
    const report = vi.fn()
    bring({ status: 'cancel' })
    consumeWxConfirmReceiveResult(report)
    consumeWxConfirmReceiveResult(report)
    expect(report.mock.calls).toEqual([[{ status: 'cancel' }]])
  })

  it('is only shown when it failed, or when nobody asked', () => {
    const report = vi.fn()
    localStorage.setItem('hdWxConfirmReceivePending', '1')
    bring({ status: 'fail' })
    consumeWxConfirmReceiveResult(report)
    bring({ status: 'success' })
    consumeWxConfirmReceiveResult()
    // Zero entries prove that the failure has removed the pending mark along with the result.
    expect([report.mock.calls, localStorage.length]).toEqual([[], 0])
    expect(toast).toHaveBeenCalledWith('确认收货失败')
    expect(toastDone).toHaveBeenCalledWith('确认收货成功')
  })

  // With no program id configured, an empty appId would equal it; the check for an empty id comes
  // first and refuses.
  it('is taken from no other sender', () => {
    captureWxConfirmReceiveCallback({ referrerInfo: { appId: '', extraData: { status: 'success' } } })
    captureWxConfirmReceiveCallback({ referrerInfo: { extraData: { status: 'success' } } })
    expect(localStorage.getItem(key)).toBeNull()
  })
})
