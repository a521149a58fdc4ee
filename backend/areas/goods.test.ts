// @vitest-environment node
import { beforeEach, expect, it } from 'vitest'
import { goodsApi } from '../../src/api/goods'
import { merchantApi } from '../../src/api/merchant'
import { picTextApi } from '../../src/api/pic-text'
import { app } from '../app'
import { counterBill, openCounter, orderOf, owner, sell, shop } from '../orders/testCounter'
import { sentDot } from '../testing'
import { removeUnwanted } from '../phone/uploads'
import './goods'

openCounter()

let pictures: { url: string; shortUrl: string }[]
beforeEach(async () => {
  // Both uploads have the same content but must count as two pictures. The last test removes one
  // file and expects the other to stay.
  const content = sentDot
  const upload = async () => (await owner(merchantApi.uploadPic, { content })).data
  pictures = [await upload(), await upload()]
})

/**
 * A function and not a constant, because the pictures exist only once beforeEach has run. Anything
 * in own wins over the defaults.
 */
const spec = (own = {}) => ({
  priceType: 1,
  price: '88.5',
  stockSet: 1,
  stock: '5',
  flowerNum: 9,
  weight: '1.5',
  sold: 200,
  shopImg: [pictures[0]!.shortUrl],
  cover: '',
  ...own,
})

const form = (own = {}) => ({
  ...spec(),
  name: '春日 花束',
  catIds: [2],
  useCaseIdList: [] as number[],
  autoRise: 1,
  freightType: 1,
  needSend: 0,
  status: 1,
  specEnabled: 0,
  specList: [] as object[],
  ...own,
})

const add = async (own = {}) => (await owner(goodsApi.addGoodsData, form(own))).data.id
const held = (id: number) => shop.goods.find((row) => row.id === id)!
/**
 * A goodsStyleId of 0 names no spec group. The price is set by hand, so the tests of stock do not
 * depend on that of the goods.
 */
const sellOne = (id: number, num = 1, goodsStyleId = 0) =>
  sell({
    orderType: 1,
    payWay: 4,
    sendType: 1,
    modifyPrice: 88,
    goodsInfo: JSON.stringify([{ goodsId: id, goodsStyleId, goodsNum: num }]),
  })

it('adds a goods once, and the counter finds it by name, initials and number', async () => {
  const id = await add({ requestId: 'a' })
  // The same requestId stands for a repeated request: it gets the first goods back and adds no
  // second.
  expect(await add({ requestId: 'a' })).toBe(id)
  expect(shop.goods.filter(({ name }) => name === '春日 花束')).toHaveLength(1)
  const { sn } = held(id)
  const found = async (query: object) =>
    (await owner(goodsApi.getCategoryToGoods, { page: 1, ...query })).data.list.map((row) => row.id)
  // The initials of the four characters, chun ri hua shu. The space in the name does not get in
  // the way.
  expect(await found({ search: 'crhs' })).toEqual([id])
  expect(await found({ searchText: sn, searchType: 1 })).toEqual([id])
  expect((await found({ catId: 2 }))[0]).toBe(id)
  // hasStock 0 asks for goods that have run out, and this one has 5.
  expect(await found({ catId: 2, hasStock: 0 })).not.toContain(id)
})

it('shows a photo of the shop’s own as a small copy in rows: a bouquet’s, and a flower’s on its order', async () => {
  const id = await add()
  const [{ url, shortUrl }] = pictures as [(typeof pictures)[0]]
  // The query asks the image service for a copy 300 pixels wide.
  const small = `${url}?x-oss-process=image/resize,w_300`
  const { list } = (await owner(goodsApi.getCategoryToGoods, { page: 1, search: 'crhs' })).data
  expect(list).toMatchObject([{ id, cover: small, smallImgList: [small], shortImgList: [shortUrl] }])
  shop.materials[0]!.cover = url
  const order = orderOf((await sell(counterBill())).id)
  expect(order.itemInfoList[0]!.smallCover).toBe(small)
})

it('books what an edit changes, not what was sold meanwhile', async () => {
  const id = await add()
  // Two are sold while the form is still open, which leaves 3 of the 5.
  await sellOne(id, 2)
  // The form sends a stock of 5 with an oldStock of 5, so it changed nothing there and the 3 must
  // stand. Price and name did change, and the initials follow the name.
  await owner(goodsApi.updateGoodsData, { id, ...form({ oldStock: 5, price: 99, name: '夏日花束' }) })
  expect(held(id)).toMatchObject({ stock: 3, bigNum: 3, price: 99, bigPrice: 99, py: 'XRHS' })
  // The first reply got lost.
  const edit = { id, callId: 'b', ...form({ oldStock: 3, typed: held(id).typed, stock: 10 }) }
  await owner(goodsApi.updateGoodsData, edit)
  // With the same callId the second call must not book again. The log shows one change of 7, from
  // 3 to 10.
  await owner(goodsApi.updateGoodsData, edit)
  expect(held(id).stock).toBe(10)
  expect(shop.stockLog.at(-1)).toMatchObject({ kind: 'goods', productId: id, num: 7, left: 10, event: '修改库存' })
  // This form still has the oldStock of 3 and the typed from before the last edit. The stock ends
  // at the 12 that was entered, not at 10 plus the difference of 9.
  await owner(goodsApi.updateGoodsData, { ...edit, callId: 'c', stock: 12, price: 88 })
  expect(held(id)).toMatchObject({ stock: 12, price: 88 })
})

it('leaves what somebody else has saved meanwhile', async () => {
  const id = await add()
  await owner(goodsApi.updateGoodsData, { id, ...form({ price: 99, oldStock: 5 }), changed: 'id,price' })
  // The form also carries the default price of 88.5, but changed does not name it, so the 99 saved
  // by the first edit stays.
  await owner(goodsApi.updateGoodsData, { id, ...form({ name: '夏日花束', oldStock: 5 }), changed: 'id,name' })
  expect(held(id)).toMatchObject({ name: '夏日花束', price: 99, stock: 5, catIds: [2], images: [expect.any(String)] })
})

it('takes a sale from the stock of its own spec group, the first when it names none', async () => {
  const id = await add({
    specEnabled: 1,
    specList: [
      { ...spec(), specName: '小', id: 0 },
      { ...spec({ stock: 1, price: 168 }), specName: '大', id: 0 },
    ],
  })
  const [small, large] = held(id).specList
  // The large group has a single piece, so the next sale of it must fail although the small group
  // has 5.
  await sellOne(id, 1, large!.id)
  await expect(sellOne(id, 1, large!.id)).rejects.toThrow('没有库存了')
  // With no group named, the first one gives: 5 less 2 leaves 3, which is then also the stock of
  // the whole goods.
  await sellOne(id, 2)
  expect(held(id)).toMatchObject({ stock: 3, specList: [{ stock: 3 }, { stock: 0 }] })

  // The small group sends 5 with an oldStock of 5, no change, and so stays at 3. The large one
  // goes from 0 to 4.
  const specList = [small, large].map((one, index) => ({
    ...spec({ stock: [5, 4][index], oldStock: [5, 0][index] }),
    id: one!.id,
    specName: one!.specName,
  }))
  await owner(goodsApi.updateGoodsData, { id, ...form({ specEnabled: 1, specList }) })
  expect(held(id).specList.map((one) => [one.id, one.stock])).toEqual([
    [small!.id, 3],
    [large!.id, 4],
  ])
})

// Each case spoils one field of a form that is otherwise sound, so the message must come from that
// field. A name of spaces counts as empty, and '12abc' is not read as 12.
it.each([
  ['name', { name: ' ' }, '请输入名称'],
  ['category', { catIds: [] }, '请选择分类'],
  ['price', { price: '12abc' }, '请输入正确的价格'],
  ['stock', { stock: '1.5' }, '库存数量必须是大于等于0的整数'],
  ['pictures', { shopImg: [] }, '请上传图片'],
])('refuses a goods without a sound %s and adds nothing', async (_, wrong, msg) => {
  const before = shop.goods.length
  expect(await owner(goodsApi.addGoodsData, form(wrong))).toMatchObject({ code: 0, msg })
  // The handler puts an empty goods into the shop before it checks the form, so this shows that a
  // refusal leaves none behind.
  expect(shop.goods).toHaveLength(before)
})

it('keeps the file of a removed picture as long as a record names it', async () => {
  const [first, second] = pictures.map(({ shortUrl }) => shortUrl)
  const id = await add({ shopImg: [first, second] })
  // The order made here names the first picture, and goes on naming it after the goods has changed
  // its own.
  await sellOne(id)
  await owner(goodsApi.updateGoodsData, { id, ...form({ shopImg: ['static/goods/vase.webp'] }) })
  await owner(picTextApi.delImages, { filePaths: ['static/goods/vase.webp', first, second] })
  removeUnwanted()
  const states = await Promise.all(pictures.map(async ({ url }) => (await app.request(url)).status))
  // The first file is still served, because the order names it. No record names the second, so it
  // is gone.
  expect(states).toEqual([200, 404])
})
