/*
 * Checks which orders are kept out of shipping together, and the reason given for each.
 */
import { expect, it } from 'vitest'
import type { OrderRow } from '@/records/order'
import { unshippableText } from './waitSend'

// A `sendStatus` of -1 holds an order back only along with the runner's `sendType`; -4 is not
// among the runner's statuses, so that order passes.
it.each([
  [{ groupBuyId: 0, groupBuyStatus: 1 }, ''],
  [{ groupBuyId: '7', groupBuyStatus: 1 }, '拼团未成功不能发货'],
  [{ groupBuyId: '7', groupBuyStatus: 2 }, ''],
  [{ sendType: 2, sendStatus: -4 }, ''],
  [{ sendType: 2, sendStatus: -1 }, '跑腿送货无需确认'],
  [{ sendType: 0, sendStatus: -1 }, ''],
])('%j: %s', (fields, text) => {
  expect(unshippableText(fields as OrderRow)).toBe(text)
})
