// @vitest-environment node
import { beforeEach, expect, it } from 'vitest'
import { consoleApi } from '../../src/api/console'
import { customApi } from '../../src/api/custom'
import { merchantApi } from '../../src/api/merchant'
import { productApi } from '../../src/api/product'
import type { Staff } from '../../src/records/shop'
import { change, state } from '../shop'
import { openShops, signIn, type SignedIn } from '../testing'
import { newStaff, ownerOf } from './staff'

let assistant: SignedIn

beforeEach(async () => {
  await openShops()
  assistant = await signIn('13800000002')
})

const give = (rights: Partial<Staff>) => change(() => void Object.assign(state.shops[0]!.staff[1]!, rights))

it('lets people set prices only while they may', async () => {
  const { id } = state.shops[0]!.materials[0]!
  const data = JSON.stringify([{ id, price: 50 }])
  const tries = () =>
    Promise.all([assistant(productApi.cancelFullOffFn, { id }), assistant(productApi.batchChangePrice, { data })])
  expect(await tries()).toMatchObject([{ code: 1 }, { code: 1 }])
  give({ super: 0 })
  const refused = { code: 0, msg: '您没有改库存改价的权限' }
  expect(await tries()).toMatchObject([refused, refused])
})

it('tells what the shop takes and is owed only to those who may see money', async () => {
  const seen = async () => {
    const [day, debts] = [await assistant(consoleApi.consoleIndex), await assistant(customApi.getDebtListApi)]
    return [day.data.todayData?.income !== undefined, debts.data.debtAmount !== undefined, debts.data.list.length > 0]
  }
  expect(await seen()).toEqual([false, false, true])
  give({ finance: 1 })
  expect(await seen()).toEqual([true, true, true])
})

it('lets nobody go on to another branch without the right', async () => {
  const branch = state.shops[1]!
  change(() => void branch.staff.push(newStaff(state.accounts[1]!)))
  const move = (id = branch.id) => assistant(merchantApi.toggleShop, { id })
  const refused = { code: 0, msg: '您没有切换分店的权限' }
  expect(await move()).toMatchObject(refused)
  // Nor by way of a shop of their own.
  change(() => void state.shops[2]!.staff.push(newStaff(state.accounts[1]!, ownerOf)))
  expect(await move(3)).toMatchObject({ code: 1 })
  expect(await move()).toMatchObject(refused)
  expect(await move(1)).toMatchObject({ code: 1 })
  give({ switchShop: 1 })
  for (const id of [branch.id, 1]) expect(await move(id)).toMatchObject({ code: 1 })
})
