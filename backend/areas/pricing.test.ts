// @vitest-environment node
import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { beforeEach, expect, it } from 'vitest'
import { itemApi } from '../../src/api/item'
import { productApi } from '../../src/api/product'
import { uploadFolder } from '../phone/uploads'
import { state } from '../shop'
import { openShops, signIn, type SignedIn } from '../testing'
import './pricing'

let owner: SignedIn
// Each test opens the shops anew, so the prices that one of them sets don't reach the next.
beforeEach(async () => {
  await openShops()
  owner = await signIn()
})

/**
 * Looked up at each call, as the books are opened again before every test.
 */
const shop = () => state.shops[0]!
const flower = (at = 0) => shop().materials[at]!
const pricesOf = (at = 0) => {
  const { prePrice, skPrice, hjPrice } = flower(at)
  return [prePrice, skPrice, hjPrice]
}
/**
 * The rows travel as JSON text. The cast lets a test add fields such as appVersion, which the type
 * doesn't name.
 */
const send = (rows: object[], more = {}) =>
  owner(productApi.batchChangePrice, { data: JSON.stringify(rows), ...more } as { data: string })
const log = async (at = 0) => (await owner(itemApi.getPriceChangeList, { id: flower(at).id })).data.list

it('sets all new prices or none, and writes each into the log of its flower', async () => {
  const { id } = flower()
  const before = pricesOf()
  // The first row is right each time and only the second is wrong, so its 50 must not stay behind.
  // JavaScript would read '1e3' as 1000 and '12.345' as a number; here both are refused as prices.
  for (const price of ['', '0', '12.345', '1e3', '-1']) {
    const refused = await send([
      { id, price: '50' },
      { id: flower(1).id, price },
    ])
    expect(refused).toMatchObject({ code: 0, msg: `【${flower(1).name}】的价格填写错误` })
  }
  expect([pricesOf(), await log()]).toEqual([before, []])

  await send([{ id, price: '50' }])
  // Sent again, the same price changes nothing, and the log below still has just one row.
  await send([{ id, price: '50' }])
  // This shop sells retail only.
  expect(pricesOf()).toEqual([50, 50, 50])
  expect(await log()).toMatchObject([{ skPrice: 50, staffName: '林晓月', event: '批量改价', ptStyle: 1 }])

  // With appVersion 1 the row's three prices are taken one by one; the sends above had only
  // `price`, which went into all three.
  await send([{ id, price: 10, skPrice: 13, hjPrice: 9 }], { appVersion: 1 })
  expect(pricesOf()).toEqual([10, 13, 9])
})

it('ends a special price that is not below the new one', async () => {
  const specials = () => {
    const { skDiscountPrice, discountPrice, hjDiscountPrice } = flower()
    return [skDiscountPrice, discountPrice, hjDiscountPrice]
  }
  Object.assign(flower(), { skDiscountPrice: 25, discountPrice: 20, hjDiscountPrice: 19 })
  // 26 is above all three special prices, so they stay.
  await send([{ id: flower().id, price: 26 }])
  expect(specials()).toEqual([25, 20, 19])
  // 20 is no longer above 25 or 20. The three end together: 19 would still be lower, and goes as
  // well.
  await send([{ id: flower().id, price: 20 }])
  expect(specials()).toEqual([0, 0, 0])
})

it('raises a class before a holiday and takes it back', async () => {
  const { id } = flower()
  const before = pricesOf()
  const mark = (skAddPrice: unknown) =>
    owner(productApi.batchChangeAddPrice, { addData: JSON.stringify([{ id, skAddPrice }]) })
  await mark('5')
  // A second mark-up takes the place of the first and isn't added to it: the prices are 5 above
  // the start, not 10. The text '5' and the number 5 count the same.
  await mark(5)
  expect(pricesOf()).toEqual(before.map((price) => price + 5))
  // Zero takes the mark-up off and brings back the old prices exactly.
  await mark(0)
  expect(pricesOf()).toEqual(before)

  await mark(5)
  // A price set while the mark-up of 5 is on counts as it stands. Taking the mark-up back leaves
  // 30 and doesn't make it 25.
  await send([{ id, price: 30 }])
  await mark(0)
  expect(flower().skPrice).toBe(30)
})

it('keeps what a new order doesn’t name, and lists what is off the shelf', async () => {
  const { id, classId } = flower()
  // Takes the flower off the shelf; the list asked for below still has to name it.
  flower().status = 2
  const list = async () =>
    (await owner(productApi.productList, { classId, page: 1, showPage: 1, pageSize: 2000 })).data.list
  const ids = (await list()).map((row) => row.id)
  expect(ids).toContain(id)
  flower().shelfLife = 3
  // The highest inTurn comes first. With three flowers the reversed list gets 3, 2 and 1, so its
  // first row leads.
  const places = ids.toReversed().map((id, place) => ({ id, inTurn: ids.length - place }))
  await owner(productApi.batchChangeMore, { addData: JSON.stringify(places) })
  expect((await list()).map((row) => row.id)).toEqual(ids.toReversed())
  // The rows sent had only id and inTurn, so the shelf life isn't touched. An empty one that is
  // sent, as below, is refused and not read as none.
  expect(flower().shelfLife).toBe(3)
  expect((await owner(productApi.batchChangeMore, { addData: `[{"id":${id},"shelfLife":""}]` })).code).toBe(0)
})

it('writes a price table in which every name stays a text', async () => {
  // Spreadsheets take a text that begins with = for a formula, and the quotes in this name would
  // end a CSV field early.
  flower().name = '=1+"1"'
  const { data } = await owner(productApi.generatePriceTable, { level: 1 })
  // The reply has a full address; what follows /uploads/ is the path inside the upload folder.
  const table = readFileSync(join(uploadFolder, data.file.split('/uploads/')[1]!), 'utf8')
  // The byte order mark tells spreadsheets that the text is UTF-8. An apostrophe before the =
  // keeps the name a text, and each quote inside the field is doubled.
  expect(table.split('\r\n').slice(0, 2)).toEqual([
    '\uFEFF分类,名称,单位,批发价',
    `"玫瑰","'=1+""1""","扎",${flower().prePrice.toFixed(2)}`,
  ])
})
