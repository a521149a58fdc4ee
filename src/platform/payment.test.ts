/*
 * Runs `pay` with mocked dialogs, a spied booking call and a fake bridge on `window`, and checks
 * its result together with which callback ran. Before each test the user agrees and the booking
 * succeeds; a test then changes only the step it is about.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { cashierApi } from '@/api/cashier'
import { CallFailure } from '@/api/endpoint'
import { confirmed, toast } from './dialogs'
import { pay, type PayParams } from './payment'

vi.mock('./dialogs', () => ({ confirmed: vi.fn(), toast: vi.fn() }))
const book = vi.spyOn(cashierApi, 'payTest')
const success = vi.fn()
const failure = vi.fn()
const testPayment = { id: 'a', title: '充值', amount: 100 }

beforeEach(() => {
  vi.clearAllMocks()
  vi.mocked(confirmed).mockResolvedValue(true)
  book.mockResolvedValue({ code: 1, data: {}, msg: '' })
})
// `pay` looks for the bridge on `window` at every call, so one left behind would reach later
// tests.
afterEach(() => void delete (window as any).WeixinJSBridge)

async function expectPaid(paid: boolean, params: PayParams) {
  expect(await pay(params, success, failure)).toBe(paid)
  expect([success.mock.calls.length, failure.mock.calls.length]).toEqual(paid ? [1, 0] : [0, 1])
}

it('never reports a payment that nobody could take', async () => {
  await expectPaid(false, { orderSn: '1' })
  expect(toast).toHaveBeenCalledWith('当前环境不支持微信支付')
})

it('books a test payment before it counts as paid', () => expectPaid(true, { testPayment }))

it('fails when the user gives up at the test cashier', async () => {
  vi.mocked(confirmed).mockResolvedValue(false)
  await expectPaid(false, { testPayment })
  expect(book).not.toHaveBeenCalled()
})

it('fails when the backend refuses the test payment', async () => {
  // A code, even 0, turns the booking into false, which `??` keeps, so no second call follows.
  book.mockRejectedValue(new CallFailure({ code: 0, msg: '订单已取消' }))
  await expectPaid(false, { testPayment })
  expect(book).toHaveBeenCalledOnce()
})

it('asks again when the answer to a test payment is lost', async () => {
  // Without a code the booking gives undefined, so `pay` books once more and meets the default
  // success.
  book.mockRejectedValueOnce(new CallFailure({ statusCode: 0 }))
  await expectPaid(true, { testPayment })
})

it.each([
  ['ok', true],
  ['cancel', false],
  ['fail', false],
])('pays through the messaging platform where it runs the app: %s', async (result, paid) => {
  const invoke = vi.fn((_name, _params, answer) => answer({ err_msg: `get_brand_wcpay_request:${result}` }))
  Object.assign(window, { WeixinJSBridge: { invoke } })
  await expectPaid(paid, { paySign: 's', timeStamp: '1' })
  expect(invoke.mock.calls[0]![1]).toEqual({ paySign: 's', timeStamp: '1' })
})
