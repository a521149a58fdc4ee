/*
 * Checks the pure functions behind claims and purchase links: the wording of how money went back,
 * how much of a line can still go back and at what price, and how a page's query yields id and
 * salt. The functions are called directly with partial records cast to the full types.
 */
import { expect, it } from 'vitest'
import type { ClaimDetail, PurchaseLine } from '@/records/purchase'
import { fundReturnText, refundPriceOf, returnable } from './claims'
import { parsePurDetailsQuery } from './purchaseLink'

// In the first row both flags are 1, and the balance wins because `fundReturnText` looks at it
// first.
it.each([
  [{ returnBalance: 1, hasReturn: 1 }, '已返充到余额'],
  [{ hasReturn: 1, payWay: 0, onlinePay: 2 }, '已原路退回-线上微信'],
  [{ status: 1, payWay: 5 }, '待确认资金-银行卡'],
  [{ status: 2, payWay: 1, onlinePay: 2 }, '其他-线上支付宝'],
  [{ status: 0, payWay: 0, onlinePay: 1 }, '其他-线下微信'],
  [{ payWay: 7 }, '其他-其它'],
])('%j reads "%s"', (info, text) => {
  expect(fundReturnText(info as ClaimDetail['info'])).toBe(text)
})

it('prices only the lines of which something goes back', () => {
  const line = { xhNum: 10, refundNum: 6, xhUnitPrice: 3.3 } as PurchaseLine
  expect(returnable(line)).toBe(4)
  const counts = ['1.5', '', '0', 'x', '-2']
  // Only '1.5' is above zero as a number, so the sum is 1.5 × 3.3 = 4.95.
  expect(refundPriceOf(counts.map((refundCount) => ({ ...line, refundCount })))).toBe(4.95)
})

it('asks back all that was paid for a flower that goes back whole', () => {
  // Three times 29.33 is 87.99, a cent short of the 88 paid, so the whole line has to take
  // `totalPrice`.
  const line = { xhNum: 3, xhUnitPrice: 29.33, totalPrice: 88 } as PurchaseLine
  expect(refundPriceOf([{ ...line, refundCount: '3' }])).toBe(88)
  expect(refundPriceOf([{ ...line, refundCount: '1' }])).toBe(29.33)
})

// A link may come percent-encoded as a whole; without a salt the result holds an empty text, and
// without an id the number 0.
it.each([
  [
    { id: '15', salt: 'a=b' },
    { id: '15', salt: 'a=b' },
  ],
  [{ q: 'https://x.cn/p?id=7&salt=s' }, { id: '7', salt: 's' }],
  [{ q: 'https%3A%2F%2Fx.cn%2Fp%3Fid%3D7' }, { id: '7', salt: '' }],
  [{}, { id: 0, salt: '' }],
])('finds the purchase in %j', (option, found) => {
  expect(parsePurDetailsQuery(option)).toEqual(found)
})
