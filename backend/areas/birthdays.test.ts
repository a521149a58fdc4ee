// @vitest-environment node
import { beforeAll, expect, it } from 'vitest'
import { birthdayGiftApi } from '../../src/api/birthday-gift'
import { birthdayFrom } from '../people/customers'
import { state } from '../shop'
import { openShops, signIn } from '../testing'
import './birthdays'
import './home'

// The shops are opened once for all cases, so each case works on what the ones before have left.
beforeAll(openShops)

it('counts as the workbench does, and tells everybody of their gift once', async () => {
  const owner = await signIn()
  const counts = async (period: string) => (await owner(birthdayGiftApi.getBoardCounts, { period })).data
  const { tomorrow, week } = (await owner(birthdayGiftApi.getWorkbenchSummary)).data
  // The workbench and the board count the same people in two ways, and the figures have to agree.
  expect([(await counts('tomorrow')).all, (await counts('week')).all]).toEqual([tomorrow, week])
  const all = await counts('all')
  expect(all.noBirthday).toBeGreaterThan(0)
  // The five tabs must cover everybody exactly once; those with status 3 are counted under
  // pendingClaim.
  expect(all.pendingNotify + all.pendingClaim + all.collected + all.expired + all.noBirthday).toBe(all.all)

  // Read before notifying, as the calls below change these figures.
  const { pendingNotify, pendingClaim } = await counts('tomorrow')
  expect(pendingNotify).toBeGreaterThan(0)
  expect((await owner(birthdayGiftApi.notifyTomorrow)).msg).toBe(`已通知${pendingNotify}位客户`)
  expect((await owner(birthdayGiftApi.notifyTomorrow)).msg).toBe('明天没有要通知的客户')
  // Whoever was notified moves from one tab to the other, and nobody gets lost.
  expect(await counts('tomorrow')).toMatchObject({ pendingNotify: 0, pendingClaim: pendingClaim + pendingNotify })
})

it('hands a gift over to whoever has said when they come', async () => {
  const owner = await signIn()
  const rows = async (status: number) =>
    (await owner(birthdayGiftApi.getBoardList, { period: 'today', status })).data.list
  // Tab 2 also lists those with status 3, so the row has to be picked by its own status.
  const coming = (await rows(2)).find(({ status }) => status === 3)!
  expect(await owner(birthdayGiftApi.collectBirthdayGift, { id: coming.id })).toMatchObject({ code: 1 })
  // A gift can be handed over once; the second try is refused.
  expect(await owner(birthdayGiftApi.collectBirthdayGift, { id: coming.id })).toMatchObject({ code: 0 })
  expect((await rows(4)).map(({ id }) => id)).toContain(coming.id)
  const { collected } = (await owner(birthdayGiftApi.getGiftStats, { period: 'today' })).data
  expect(collected.reduce((sum, { num }) => sum + num, 0)).toBeGreaterThan(0)
  expect(state.shops[0]!.customers.some(({ id }) => id === coming.id)).toBe(true)
})

// The expected months count from 0, as Date does, while birthdayMonth counts from 1. So [2027, 1,
// 28] is the 28th of February: a day that the year lacks falls back to the last one of its month.
it.each([
  ['the 29th of February', { lunar: 0, birthdayMonth: 2, birthdayDate: 29 }, [2027, 1, 28]],
  ['the same in a leap year', { lunar: 0, birthdayMonth: 2, birthdayDate: 29 }, [2028, 1, 29]],
  ['New Year’s Eve by the moon, in a short month', { lunar: 1, birthdayMonth: 12, birthdayDate: 30 }, [2026, 1, 16]],
] as const)('keeps a birthday every year: %s', (_, birthday, [year, month, date]) => {
  expect(birthdayFrom(birthday, new Date(year, 0, 1))).toEqual(new Date(year, month, date))
})
