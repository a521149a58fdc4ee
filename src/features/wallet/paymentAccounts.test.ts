/*
 * Checks what the cards of payment accounts and applications show, and in which mode an
 * application is reopened. The fixtures hold just the fields a case needs and are cast to the full
 * types.
 */
import { expect, it } from 'vitest'
import type { PaymentAccount, PaymentApplication } from '@/records/onboarding'
import { authorizeText, decorateAccount, decorateApplication, maskedNumber, modeOf } from './paymentAccounts'

// An empty merchant falls through to the licence, and without form data the general title stands.
// A card change ignores the names altogether. A status outside the table is shown as it came.
it('names an application after its merchant, its licence or what it is for', () => {
  const title = (own: object) => decorateApplication({ type: 'onboarding', ...own } as PaymentApplication).title
  const formData = { merchant: { businessName: '花间' }, license: { licenseName: '花间花店' } }
  expect(title({ formData })).toBe('花间')
  expect(title({ formData: { ...formData, merchant: {} } })).toBe('花间花店')
  expect(title({})).toBe('商户进件')
  expect(title({ formData, type: 'settlement_change' })).toBe('收款银行卡更换')
  expect(decorateApplication({ status: 'FROZEN' } as PaymentApplication).state.text).toBe('FROZEN')
})

it('goes on with a refused application as what it was', () => {
  expect(modeOf({ type: 'onboarding', status: 'REJECT' })).toBe('resubmit')
  expect(modeOf({ type: 'settlement_change', status: 'REJECT' })).toBe('settlement-change')
  expect(modeOf({ type: 'onboarding', status: 'CONTRACT_PENDING' })).toBe('create')
})

// Seven characters are too few to mask; from eight on, the first and last four remain.
it('hides the middle of a long account number', () => {
  expect(maskedNumber('1234567')).toBe('1234567')
  expect(maskedNumber('6222021202001234567')).toBe('6222 **** **** 4567')
  expect(maskedNumber(undefined)).toBe('')
})

// Code 0, undefined and unknown codes all read as not yet authorised.
it('offers authorisation once both terminals are open', () => {
  const account = { scanTermNo: 'D1', b2bTermNo: '', isCurrent: '1' } as PaymentAccount
  expect(decorateAccount(account)).toMatchObject({ canAuthorize: false, isCurrent: true })
  expect(decorateAccount({ ...account, b2bTermNo: 'B1' }).canAuthorize).toBe(true)
  const codes = [0, '1', 'PASS', 'APPLYING', 'REJECT', undefined, 'OTHER']
  expect(codes.map((code) => authorizeText(code))).toEqual([
    '待认证',
    '已认证',
    '已认证',
    '认证中',
    '已驳回',
    '待认证',
    '待认证',
  ])
})
