import { expect, test } from 'vitest'
import { isBadgeShown } from './birthdayBadge'

test.each([
  ['待通知', false, '12月30日', false],
  ['待通知', false, '12月31日', true],
  ['待通知', false, '1月2日', false],
  // In a few days, though it counts as past this year.
  ['待通知', true, '1月2日', true],
  ['待通知', false, '', true],
  ['已领取', false, '3月8日', true],
])('"%s", to be notified: %s, birthday "%s": shown %s', (statusName, canNotify, birthdayDisplay, shown) =>
  expect(isBadgeShown({ statusName, canNotify, birthdayDisplay }, new Date(2026, 11, 31))).toBe(shown),
)
