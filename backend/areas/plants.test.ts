// @vitest-environment node
import { beforeEach, expect, it } from 'vitest'
import { goodsApi } from '../../src/api/goods'
import { merchantApi } from '../../src/api/merchant'
import { pdGoodsApi } from '../../src/api/pd-goods'
import { stockOutApi } from '../../src/api/stock-out'
import type { Goods } from '../../src/records/goods'
import { openCounter, owner, shop } from '../orders/testCounter'
import { sentDot } from '../testing'
import { kinds } from '../stock/categories'

openCounter()

const named = (name: string): Goods => shop.goods.find((row) => row.name === name)!
/**
 * A stockSet of 1 means that the goods is counted; with 0 it sells without a count.
 */
const stockOf = (name: string) => [named(name).stockSet, named(name).stock]
const log = async (name: string) => (await owner(stockOutApi.goodsStockChange, { id: named(name).id })).data.list

/**
 * The form sends its rows as JSON text. Number and price are unknown, so that tests can pass texts
 * and wrong values too.
 */
const picked = (...rows: [name: string, num: unknown, price: unknown][]) =>
  JSON.stringify(rows.map(([name, num, price]) => ({ goodsId: named(name).id, num, price })))
const buy = (own: object) => owner(goodsApi.cgPlant, { remark: '', sendCost: '', ...own })

it('raises the stock once for each purchase, and says what it came to', async () => {
  const before = named('龟背竹').stock
  const form = { goods: picked(['龟背竹', '3', '42.5'], ['常春藤', '2', '6']), sendCost: '10', requestId: 'a' }
  const { data } = await buy(form)
  // The same requestId again: the answer is that of the first purchase, and nothing is booked.
  expect((await buy(form)).data).toEqual(data)
  // A form that changed under a used requestId isn't booked either. The reply has the first
  // purchase's data, and `known` beside it.
  expect(await buy({ ...form, sendCost: '12' })).toMatchObject({ data, known: {} })
  expect(stockOf('龟背竹')).toEqual([1, before + 3])
  // Nobody counts the ivy: the counter sells it as before.
  expect(stockOf('常春藤')).toEqual([0, 9999])
  // The cost of the goods becomes the price of this purchase.
  expect(named('龟背竹').cost).toBe(42.5)
  expect((await log('龟背竹'))[0]).toMatchObject({ io: 1, goodsNum: 3, newStock: before + 3, typeName: '采购入库' })

  const { info, itemList } = (await owner(goodsApi.getPlantCgDetail, { id: data.id })).data
  // 3 × 42.5 + 2 × 6 = 139.5, and 10 for the delivery makes 149.5. The num of 5 adds up the pieces
  // of both rows.
  expect(info).toMatchObject({ status: 3, num: 5, sendCost: 10, orderPrice: 149.5, actPrice: 149.5, realPrice: 149.5 })
  expect(itemList.map(({ num, price }) => [num, price])).toEqual([
    [3, 42.5],
    [2, 6],
  ])
  // The query counts states from 1, with 0 for all, so '4' asks for purchases whose own status is
  // 3.
  const done = (await owner(goodsApi.getPlantCg, { status: '4' })).data
  expect(done.list[0]!.id).toBe(data.id)
  expect(done.list).toHaveLength(done.shop.cgFinish)
})

// The forms are functions because the table is read while the tests are being collected, and the
// ids in them have to be looked up when a test runs.
it.each([
  ['请选择商品', () => ({ goods: '[]' })],
  ['请选择数量', () => ({ goods: picked(['龟背竹', '0', '5']) })],
  ['金额要大于0', () => ({ goods: picked(['龟背竹', '1', '5'], ['绿萝', '1', '0']) })],
  ['金额错误', () => ({ goods: picked(['龟背竹', '1', '5']), sendCost: '十元' })],
  ['请上传图片', () => ({ kindId: kinds(shop).at(-1)!.id, num: 1, cgPrice: 5, salePrice: 9, status: 2 })],
])('refuses a purchase (%s) and changes nothing', async (msg, form) => {
  // All goods are compared as text. In the case with two rows the first one is right, so this also
  // shows that it isn't booked ahead of the wrong one.
  const before = JSON.stringify(shop.goods)
  expect(await buy(form())).toMatchObject({ code: 0, msg })
  expect(JSON.stringify(shop.goods)).toBe(before)
})

let shopImg: string[]
// Runs before every test of this file, those above it included, so each has an uploaded picture at
// hand.
beforeEach(async () => {
  const content = sentDot
  shopImg = [(await owner(merchantApi.uploadPic, { content })).data.shortUrl]
})

it('makes a goods of a new plant, with its kind, price and stock', async () => {
  // The kind is looked for among those that are not flowers, since a name alone may not settle it.
  const { id: kindId } = kinds(shop).find(({ name, flower }) => name === '虎皮兰' && !flower)!
  const form = { kindId, num: '4', cgPrice: '20', salePrice: '0', status: 2, shopImg }
  await buy(form)
  const goods = shop.goods.at(-1)!
  // The form asks for status 2 but has a sale price of 0, and the goods comes out with status 0
  // and priceType 0. The texts '4' and '20' are stored as numbers.
  expect(goods).toMatchObject({ name: '虎皮兰', kindId, priceType: 0, status: 0, stockSet: 1, stock: 4, cost: 20 })
  // The search text has the initials of 虎皮兰 (hu pi lan).
  const listed = (await owner(goodsApi.getCategoryToGoods, { flower: 0, searchText: 'hpl' })).data.list
  expect(listed.find(({ id }) => id === goods.id)).toMatchObject({
    flower: 0,
    kindId,
    shortImgList: shopImg,
  })

  // Once every category is one for flowers, a plant has no place to go. The same form is refused,
  // and the last goods is still the one made above.
  for (const category of shop.categories) category.flower = 1
  expect((await buy(form)).code).toBe(0)
  expect(shop.goods.at(-1)).toEqual(goods)
})

it('sets the stock to what was counted, nothing included, and keeps what was there before', async () => {
  const before = named('绿萝').stock
  // A num of 99999 comes out as a stock of 0, while '7' is taken as the count itself.
  const goodsInfo = JSON.stringify([
    { goodsId: named('绿萝').id, num: 99999 },
    { goodsId: named('常春藤').id, num: '7' },
  ])
  const form = { remark: '', goodsInfo, requestId: 'a' }
  const { orderSn } = (await owner(pdGoodsApi.createGdGoods, form)).data
  // Moves the stock away from the 7 that was counted. If the repeated form were booked again, it
  // would be 7 and not 6 below.
  named('常春藤').stock = 6
  await owner(pdGoodsApi.createGdGoods, form)
  expect([stockOf('绿萝'), stockOf('常春藤')]).toEqual([
    [1, 0],
    [1, 6],
  ])
  // The log has the size of the change and its direction apart: everything that was there went
  // out, so goodsNum is the old stock and io is 0.
  expect((await log('绿萝'))[0]).toMatchObject({ io: 0, goodsNum: before, newStock: 0, typeName: '盘点' })
  // What was always available and is sold out now says since when.
  await owner(pdGoodsApi.createGdGoods, {
    goodsInfo: JSON.stringify([{ goodsId: named('一见钟情 11枝红玫瑰').id, num: 99999 }]),
  })
  // Without a count before, there is no difference to tell, hence goodsNum 0 and an io of -1,
  // which is neither in nor out.
  expect(await log('一见钟情 11枝红玫瑰')).toMatchObject([{ io: -1, goodsNum: 0, newStock: 0, typeName: '盘点' }])
  const { goodsList } = (await owner(pdGoodsApi.getPdGoodsInfo, { orderSn })).data
  // Each line of the count keeps the stock from before it, 9999 for the ivy that nobody counted,
  // next to the number found.
  expect(goodsList.map(({ stock, num }) => [stock, num])).toEqual([
    [before, 0],
    [9999, 7],
  ])
})
