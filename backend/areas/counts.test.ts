// @vitest-environment node
import { beforeEach, describe, expect, it } from 'vitest'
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

/**
 * Reads a flower back through the API, so each call shows the stock at that moment.
 */
const held = async (id: number) => (await owner(productApi.getProductDetail, { id })).data
/**
 * Builds a count as the phone sends it. Each row names its flower by its place in flowers, and
 * itemInfo travels as JSON text; called without rows it sends an empty list.
 */
const form = (...rows: [at: number, bigNum: unknown, smallNum: unknown][]) => ({
  remark: '早上',
  itemInfo: JSON.stringify(rows.map(([at, bigNum, smallNum]) => ({ productId: flowers[at], bigNum, smallNum }))),
})

// Columns are the title, the bundles and stems sent, and the bundles and stems expected. A blank
// beside a real number counts as 0, but a flower of which there is none at all needs countedZero.
it.each([
  ['bundles and stems', '3', 7, 3, 7],
  ['stems alone', null, '7', 0, 7],
  ['nothing', countedZero, '', 0, 0],
  ['no bundle, but stems', countedZero, 4, 0, 4],
])('sets the stock to %s, and the log leads there', async (_, big, small, bigNum, smallNum) => {
  const { data } = await owner(inventoryApi.checkOrderApi, form([0, big, small]))
  expect(await held(flowers[0]!)).toMatchObject({ bigNum, smallNum })
  const { list } = (await owner(stockOutApi.getStockDetailApi, { id: flowers[0] })).data
  // The newest log row must carry the number of this count and end at the stock the flower now
  // has.
  expect(list[0]).toMatchObject({ recordType: 4, orderSn: data.orderSn, newStock: (await held(flowers[0]!)).stock })
  const count = (await owner(inventoryApi.getCheckOrderDetailApi, data)).data
  expect(count).toMatchObject({ status: '2', bigNum, smallNum, itemInfo: [{ bigNum, smallNum }] })
})

it('books a count once, however often it comes', async () => {
  // The same requestId is sent twice: the second answer repeats the first, and no further row
  // appears in the list.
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
  // The draft keeps countedZero as it was sent, so "none left" stays distinct from "not counted",
  // while the totals take it as 0: 2 bundles and 5 stems.
  expect((await draft()).data).toMatchObject({ bigNum: 2, smallNum: 5, itemInfo: [{ bigNum: countedZero }, {}] })
  await owner(inventoryApi.checkOrderApi, form([1, 2, 5]))
  // The booking names no draft, yet the booked flower leaves this one. When the second flower is
  // booked too, the draft has no lines and drops out of the list.
  expect((await draft()).data.itemInfo).toMatchObject([{ id: flowers[0] }])
  await owner(inventoryApi.checkOrderApi, form([0, 1, 0]))
  expect((await owner(inventoryApi.getCheckOrderListApi, 1)).data.list).not.toMatchObject([data])
})

it('refuses what is no count, and changes nothing', async () => {
  const { stock } = await held(flowers[0]!)
  // In turn: no rows, a negative, a fraction, one flower twice, a bad row after a good one, and a
  // blank row after a good one. The good rows would set 9, so an unchanged stock shows that
  // nothing is booked unless the whole form holds.
  for (const sent of [
    form(),
    form([0, -1, 0]),
    form([0, '1.5', 0]),
    form([0, 1, 0], [0, 2, 0]),
    form([0, 9, 0], [1, 'x', 0]),
    form([0, 9, 0], [1, '', null]),
  ]) {
    expect((await owner(inventoryApi.checkOrderApi, sent)).code).toBe(0)
  }
  expect((await held(flowers[0]!)).stock).toBe(stock)
})

describe('a draft that two phones have open', () => {
  let orderSn: string
  let begun: ReturnType<typeof form>
  // What the phone had before it as it began. It goes along with each save and booking, so the
  // server can tell what this phone changed from what it merely still shows.
  const old = () => ({ oldRemark: begun.remark, oldItemInfo: begun.itemInfo })
  const draft = async () => (await owner(inventoryApi.getCheckOrderDetailApi, { orderSn })).data
  const save = (sent: object) => owner(inventoryApi.updateCheckOrderToDraftApi, { ...sent, ...old(), orderSn })
  const book = (sent: object) => owner(inventoryApi.checkOrderApi, { ...sent, ...old(), draftSn: orderSn })
  // The refusal expected when flowers can no longer be booked from this draft; it lists their ids.
  const gone = (...at: number[]) => ({ code: 0, gone: at.map((one) => flowers[one]) })
  beforeEach(async () => {
    begun = form([0, 9, 0], [1, 2, 5])
    orderSn = (await owner(inventoryApi.savaCheckOrderDraftApi, begun)).data.orderSn
  })

  it('holds what both have changed', async () => {
    await save(form([0, 8, 0], [1, 2, 5], [2, 1, 0]))
    // This phone still starts from begun. Its 9 for flower 0 is no change, so the 8 saved before
    // stays; it dropped flower 1, so that goes; flower 2 is unknown to it and stays; flower 3 and
    // the remark are its own.
    await save({ ...form([0, 9, 0], [3, 4, 0]), remark: '冷柜' })
    const { itemInfo, remark } = await draft()
    expect(itemInfo.map(({ id, bigNum }) => [flowers.indexOf(id), bigNum])).toEqual([
      [0, 8],
      [2, 1],
      [3, 4],
    ])
    expect(remark).toBe('冷柜')
  })

  it('is booked once, though the other one has counted anew', async () => {
    // Books flower 0 alone, which takes it out of the draft while flower 1 stays.
    await book(form([0, 9, 0]))
    const { name, stock } = await held(flowers[0]!)
    // Saving and booking are both refused over flower 0, and the message names it. Flower 1 in the
    // same form is not booked either, as its later booking with 3 bundles succeeds.
    for (const call of [save, book]) {
      const refusal = await call(form([0, 7, 0], [1, 3, 0]))
      expect(refusal).toMatchObject(gone(0))
      expect(refusal.msg).toContain(name)
    }
    // Even the very number that was booked is refused, since the flower has left the draft.
    expect(await book(form([0, 9, 0], [1, 2, 5]))).toMatchObject(gone(0))
    expect((await held(flowers[0]!)).stock).toBe(stock)
    expect((await book(form([1, 3, 0]))).code).toBe(1)
    expect(await held(flowers[1]!)).toMatchObject({ bigNum: 3, smallNum: 0 })
    // Whoever counts it after that has another count.
    expect(
      (await owner(inventoryApi.checkOrderApi, { ...form([0, 5, 0]), oldItemInfo: '[]', draftSn: orderSn })).code,
    ).toBe(1)
  })

  // The colleague has saved 8 where both began with 9. The columns are the number this phone books
  // and the code expected: 9 and 7 differ from 8 and are refused, 8 agrees and passes.
  it.each([
    ['that the phone still shows as it was', 9, 0],
    ['that was counted anew on this phone, too', 7, 0],
    ['as on this phone', 8, 1],
  ])(
    'books no flower that a colleague has counted anew since, unless the number is the same: %s',
    async (_, mine, code) => {
      await save(form([0, 8, 0], [1, 2, 5]))
      const { stock } = await held(flowers[0]!)
      expect(await book(form([0, mine, 0], [1, 1, 0]))).toMatchObject({ code })
      // A refusal leaves the old stock; success sets it to the number sent.
      expect((await held(flowers[0]!)).stock).toBe(code ? mine : stock)
      // The phone now starts from the colleague's 8. Its own 9 or 7 is then a change made
      // knowingly, and the same booking passes.
      begun = form([0, 8, 0], [1, 2, 5])
      if (!code) expect(await book(form([0, mine, 0], [1, 1, 0]))).toMatchObject({ code: 1 })
    },
  )

  it('loses a flower that is deleted', async () => {
    // Deleting the flower takes it out of the draft, so a booking that still holds it is refused
    // as gone.
    await owner(productApi.delStatusUpdate, { id: flowers[0], delStatus: 1 })
    expect((await draft()).itemInfo).toMatchObject([{ id: flowers[1] }])
    expect(await book(begun)).toMatchObject(gone(0))
  })
})
