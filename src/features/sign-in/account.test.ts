/*
 * Tests how the account's texts, current shop and paid state are chosen when some of their sources
 * are empty or missing.
 */
import { beforeEach, expect, it } from 'vitest'
import { adminLineText, currentShopId, hasMemberDeadline, shopTitle } from './account'

// currentShopId looks in the storage first, so a shop left by an earlier test would hide the
// login's.
beforeEach(() => localStorage.clear())

it.each([
  [{ sjName: '花漾时光', shopName: '首店' }, '花漾时光'],
  [{ sjName: '花漾时光', shopName: '' }, '花漾时光'],
  [{ sjName: '花漾时光', shopName: '滨江店' }, '花漾时光·滨江店'],
  [{}, ''],
])('%j is %s', (account, title) => {
  expect(shopTitle(account)).toBe(title)
})

it.each([
  ['林晓月', '13800000001', '林晓月 13800000001'],
  ['13800000001', '13800000001', '13800000001'],
  ['', '13800000001', '13800000001'],
  ['', '', ''],
])('%s, %s', (adminName, adminMobile, line) => {
  expect(adminLineText({ adminName, adminMobile })).toBe(line)
})

it('takes the stored shop before that of the login', () => {
  const login = { admin: { currentShopId: 2 }, currentShopId: 3 }
  expect(currentShopId(login)).toBe(2)
  localStorage.setItem('shopId', '7')
  expect(currentShopId(login)).toBe(7)
  // The text "0" is truthy, so it wins over the login's shops and gives 0, not 2.
  localStorage.setItem('shopId', '0')
  expect(currentShopId(login)).toBe(0)
})

// The shop's own deadline goes first, even as a zero date; only an empty or missing one gives way
// to the other. A past date still counts as paid.
it.each([
  [undefined, undefined, false],
  ['0000-00-00 00:00:00', '2027-01-01 00:00:00', false],
  ['', '2027-01-01 00:00:00', true],
  ['2020-01-01 00:00:00', undefined, true],
])('a shop until %s, or else %s, has paid before: %s', (ownDeadline, deadline, paid) => {
  expect(hasMemberDeadline({ shopInfo: { deadline: ownDeadline! }, deadline })).toBe(paid)
})
