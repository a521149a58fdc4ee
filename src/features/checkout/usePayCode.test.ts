/*
 * Drives the pay code flow with fake timers, a mocked scanner and dialogs, and a client that
 * replies with whatever `charge` and `check` hold. A scan leads to a charge; without a clear
 * result the flow polls for the payment, and the tests count charges and lookups to show that
 * money is neither taken twice nor missed. The list of charged orders outlives a page within a
 * test, which is how leaving and coming back is played through.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { installClient } from '@/api/endpoint'
import { confirmed, toast } from '@/platform/dialogs'
import { scanCode } from '@/platform/scanner'
import { usePayCode } from './usePayCode'

vi.mock('@/platform/dialogs', () => ({ toast: vi.fn(), confirmed: vi.fn() }))
vi.mock('@/platform/scanner', () => ({ scanCode: vi.fn() }))

const answer = (returnStatus: string, returnCode = '', msg = '') => ({
  code: 1,
  msg,
  data: { returnStatus, returnCode },
})
const success = answer('SUCCESS')
const pending = answer('PENDING', 'BBS10000', '等待顾客确认支付')
const lost = undefined

/**
 * Read at the moment of each call, so a test can swap them between steps. Either may also hold a
 * promise, which keeps that call waiting.
 */
let charge: unknown
let check: unknown
const called = vi.fn()
const charges = () =>
  called.mock.calls.filter(([url]) => url === '/order/code-pay').map(([, params]) => params.authCode)
const verified = () => called.mock.calls.filter(([url]) => url === '/order/code-pay-verify').length

const whenPaid = vi.fn()
let scope = effectScope()
const open = () => {
  // Stopping the old scope disposes the earlier page and its polling, while local storage stays as
  // it was.
  scope.stop()
  scope = effectScope()
  const pay = scope.run(() => usePayCode('77', { ask: confirmed }, whenPaid))!
  pay.resume()
  return pay
}

async function scan(pay: ReturnType<typeof usePayCode>, code = '2811') {
  vi.mocked(scanCode).mockResolvedValueOnce(code)
  await pay.beginScan()
  // The charge isn't awaited by `beginScan`, so its reply is handled only once the pending
  // promises have run.
  await vi.advanceTimersByTimeAsync(0)
}

beforeEach(() => {
  vi.useFakeTimers()
  vi.clearAllMocks()
  localStorage.clear()
  charge = check = pending
  const call = async (url: string, params: unknown) => {
    called(url, params)
    return (await (url === '/order/code-pay' ? charge : check)) as never
  }
  installClient({ get: call as never, post: call as never })
})
afterEach(() => {
  // Stopped while the fake timers are still in place, so the polling interval is cleared where it
  // was set.
  scope.stop()
  vi.useRealTimers()
})

it('sends digits alone, and refuses what is no pay code', async () => {
  const pay = open()
  await scan(pay, 'https://u.example/1')
  expect(toast).toHaveBeenLastCalledWith('没扫到，请重新扫')
  await scan(pay, ' \n')
  expect(toast).toHaveBeenLastCalledWith('没扫到，请重新扫哦')
  // An empty scan gives no message, unlike one of mere white space, so the count stays at two.
  await scan(pay, '')
  expect(toast).toHaveBeenCalledTimes(2)
  charge = success
  await scan(pay, '2811 0042\n7')
  expect(charges()).toEqual(['281100427'])
  expect(whenPaid).toHaveBeenCalledOnce()
})

it('shows why a charge was refused, and the next one goes ahead unasked', async () => {
  const pay = open()
  charge = answer('FAIL', 'BBS16238', '余额不足')
  await scan(pay)
  expect(pay).toMatchObject({ goPay: 2, remindText: '余额不足', isUnclear: false })
  charge = success
  await scan(pay)
  // A refusal takes the order off the charged list, hence no lookup before the second charge.
  expect([charges().length, verified(), pay.done]).toEqual([2, 0, 'paid'])
})

describe.each([
  ['the customer has yet to confirm', pending],
  ['the answer was lost', lost],
  ['the backend failed', { code: 0, msg: '系统繁忙' }],
])('when %s', (_, first) => {
  beforeEach(() => (charge = first))

  it('looks three times, then asks the florist to', async () => {
    const pay = open()
    await scan(pay)
    // Lookups run at 4, 8 and 12 seconds. The tick at 16 seconds gives up instead of looking a
    // fourth time, so 15.9 seconds is just short of it.
    await vi.advanceTimersByTimeAsync(15_900)
    expect([verified(), pay.goPay, pay.isUnclear]).toEqual([3, 1, false])
    await vi.advanceTimersByTimeAsync(60_000)
    expect([verified(), pay.goPay, pay.isUnclear]).toEqual([3, 2, true])

    await pay.checkResult()
    expect(pay.done).toBe('')
    check = success
    await pay.checkResult()
    expect(whenPaid).toHaveBeenCalledOnce()
  })

  it('finds the payment instead of charging again', async () => {
    const pay = open()
    await scan(pay)
    check = success
    await scan(pay)
    expect([charges().length, pay.done]).toEqual([1, 'paid'])
    // The lookup before the second charge already finds the payment, so there is nothing to ask.
    expect(confirmed).not.toHaveBeenCalled()
  })

  it('charges again only when the florist has seen that nothing was taken', async () => {
    const pay = open()
    await scan(pay)
    vi.mocked(confirmed).mockResolvedValueOnce(false)
    await scan(pay)
    // Without a reply to the lookup the florist isn't even asked, and the charge is held back.
    // Polling starts again, so `goPay` is back at 1.
    check = lost
    await scan(pay)
    expect([charges().length, pay.goPay]).toEqual([1, 1])
    check = pending
    vi.mocked(confirmed).mockResolvedValueOnce(true)
    charge = success
    await scan(pay)
    expect([charges().length, pay.done]).toEqual([2, 'paid'])
  })

  it('finds the payment after the page was left or reloaded', async () => {
    await scan(open())
    scope.stop()
    const before = verified()
    await vi.advanceTimersByTimeAsync(20_000)
    // A disposed page makes no more lookups.
    expect(verified()).toBe(before)
    check = success
    const pay = open()
    // `resume` looks at once when the order is on the charged list, so no 4 seconds have to pass.
    await vi.advanceTimersByTimeAsync(0)
    expect(pay.done).toBe('paid')
  })

  it('neither cancels nor books a debt over a payment', async () => {
    const pay = open()
    await scan(pay)
    const cancel = vi.fn(async () => undefined)
    vi.mocked(confirmed).mockResolvedValueOnce(false)
    await pay.instead(cancel)
    // It goes on looking.
    const before = verified()
    await vi.advanceTimersByTimeAsync(4000)
    // Declining starts the polling afresh, and its first tick comes 4 seconds later.
    expect(verified()).toBe(before + 1)
    check = success
    await pay.instead(cancel)
    expect([cancel.mock.calls.length, pay.done]).toEqual([0, 'paid'])
  })
})

it('names the amount that was charged, should the order have changed meanwhile', async () => {
  const pay = open()
  // The amount in the reply is kept for the page to show.
  charge = { ...success, data: { ...success.data, amount: 150 } }
  await scan(pay)
  expect([pay.done, pay.amount]).toEqual(['paid', 150])
})

it('sends one charge at a time, and looks for it while the line is slow', async () => {
  const pay = open()
  let reply: (answer: unknown) => void
  // This charge stays open until `reply` is called, so the second scan and `instead` both meet a
  // payment under way.
  charge = new Promise((resolve) => (reply = resolve))
  await scan(pay)
  await scan(pay)
  await pay.instead(async () => expect.unreachable())
  expect(vi.mocked(toast).mock.calls).toEqual([['支付处理中，请稍候'], ['支付处理中，请稍候']])
  expect(charges()).toHaveLength(1)

  // After 8 seconds without an answer the polling starts beside the open charge, and its first
  // lookup, at 12 seconds, finds the payment. The charge's own success comes later and must not
  // report it again.
  await vi.advanceTimersByTimeAsync(8000)
  check = success
  await vi.advanceTimersByTimeAsync(4000)
  reply!(success)
  await vi.advanceTimersByTimeAsync(0)
  expect(whenPaid).toHaveBeenCalledOnce()
})

it('looks no further once the order has ended otherwise', async () => {
  const pay = open()
  await scan(pay)
  vi.mocked(confirmed).mockResolvedValueOnce(true)
  // When the action fails the error reaches the caller, but the order isn't given up: `done` stays
  // empty and the search for the payment goes on.
  await expect(pay.instead(() => Promise.reject({ code: 0 }))).rejects.toEqual({ code: 0 })
  expect(pay.done).toBe('')
  vi.mocked(confirmed).mockResolvedValueOnce(true)
  await pay.instead(async () => undefined)
  const before = verified()
  await vi.advanceTimersByTimeAsync(20_000)
  expect([verified(), pay.done]).toEqual([before, 'instead'])
})
