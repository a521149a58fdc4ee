// @vitest-environment node
import { beforeEach, expect, it } from 'vitest'
import { inventoryApi } from '../../src/api/inventory'
import { productApi } from '../../src/api/product'
import { stockOutApi } from '../../src/api/stock-out'
import { countedZero } from '../../src/records/stock'
import { openShops, signIn, type SignedIn } from '../testing'
import './counts'

let owner: SignedIn
let flowers: number[]
beforeEach(async () => {
  await openShops()
  owner = await signIn()
  flowers = (await owner(productApi.getProductDataApi)).data[0]!.child.map(({ id }) => id)
})

const held = async (id: number) => (await owner(productApi.getProductDetail, { id })).data
const form = (...rows: [at: number, bigNum: unknown, smallNum: unknown][]) => ({
  remark: '早上',
  itemInfo: JSON.stringify(rows.map(([at, bigNum, smallNum]) => ({ productId: flowers[at], bigNum, smallNum }))),
})

it.each([
  ['bundles and stems', '3', 7, 3, 7],
  ['stems alone', null, '7', 0, 7],
  ['nothing', countedZero, '', 0, 0],
  ['no bundle, but stems', countedZero, 4, 0, 4],
])('sets the stock to %s, and the log leads there', async (_, big, small, bigNum, smallNum) => {
  const { data } = await owner(inventoryApi.checkOrderApi, form([0, big, small]))
  expect(await held(flowers[0]!)).toMatchObject({ bigNum, smallNum })
  const { list } = (await owner(stockOutApi.getStockDetailApi, { id: flowers[0] })).data
  expect(list[0]).toMatchObject({ recordType: 4, orderSn: data.orderSn, newStock: (await held(flowers[0]!)).stock })
  const count = (await owner(inventoryApi.getCheckOrderDetailApi, data)).data
  expect(count).toMatchObject({ status: '2', bigNum, smallNum, itemInfo: [{ bigNum, smallNum }] })
})

it('books a count once, however often it comes', async () => {
  const sent = { ...form([0, 3, 0]), requestId: 'again' }
  const first = await owner(inventoryApi.checkOrderApi, sent)
  const rows = async () => (await owner(inventoryApi.getCheckOrderListApi, {})).data.list.length
  const before = await rows()
  expect((await owner(inventoryApi.checkOrderApi, sent)).data).toEqual(first.data)
  expect(await rows()).toBe(before)
})

it('keeps a draft until its flowers are booked', async () => {
  const { data } = await owner(inventoryApi.savaCheckOrderDraftApi, form([0, countedZero, null], [1, 2, 5]))
  const draft = async () => owner(inventoryApi.getCheckOrderDetailApi, data)
  expect((await draft()).data).toMatchObject({ bigNum: 2, smallNum: 5, itemInfo: [{ bigNum: countedZero }, {}] })
  await owner(inventoryApi.checkOrderApi, form([1, 2, 5]))
  expect((await draft()).data.itemInfo).toMatchObject([{ id: flowers[0] }])
  await owner(inventoryApi.checkOrderApi, form([0, 1, 0]))
  expect((await draft()).code).toBe(0)
})

it('refuses what is no count, and changes nothing', async () => {
  const { stock } = await held(flowers[0]!)
  for (const sent of [
    form(),
    form([0, -1, 0]),
    form([0, '1.5', 0]),
    form([0, 1, 0], [0, 2, 0]),
    form([0, 9, 0], [1, 'x', 0]),
  ]) {
    expect((await owner(inventoryApi.checkOrderApi, sent)).code).toBe(0)
  }
  expect((await held(flowers[0]!)).stock).toBe(stock)
})

it('books the flowers of a colleague’s draft once', async () => {
  const colleague = await signIn('13800000002')
  const { data } = await colleague(inventoryApi.savaCheckOrderDraftApi, form([0, 9, 0], [1, 2, 5]))
  await owner(inventoryApi.checkOrderApi, form([0, 9, 0]))
  expect((await owner(inventoryApi.getCheckOrderDetailApi, data)).data.itemInfo).toMatchObject([{ id: flowers[1] }])
})
