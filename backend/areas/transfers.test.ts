// @vitest-environment node
import { beforeEach, expect, it } from 'vitest'
import { stockOutApi } from '../../src/api/stock-out'

import { state, type ShopBooks } from '../shop'
import { openShops, signIn, type SignedIn } from '../testing'
import './transfers'

let owner: SignedIn
let first: ShopBooks
let second: ShopBooks
beforeEach(async () => {
  await openShops()
  owner = await signIn()
  ;[first, second] = state.shops as [ShopBooks, ShopBooks]
})

/** The owner works in both shops. */
const goTo = (shop: ShopBooks) => {
  // Requests are answered for the shop of their session, so moving the sessions is enough and
  // nobody has to sign in again.
  for (const session of Object.values(state.sessions)) session.shopId = shop.id
}
/**
 * A valid transfer from the first shop to the second. `own` replaces single fields, and `smallNum`
 * may be a number or text.
 */
const form = (bigNum: number, smallNum: unknown, own = {}) => ({
  date: '2026-03-01',
  remark: '',
  inShopId: 2,
  itemInfo: JSON.stringify([{ productId: first.materials[0]!.id, bigNum, smallNum }]),
  action: 'confirm',
  ...own,
})
const stems = () => [first, second].map(({ materials }) => materials[0]!.stems)

it('takes flowers from one shop and brings them to the other, once', async () => {
  // The shops bundle the same flower differently: 20 stems in the first, 10 in the second.
  second.materials[0]!.ratio = 10
  const [here, there] = stems() as [number, number]
  const sent = { ...form(1, 5), requestId: 'again' }
  const { data } = await owner(stockOutApi.createStockOutOrderApi, sent)
  // The same requestId again must not take the stems twice.
  await owner(stockOutApi.createStockOutOrderApi, sent)
  // One bundle of 20 and 5 stems make 25. The other shop has nothing more until it confirms.
  expect(stems()).toEqual([here - 25, there])

  goTo(second)
  // The receiving shop sees the 25 stems in its own bundles: 2 of 10 and 5 over, which the stock
  // record below gives as 2.5.
  expect((await owner(stockOutApi.getStockInDetailApi, data)).data).toMatchObject({
    status: '1',
    shopName: '首店',
    itemInfo: [{ bigNum: 2, smallNum: 5 }],
  })
  expect((await owner(stockOutApi.confirmOrderApi, data)).code).toBe(1)
  // A second confirmation is refused, or the 25 stems would be added again.
  expect((await owner(stockOutApi.confirmOrderApi, data)).code).toBe(0)
  expect(stems()).toEqual([here - 25, there + 25])
  const { list } = (await owner(stockOutApi.getStockDetailApi, { id: second.materials[0]!.id })).data
  expect(list[0]).toMatchObject({ typeName: '调拨入库', relateName: '首店', itemNum: 2.5 })

  goTo(first)
  // What has been received can't be called back by the sender.
  expect((await owner(stockOutApi.cancelStockOutOrderApi, data)).code).toBe(0)
  expect(stems()).toEqual([here - 25, there + 25])
})

it('leaves what waits on the shelf, and brings back what was sent and cancelled', async () => {
  const before = stems()
  const { data } = await owner(stockOutApi.createStockOutOrderApi, form(2, 0, { action: 'wait' }))
  expect(stems()).toEqual(before)
  goTo(second)
  // While the transfer waits, the other shop can't open it.
  expect((await owner(stockOutApi.getStockInDetailApi, data)).code).toBe(0)
  goTo(first)
  await owner(stockOutApi.confirmStockOutOrderApi, data)
  // Two bundles of 20 leave the shelf when the waiting transfer is confirmed.
  expect(stems()).toEqual([before[0]! - 40, before[1]])
  await owner(stockOutApi.cancelStockOutOrderApi, data)
  expect(stems()).toEqual(before)
})

it('creates a flower that the other shop lacks, with its class', async () => {
  // With both lists empty, the flower and its class have to be made on arrival.
  second.materials = []
  second.materialClasses = []
  const { data } = await owner(stockOutApi.createStockOutOrderApi, form(0, '7'))
  goTo(second)
  await owner(stockOutApi.confirmOrderApi, data)
  // The '7' sent as text has become a number of stems.
  expect(second.materials).toMatchObject([{ name: first.materials[0]!.name, stems: 7, status: 1 }])
  expect(second.materialClasses).toMatchObject([{ id: second.materials[0]!.classId, name: '玫瑰' }])
})

it.each([
  ['its own shop', { inShopId: 1 }, '不能出库到本店'],
  ["somebody else's shop", { inShopId: 3 }, '请选择门店'],
  ['no day', { date: '' }, '请选择日期'],
  ['more than there is', { itemInfo: '[{"productId":1001,"bigNum":9999}]' }, '红玫瑰 卡罗拉库存不足'],
])('refuses %s', async (_, own, msg) => {
  // The stems are compared as well, since a refusal must leave both shops as they were.
  const before = stems()
  const reply = await owner(stockOutApi.createStockOutOrderApi, form(1, 0, own))
  expect(reply).toMatchObject({ code: 0, msg: expect.stringContaining(msg) })
  expect(stems()).toEqual(before)
})
