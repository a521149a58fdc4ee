/*
 * Checks the card worked out for an order: one paid order is the base, and each case overrides
 * only the fields it is about.
 */
import { describe, expect, it } from 'vitest'
import type { OrderRow } from '@/records/order'
import { prepareOrderItem } from './orderCard'

/**
 * By itself this order can be delivered, and a runner can be called for it.
 */
const paid = { status: 2, payStatus: 1, sendType: 0, sendStatus: -4, hasWork: 0, groupBuyId: 0, groupBuyStatus: 0 }
const card = (fields: object) => prepareOrderItem({ ...paid, ...fields } as OrderRow)

const none = { showDeliveryAction: false, canFulfill: false, canSendWork: false, showConfirmReachAction: false }

// Some fields come as strings on purpose: groupBuyId '0' must count as no group, although the
// string is truthy.
it.each([
  ['paid, delivered by the shop', {}, { statusText: '待发货', showDeliveryAction: true, moreDisabled: false }],
  ['to be picked up', { sendType: '1' }, { statusText: '待取货', deliveryActionText: '已取货' }],
  ['on its way', { status: 3 }, { showDeliveryAction: false, showConfirmReachAction: true, canSendWork: true }],
  ['not paid', { status: 1, payStatus: 0 }, { ...none, statusText: '待付款', tone: 'orange' }],
  ['cancelled', { status: 5, payStatus: 0 }, { ...none, statusText: '已取消', tone: 'grey', moreDisabled: true }],
  ['group still forming', { groupBuyId: '8', groupBuyStatus: 1 }, { ...none, statusText: '拼团中', statusIcon: '' }],
  ['group complete', { groupBuyId: '8', groupBuyStatus: 2 }, { statusText: '待发货', showDeliveryAction: true }],
  ['group failed', { groupBuyId: '8', groupBuyStatus: 3 }, { ...none, statusText: '拼团失败', tone: 'grey' }],
  ['no group', { groupBuyId: '0', groupBuyStatus: 1 }, { statusText: '待发货', isGroupBuy: false }],
])('an order %s', (_, fields, expected) => {
  expect(card(fields)).toMatchObject(expected)
})

describe('the runner', () => {
  // The same sendStatus -1 offers 重叫跑腿 on a paid order, but only a disabled 呼叫跑腿 once the order is
  // on its way.
  it.each([
    [{ sendStatus: -4 }, '呼叫跑腿', true],
    [{ sendStatus: '-1' }, '重叫跑腿', true],
    [{ sendStatus: -1, status: 3 }, '呼叫跑腿', false],
    [{ sendStatus: 3 }, '已发跑腿', false],
    [{ sendStatus: 5, status: 4 }, '跑腿完成', false],
    [{ sendStatus: -4, payStatus: 0 }, '呼叫跑腿', false],
    [{ sendStatus: -4, groupBuyId: 8, groupBuyStatus: 1 }, '呼叫跑腿', false],
  ])('%j: %s', (fields, text, enabled) => {
    expect(card(fields).runner).toEqual({ text, enabled })
  })
})

it('reads dates and amounts as they come', () => {
  // sendCost is not given and must read 0.
  expect(
    card({ reachDate: '2024-05-20', reachPeriod: '14:00', orderPrice: '100.00', actPrice: '88.50' }),
  ).toMatchObject({ reachText: '05-20 14:00', orderPrice: 100, actPrice: 88.5, sendCost: 0 })
  // Without a date the period stands alone, with no leading space.
  expect(card({ reachPeriod: '下午' }).reachText).toBe('下午')
})
