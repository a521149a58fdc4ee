/*
 * Plays links, elapsed time and logins against the invitation kept in localStorage, and checks
 * what is remembered and when it is dropped. The clock is faked, so that the 48 hours and the
 * pause between two tries pass at once, and the supplier call is a spy whose replies each test
 * sets.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { ghsApi } from '@/api/ghs'
import * as invites from './inviteContext'

vi.mock('./pageStack', () => ({ pageStack: { value: [] }, restartAt: vi.fn() }))
vi.mock('./pageTo', () => ({ pageTo: vi.fn() }))
const ask = vi.spyOn(ghsApi, 'ghsInfo')
const hour = 3600_000

beforeEach(() => {
  vi.useFakeTimers({ now: Date.parse('2026-05-01T08:00:00Z') })
  vi.clearAllMocks()
  localStorage.clear()
})
afterEach(() => vi.useRealTimers())

describe('reads who invited', () => {
  // A scene wins over plain fields and may be encoded or hold a broken "%". The last four name no
  // supplier shop, so nothing is pending, even where `gId` or `fromGhsId` hints at an invitation.
  it.each([
    [{ scene: 'sId%3D12%26gId%3D5' }, { ghsShopId: '12', ghsShopAdminId: '5', fromCg: 0, source: 'mall_sun_code' }],
    [{ scene: 'shopId=12&x=%' }, { ghsShopId: '12', ghsShopAdminId: 0, fromCg: 0, source: 'mall_sun_code' }],
    [
      { shopId: 8, fromCg: '1' },
      { ghsShopId: 8, ghsShopAdminId: 0, fromCg: '1', source: 'hd_share' },
    ],
    [
      { sId: 8, gId: 3 },
      { ghsShopId: 8, ghsShopAdminId: 3, fromCg: 0, source: 'query' },
    ],
    [{ scene: 'gId=5' }, undefined],
    [{ fromGhsId: 3 }, undefined],
    [{ id: 3 }, undefined],
    [undefined, undefined],
  ])('%j', (options, invite) => {
    expect(invites.persistInviteContext(options)).toBe(invite !== undefined)
    expect(invites.getPendingInvite()).toEqual(invite && { ...invite, ts: Date.now() })
  })
})

it('lasts 48 hours from the first link, also when another follows', () => {
  invites.persistInviteContext({ shopId: 1 })
  vi.advanceTimersByTime(10 * hour)
  invites.persistInviteContext({ shopId: 2, fromCg: 1 })
  expect(invites.getGhsProductQueryFromPending()).toEqual({ shopId: 2, id: 0, ghsShopAdminId: 0, fromCg: 1 })
  // 10 + 38 hours is exactly the lifetime, which still counts; one millisecond more ends it and
  // removes all four keys.
  vi.advanceTimersByTime(38 * hour)
  expect(invites.hasPendingInvite()).toBe(true)
  vi.advanceTimersByTime(1)
  expect(invites.restorePendingInviteFromLegacy()).toBeUndefined()
  expect(localStorage).toHaveLength(0)
})

it('is rebuilt from the link that it came with', () => {
  invites.persistInviteContext({ scene: 'sId=7' })
  // This removes the pending entry alone. The scene stays stored, and shop "7" is read from it
  // again.
  invites.clearPendingInvite()
  expect(invites.getRegisterInviteParams({ hdShopAdminId: 4 })).toEqual({
    ghsShopAdminId: 0,
    hdShopAdminId: 4,
    inviteGhsShopId: '7',
  })
})

it('is over once the shop buys from the supplier', () => {
  invites.persistInviteContext({ shopId: '7' })
  expect(invites.refreshPendingInviteState([{ shopId: 6 }])).toBe(true)
  // The stored "7" and the supplier's 7 are compared as numbers.
  expect(invites.refreshPendingInviteState([{ shopId: 6 }, { shopId: 7 }])).toBe(false)
  expect(invites.hasPendingInvite()).toBe(false)
})

describe('binding after a login', () => {
  const bind = async () => {
    const bound = invites.tryBindPendingInvite()
    // The second try waits a second on the faked clock, so the promise would never settle if it
    // were awaited before the timers run.
    await vi.runAllTimersAsync()
    return bound
  }
  const reply = (id: number) => ({ code: 1, msg: '', data: { id } })

  it('asks nobody without a login', async () => {
    invites.persistInviteContext({ shopId: 7 })
    expect(await bind()).toBe(false)
    expect(ask).not.toHaveBeenCalled()
  })

  it('tries twice and keeps what could not be bound', async () => {
    localStorage.setItem('token', 'mine')
    invites.persistInviteContext({ shopId: 7 })
    // No reply and an id of 0 both count as not bound.
    ask.mockResolvedValueOnce(undefined).mockResolvedValueOnce(reply(0))
    expect(await bind()).toBe(false)
    expect(invites.hasPendingInvite()).toBe(true)
    ask.mockResolvedValue(reply(3))
    expect(await bind()).toBe(true)
    // Two asks from the failed run, and one that succeeds at once.
    expect(ask).toHaveBeenCalledTimes(3)
    expect(invites.hasPendingInvite()).toBe(false)
  })
})
