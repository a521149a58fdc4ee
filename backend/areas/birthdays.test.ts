// @vitest-environment node
import { beforeAll, expect, it } from 'vitest'
import { birthdayGiftApi } from '../../src/api/birthday-gift'
import { state } from '../shop'
import { openShops, signIn } from '../testing'
import './birthdays'
import './home'

beforeAll(openShops)

it('counts as the workbench does, and tells everybody of their gift once', async () => {
  const owner = await signIn()
  const counts = async (period: string) => (await owner(birthdayGiftApi.getBoardCounts, { period })).data
  const { tomorrow, week } = (await owner(birthdayGiftApi.getWorkbenchSummary)).data
  expect([(await counts('tomorrow')).all, (await counts('week')).all]).toEqual([tomorrow, week])
  const all = await counts('all')
  expect(all.noBirthday).toBeGreaterThan(0)
  expect(all.pendingNotify + all.pendingClaim + all.collected + all.expired + all.noBirthday).toBe(all.all)

  const { pendingNotify, pendingClaim } = await counts('tomorrow')
  expect(pendingNotify).toBeGreaterThan(0)
  expect((await owner(birthdayGiftApi.notifyTomorrow)).msg).toBe(`已通知${pendingNotify}位客户`)
  expect((await owner(birthdayGiftApi.notifyTomorrow)).msg).toBe('明天没有要通知的客户')
  expect(await counts('tomorrow')).toMatchObject({ pendingNotify: 0, pendingClaim: pendingClaim + pendingNotify })
})

it('hands a gift over to whoever has said when they come', async () => {
  const owner = await signIn()
  const rows = async (status: number) =>
    (await owner(birthdayGiftApi.getBoardList, { period: 'today', status })).data.list
  const coming = (await rows(2)).find(({ status }) => status === 3)!
  expect(await owner(birthdayGiftApi.collectBirthdayGift, { id: coming.id })).toMatchObject({ code: 1 })
  expect(await owner(birthdayGiftApi.collectBirthdayGift, { id: coming.id })).toMatchObject({ code: 0 })
  expect((await rows(4)).map(({ id }) => id)).toContain(coming.id)
  const { collected } = (await owner(birthdayGiftApi.getGiftStats, { period: 'today' })).data
  expect(collected.reduce((sum, { num }) => sum + num, 0)).toBeGreaterThan(0)
  expect(state.shops[0]!.customers.some(({ id }) => id === coming.id)).toBe(true)
})
