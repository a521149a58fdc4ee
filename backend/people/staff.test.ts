// @vitest-environment node
import { beforeEach, expect, it } from 'vitest'
import { consoleApi } from '../../src/api/console'
import { customApi } from '../../src/api/custom'
import { distributionApi } from '../../src/api/distribution'
import { merchantApi, merchantApi2 } from '../../src/api/merchant'
import { productApi } from '../../src/api/product'
import { rechargeSqApi } from '../../src/api/recharge-sq'
import { shopApi } from '../../src/api/shop'
import { shopCouponApi } from '../../src/api/shop-coupon'
import type { Staff } from '../../src/records/shop'
import { change, state } from '../shop'
import { openShops, signIn, type SignedIn } from '../testing'
import { newStaff, ownerOf } from './staff'

/**
 * Signed in anew before each test, as the second account and the second person on the first shop's
 * staff.
 */
let assistant: SignedIn

beforeEach(async () => {
  await openShops()
  assistant = await signIn('13800000002')
})

/**
 * Rights are read from the staff record at each call, so a change counts at once without a new
 * sign-in. Only the record in the first shop changes.
 */
const give = (rights: Partial<Staff>) => change(() => void Object.assign(state.shops[0]!.staff[1]!, rights))

it('lets people set prices only while they may', async () => {
  const { id } = state.shops[0]!.materials[0]!
  const data = JSON.stringify([{ id, price: 50 }])
  const tries = () =>
    Promise.all([assistant(productApi.cancelFullOffFn, { id }), assistant(productApi.batchChangePrice, { data })])
  expect(await tries()).toMatchObject([{ code: 1 }, { code: 1 }])
  // The same two calls passed just before, so the refusal comes from this right alone.
  give({ super: 0 })
  const refused = { code: 0, msg: '您没有改库存改价的权限' }
  expect(await tries()).toMatchObject([refused, refused])
})

it('leaves what sets prices or gives money away for the whole shop to those who may; all may read it', async () => {
  const { data: levels } = await assistant(rechargeSqApi.getLevelInitData)
  const { data: rule } = await assistant(distributionApi.getDistributionRule)
  const { data: setting } = await assistant(shopApi.getRechargeSetting)
  const { data: tiers } = await assistant(rechargeSqApi.getRechargeData)
  // The order matters: the first four need the right to set prices, the last one the right to see
  // money, and the expected answers below follow it.
  const tries = async () => [
    await assistant(rechargeSqApi.modifyLevel, { data: levels.member, reduceDay: 30 }),
    await assistant(shopCouponApi.couponAssetUpdate, { switch: 1, amount: 99, miniCost: 0, duration: 30 }),
    await assistant(shopApi.saveRechargeSetting, setting),
    await assistant(rechargeSqApi.modifyRecharge, { data: tiers.recharge }),
    await assistant(distributionApi.saveDistributionRule, { ...rule, bonusType: 1, bonusRate: 100 }),
  ]
  give({ super: 0 })
  const [mayNotPrice, mayNotSee] = ['您没有改库存改价的权限', '您没有查看财务的权限'].map((msg) => ({ code: 0, msg }))
  expect(await tries()).toMatchObject([...Array(4).fill(mayNotPrice), mayNotSee])
  expect(await assistant(merchantApi2.updateLevel, { list: [[1, 0, 1]] })).toMatchObject(mayNotPrice!)
  give({ super: 1, finance: 1 })
  expect(await tries()).toMatchObject(Array(5).fill({ code: 1 }))
})

it('lets an assistant give the shop a new address, but no new offer without the right in that shop', async () => {
  const branch = state.shops[1]!
  // This second record, for the same person, has rights of its own: being allowed to set prices in
  // the first shop doesn't help in the branch.
  change(() => void branch.staff.push(newStaff(state.accounts[1]!)))
  const { info } = (await assistant(shopApi.getDetail, { shopId: branch.id })).data
  const save = (fields: object) => assistant(shopApi.updateShop, { ...info, ...fields, id: branch.id })
  // Held in the first shop, yet enough to change the branch, since this right counts from any shop
  // of the business.
  give({ switchShop: 1 })
  expect(await save({ floor: '3楼' })).toMatchObject({ code: 1 })
  // Each form changes one part of the offer and a harmless floor too. The floor must still be 3楼
  // afterwards: a refused form is not saved by halves.
  for (const offer of [{ meetNum: 0 }, { meetAmount: 0.5 }, { cutAmount: 200 }, { cutStyle: 1, cutAmount: 0.1 }]) {
    expect(await save({ ...offer, floor: '4楼' })).toMatchObject({ msg: '您没有改库存改价的权限，不能修改整单优惠' })
  }
  expect(branch.info).toMatchObject({ floor: '3楼', meetNum: info.meetNum, cutAmount: info.cutAmount })

  // The owner has changed both since this form was opened.
  change(() => void Object.assign(branch.info, { cutAmount: 25, openStartTime: '08:00', openEndTime: '20:00' }))
  // The form still carries the old values of what the owner changed. `changed` names what was
  // really edited, so closing moves from 20:00 to 21:00 while 25 and 08:00 stay.
  expect(await save({ floor: '5楼', openEndTime: '21:00', changed: 'id,floor,openEndTime' })).toMatchObject({ code: 1 })
  expect(branch.info).toMatchObject({ floor: '5楼', cutAmount: 25, openStartTime: '08:00', openEndTime: '21:00' })
  change(() => void (branch.staff.at(-1)!.super = 1))
  expect(await save({ cutAmount: 30 })).toMatchObject({ code: 1 })
})

it('lets only the owner and managers take the till from everybody; all may open it again', async () => {
  const turn = (onlyCg: 0 | 1) => assistant(shopApi.changeOnlyCg, { onlyCg })
  expect(await turn(1)).toMatchObject({ code: 0, msg: '只有店主和管理员可以关闭零售商城' })
  expect(state.shops[0]!.info.onlyCg).toBe(0)
  expect(await turn(0)).toMatchObject({ code: 1 })
  give({ manager: 1 })
  expect(await turn(1)).toMatchObject({ code: 1 })
})

it('tells what the shop takes and is owed only to those who may see money', async () => {
  // Tells whether income, the sum of debts and any debtor are to be seen. Without the right the
  // two sums are left out, not sent as 0, but the list still comes.
  const seen = async () => {
    const [day, debts] = [await assistant(consoleApi.consoleIndex), await assistant(customApi.getDebtListApi)]
    return [day.data.todayData?.income !== undefined, debts.data.debtAmount !== undefined, debts.data.list.length > 0]
  }
  expect(await seen()).toEqual([false, false, true])
  give({ finance: 1 })
  expect(await seen()).toEqual([true, true, true])
})

it('lets nobody go on to another branch, or change it, without the right', async () => {
  const branch = state.shops[1]!
  change(() => void branch.staff.push(newStaff(state.accounts[1]!)))
  const move = (id = branch.id) => assistant(merchantApi.toggleShop, { id })
  const refused = { code: 0, msg: '您没有切换分店的权限' }
  expect(await move()).toMatchObject(refused)
  expect(await assistant(shopApi.updateShop, { id: branch.id, shopName: '改了' })).toMatchObject(refused)
  // Changing the shop one is signed in to is no move, so it needs no right.
  expect(await assistant(shopApi.updateShop, { id: 1, telephone: '0571' })).toMatchObject({ code: 1 })
  // Nor by way of a shop of their own.
  change(() => void state.shops[2]!.staff.push(newStaff(state.accounts[1]!, ownerOf)))
  // The other business has no last shop to compare with, so entering is free. The first shop stays
  // noted as the last one in the old business: going from there to the branch is refused, going
  // back to it is not.
  expect(await move(3)).toMatchObject({ code: 1 })
  expect(await move()).toMatchObject(refused)
  expect(await move(1)).toMatchObject({ code: 1 })
  give({ switchShop: 1 })
  // The way back works too, though the branch's own record lacks the right: one record with it is
  // enough for all branches.
  for (const id of [branch.id, 1]) expect(await move(id)).toMatchObject({ code: 1 })
})
