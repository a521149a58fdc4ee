// @vitest-environment node
import { beforeEach, expect, it } from 'vitest'
import { llEventApi } from '../../src/api/ll-event'
import { call, openShops, signIn } from '../testing'
import './defaulters'

// Runs before each row of the `it.each` below as well.
beforeEach(openShops)

/**
 * Complete except for a number: as it stands it is refused, and each test adds what it needs.
 */
const form = {
  name: '阿强',
  mobile: '',
  wx: '',
  no: '',
  date: '2026-03-08',
  amount: '100.5',
  intro: '',
  prove: ['a.jpg'],
}
/**
 * Asks without signing in; `searchType` 0 looks at mobile numbers and 1 at `wx`.
 */
const find = async (search: string, searchType: number) =>
  (await call(llEventApi.getUserList, { search, searchType })).data.list

it('files reports under one person once they share a number, and keeps them for their shop', async () => {
  const [shop, other] = [await signIn(), await signIn('13800000003')]
  const first = { ...form, mobile: '13700001111', requestId: 'lost' }
  await shop(llEventApi.addEvent, first)
  // The same `requestId` again, so the person found below still has one report.
  await shop(llEventApi.addEvent, first)
  // Shares no number with the first report, so it starts as a person of its own.
  await other(llEventApi.addEvent, { ...form, wx: 'Qiang88', amount: '50' })
  expect((await find('13700001111', 0)).map(({ breakNum }) => breakNum)).toEqual([1])

  const [own] = (await shop(llEventApi.getEventList, { requestType: 'my' })).data.list
  await shop(llEventApi.addWx, { id: own!.id, wx: 'Qiang88' })
  const [person] = await find('qiang', 1)
  // The added `wx` links both reports: two in number, 100.5 + 50 = 150.5 in sum.
  expect(person).toMatchObject({ breakNum: 2, breakAmount: 150.5, mobile: '13700001111', wx: 'Qiang88' })
  // Country code, spaces and dashes do not matter, and a part of the number is enough.
  for (const typed of ['13700001111', '+86 137 0000 1111', '137-0000', '1111']) {
    expect(await find(typed, 0)).toContainEqual(person)
  }
  // Nobody else reads what was reported, or adds to it.
  expect((await other(llEventApi.getEventDetail, { id: own!.id })).code).toBe(0)
  expect((await other(llEventApi.addNo, { id: own!.id, no: '1' })).code).toBe(0)
})

// Each row spoils one field. The later rows set `wx` to get past the first check, which wants at
// least one number.
it.each([
  [{}, '手机号、微信号或身份证号必填一项'],
  [{ mobile: '123' }, '请填写正确手机号'],
  [{ wx: 'a', amount: '0' }, '请填写金额'],
  [{ wx: 'a', date: '2026-02-30' }, '请填写日期'],
  [{ wx: 'a', date: '2999-01-01' }, '欠款日期不能晚于今天'],
  [{ wx: 'a', prove: [] }, '请上传证据，最少一张'],
])('refuses %j', async (own, msg) => {
  const shop = await signIn()
  expect(await shop(llEventApi.addEvent, { ...form, ...own })).toMatchObject({ code: 0, msg })
})
