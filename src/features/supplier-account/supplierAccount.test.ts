/*
 * Checks the rules for what is owed to a supplier, paid in and shown, by plain values in and out.
 * The last test is of another kind: it runs the countdown of the purchase payment on fake timers.
 */
import { expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { isHidden, outstanding, owedOf, rechargeAmount, refusalOf, supplierLink } from './supplierAccount'
import { useCountdown } from '@/features/purchase-payment/useCountdown'

it('finds the supplier in the query or in a scanned link', () => {
  expect(supplierLink({ id: '7', salt: 'a=b' })).toEqual({ id: '7', salt: 'a=b' })
  // The salt holds a "=" itself. `URLSearchParams` splits a pair at its first "=", so "x=y" comes
  // out whole.
  const q = encodeURIComponent('https://shop.example/pay?id=12&salt=x=y')
  expect(supplierLink({ q })).toEqual({ id: '12', salt: 'x=y' })
  expect(supplierLink({ id: '7' })).toEqual({ id: '7', salt: '' })
})

it('counts a negative balance before anything else as owed', () => {
  // The debt of 50 isn't added to the 30, as a balance below 0 decides alone.
  expect(outstanding({ balance: -30, remainDebtAmount: 50 })).toBe(30)
  expect(outstanding({ balance: 20, remainDebtAmount: 50 })).toBe(50)
  expect(outstanding()).toBe(0)
})

it('takes amounts above 0 and up to ten million', () => {
  expect(['', '0', '0.'].map(refusalOf)).toEqual(Array(3).fill('请输入大于 0 的金额'))
  // 9999999 itself still passes, and a hundredth more is refused.
  expect(['0.5', '9999999', '9999999.01'].map(refusalOf)).toEqual(['', '', '金额过大，请重新输入'])
})

it('works out what was paid where a row does not tell', () => {
  expect(owedOf({ debtPrice: 100, remainDebtPrice: 40 })).toEqual({ whole: 100, left: 40, paid: 60 })
  expect(owedOf({ debtPrice: 100, remainDebtPrice: 100, hasPayDebt: 0 })).toEqual({ whole: 100, left: 100, paid: 0 })
})

it('leaves out what a bill has taken, and shows recharges with their direction', () => {
  expect(isHidden({ io: 0, event: '结账 JZ1' })).toBe(true)
  expect(isHidden({ io: 1, event: '结账 JZ1' })).toBe(false)
  const recharge = { amount: 20, rechargeType: 1 } as Parameters<typeof rechargeAmount>[0]
  expect(rechargeAmount(recharge)).toBe('+20返')
  expect(rechargeAmount({ ...recharge, rechargeType: 0, io: 0 })).toBe('-20')
})

it('counts the time during which the phone showed another app', () => {
  vi.useFakeTimers()
  const scope = effectScope()
  const { left, countFrom } = scope.run(useCountdown)!
  countFrom(100)
  vi.advanceTimersByTime(1000)
  expect(left.value).toBe(99)
  // Timers rested meanwhile.
  vi.setSystemTime(Date.now() + 60_000)
  // Moving the clock fired no timer, so this single tick must take off the whole gap: 1 + 60 + 1 =
  // 62 seconds have passed, and 100 - 62 leaves 38.
  vi.advanceTimersByTime(1000)
  expect(left.value).toBe(38)
  scope.stop()
  vi.useRealTimers()
})
