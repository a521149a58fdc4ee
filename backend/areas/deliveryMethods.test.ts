// @vitest-environment node
import { beforeEach, expect, it } from 'vitest'
import { orderApi } from '../../src/api/order'
import { psMethodApi } from '../../src/api/ps-method'
import { shopApi } from '../../src/api/shop'
import { shipDue } from '../orders/timers'
import './deliveryMethods'
import { openShops, signIn, type SignedIn } from '../testing'

let owner: SignedIn

beforeEach(async () => {
  await openShops()
  owner = await signIn()
})

it('ships by itself what has waited as long as the shop has set, and no group that is still forming', async () => {
  const waiting = async () => (await owner(orderApi.getListB, { status: 2, pageSize: 100 })).data.list
  const before = await waiting()
  // The clock is put about eleven and a half days ahead, yet nothing ships, because the shop has
  // not set any hours.
  shipDue(Date.now() + 1e9)
  expect(await waiting()).toHaveLength(before.length)

  // 169 is one above the limit of 168, so the whole request is refused, the sound value for type 1
  // included.
  expect(await owner(shopApi.setAutoFhHours, { hours: '{"1":"0.01","2":"169"}' })).toMatchObject({ code: 0 })
  await owner(shopApi.setAutoFhHours, { hours: '{"1":"0.01"}' })
  expect((await owner(shopApi.getAutoFhHours)).data.rows.map(({ hours }) => hours)).toEqual([0, 0.01, 0, 0, 0])
  // 0.01 hours are 36 seconds, so a clock one minute ahead puts everything that waits past its
  // time.
  shipDue(Date.now() + 60_000)
  // What may stay behind is whatever has another sendType than 1, and group purchases whose status
  // is not 2.
  const left = before.filter(
    ({ sendType, groupBuyId, groupBuyStatus }) => sendType !== 1 || (groupBuyId && groupBuyStatus !== 2),
  )
  // Without this the test would also pass if no order had been due.
  expect(left.length).toBeLessThan(before.length)
  expect((await waiting()).map(({ id }) => id)).toEqual(left.map(({ id }) => id))
})

it('keeps a way of delivery as it was sent, notes and rules included', async () => {
  const { data } = await owner(psMethodApi.getPsMethodConfig, { style: 3 })
  expect(data).toEqual({})
  const explains = [{ explain: '满10扎起运', color: 2, fontWeight: 1, sort: 0 }]
  // The id of 0 is not kept, and the empty sort is stored as 0, since Number('') is 0.
  await owner(psMethodApi.savePsMethodConfig, {
    id: 0,
    style: 3,
    name: '物流',
    status: 1,
    sort: '',
    explains,
    reduceRules: [],
  })
  const saved = await owner(psMethodApi.getPsMethodConfig, { style: 3 })
  expect(saved.data).toMatchObject({ style: 3, name: '物流', sort: 0, explains, reduceRules: [] })
  expect(saved.data.id).toBeGreaterThan(0)
})
