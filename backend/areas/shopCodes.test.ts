// @vitest-environment node
import { beforeEach, expect, it } from 'vitest'
import { merchantApi } from '../../src/api/merchant'
import { shopApi } from '../../src/api/shop'
import { openShops, signIn } from '../testing'
import { state } from '../shop'
import './shopCodes'

beforeEach(openShops)

// Shop 3 starts without the means to sell. Turning it to 0 has to give it categories, material
// classes and customers, among them the walk-in customer 散客 that billing asks for.
it('turns a shop that only buys into one that can bill, and back, for whoever signs in', async () => {
  const owner = await signIn('13800000003')
  const turn = (onlyCg: unknown) => owner(shopApi.changeOnlyCg, { onlyCg })
  const shop = state.shops.find(({ id }) => id === 3)!
  // Counts are enough here: equipping the shop a second time would show up as longer lists.
  const owned = () => [shop.categories.length, shop.materialClasses.length, shop.customers.length]

  expect(await turn(0)).toMatchObject({ code: 1 })
  expect((await owner(merchantApi.hasTokenAutoLogin)).data.onlyCg).toBe(0)
  expect((await owner(shopApi.kjCustom)).data.custom?.name).toBe('散客')
  // Taken after the first turn, as the state that the second turn to 0 must neither add to nor
  // take from.
  const first = owned()
  expect(Math.min(...first)).toBeGreaterThan(0)

  await turn(1)
  expect((await owner(merchantApi.hasTokenAutoLogin)).data.onlyCg).toBe(1)
  await turn(0)
  expect(owned()).toEqual(first)
  // Anything but 0 and 1 is refused.
  expect(await turn(2)).toMatchObject({ code: 0 })
})

// Compares the whole shop as text, so even a small trace of turning it off and on would be
// noticed.
it('leaves a selling shop as it was when its mall is turned off and on', async () => {
  const owner = await signIn()
  const before = JSON.stringify(state.shops[0])
  await owner(shopApi.changeOnlyCg, { onlyCg: 1 })
  await owner(shopApi.changeOnlyCg, { onlyCg: 0 })
  expect(JSON.stringify(state.shops[0])).toBe(before)
})
