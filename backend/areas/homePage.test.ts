// @vitest-environment node
import { expect, it } from 'vitest'
import { adApi } from '../../src/api/ad'
import { goodsApi } from '../../src/api/goods'
import { homePageConfigApi as api } from '../../src/api/home-page-config'
import { picTextApi } from '../../src/api/pic-text'
import { shopNoticeApi } from '../../src/api/shop-notice'
import { endless } from '../../src/records/shopfront'
import { openCounter, owner, shop } from '../orders/testCounter'
import { articles } from '../shopfront/articles'
import { home } from '../shopfront/home'
import './ads'
import './articles'
import './goods'
import './homePage'
import './notices'

// The shop's books are reached through shop and the api through owner, both from testCounter. Some
// steps below therefore change a record directly, while others send what a screen would send.
openCounter()

/**
 * Asks for the page anew on each call, so a reading before and one after a change can be compared.
 */
const preview = async () => (await owner(api.getHomePreview)).data
/**
 * Gives the shop's own record of the first goods whose name contains the word, so assigning to it
 * changes the books. A word that matches nothing gives undefined, and the test then breaks where
 * the record is used.
 */
const goods = (word: string) => shop.goods.find(({ name }) => name.includes(word))!

it('shows customers what goods are today, and leaves out what is hidden, off or gone', async () => {
  const before = await preview()
  // The vase stands third here. Once the rose has dropped out it moves up to second, which is why
  // the later check reads index 1.
  const [rose, , vase] = before.seckill.goods
  expect(vase).toMatchObject({ name: '玻璃花瓶（20厘米）', originPrice: 39, realStock: 11 })
  // The hot section tells how many goods it has in total, 7, beside a list cut to 6.
  expect(before.navGrid.list).toHaveLength(7)
  expect(before.hot).toMatchObject({ goodsTotal: 7, goods: { length: 6 } })

  Object.assign(goods('一见钟情'), { status: 0 })
  // The offer on the vase showed 39 as its original price. After this it must show 45, so that
  // price has to come from the goods and not from what was stored with the offer.
  goods('玻璃花瓶').specList[0]!.price = 45
  // One slide leads to this article, so the banner that customers see loses exactly one.
  await owner(picTextApi.picTextDel, { id: articles(shop)[0]!.id })
  const after = await preview()
  expect(after.seckill.goods.map(({ goodsId }) => goodsId)).not.toContain(rose!.goodsId)
  expect(after.seckill.goods[1]).toMatchObject({ originPrice: 45 })
  expect(after.banner.list).toHaveLength(before.banner.list.length - 1)
})

it('shows raised prices, but for goods that take no part and for what an offer itself costs', async () => {
  const [rose, lily] = [goods('一见钟情'), goods('怦然心动')]
  // The shown sales are the sum of both numbers: 150 + 7 = 157.
  Object.assign(rose, { price: 168, sold: 150, actualSold: 7 })
  Object.assign(lily, { price: 238, autoRise: 0 })
  // For type 2 the value is a list of goods numbers. The rose is named first and is expected first
  // in the section.
  await owner(api.saveHot, { enabled: 1, name: '热门', type: 2, value: `${rose.id},${lily.id}`, sort: 1 })
  // Returns four prices in a fixed order: the rose and the lily in the hot section, then the
  // offer's own price and its original price.
  const prices = async (riseType: number, riseAmount: number) => {
    await owner(goodsApi.updateRise, { riseSwitch: 1, riseType, riseAmount })
    const { hot, seckill } = await preview()
    expect(hot.goods[0]!.sold).toBe(157)
    return [...hot.goods.map(({ price }) => price), seckill.goods[0]!.price, seckill.goods[0]!.originPrice]
  }
  // Type 0 adds a percentage: 168 × 1.125 = 189. The lily stays at 238 because its autoRise is 0,
  // and the 128 of the offer stays while the original price beside it rises.
  expect(await prices(0, 12.5)).toEqual([189, 238, 128, 189])
  // Type 1 adds a fixed amount: 168 + 80 = 248.
  expect(await prices(1, 80)).toEqual([248, 238, 128, 248])
})

// Only order 2 puts 缤纷夏日 first, which has 9000 sold against 8000. In orders 1 and 3 向阳而生 leads; it
// has the later addTime and also stands in category 1, whose inTurn is lowered to -1.
it.each([
  [1, ['向阳而生', '缤纷夏日']],
  [2, ['缤纷夏日', '向阳而生']],
  [3, ['向阳而生', '缤纷夏日']],
])('puts the goods of a category in the order %i', async (sort, expected) => {
  const [sunflower, summer] = [goods('向阳而生'), goods('缤纷夏日')]
  // The far dates and high sales lift these two above the other goods, as only the first two
  // places are compared.
  Object.assign(sunflower, { sold: 8000, addTime: '2999-01-02' })
  Object.assign(summer, { sold: 9000, addTime: '2999-01-01' })
  // One that stands in both categories comes once.
  sunflower.catIds.push(1)
  shop.categories.find(({ id }) => id === 1)!.inTurn = -1
  await owner(api.saveHot, { enabled: 1, name: ' 热门 ', type: 3, value: '1,2', sort })
  const { hot } = await preview()
  expect(hot.name).toBe('热门')
  expect(hot.goods.slice(0, 2).map(({ name }) => name.slice(0, 4))).toEqual(expected)
  // Counted once for each of its categories, the sunflower would make this 13.
  expect(hot.goodsTotal).toBe(12)
})

it('gives the entries of a group buying a number with the first save, which they keep', async () => {
  const { data: stored } = await owner(api.getGroupBuy)
  // The status is left out of what is sent back, since it belongs to the reading of an offer and
  // readOffer takes none.
  const { status: _, ...offer } = stored
  // No stored entry has the id 0, so the server has to give this one a number.
  const added = { ...offer.goods[0]!, id: 0, goodsId: 2902 }
  // The entries travel as JSON text. They are spread last, so they win over the goods in the offer
  // and in own.
  const save = (list: object[], own = {}) => owner(api.saveGroupBuy, { ...offer, ...own, goods: JSON.stringify(list) })
  await save([added, ...offer.goods])
  const { data: first } = await owner(api.getGroupBuy)
  // readEntry starts with an empty specName and a realStock of 0, so the size and the 11 seen here
  // were looked up for goodsId 2902.
  expect(first.goods[0]).toMatchObject({ id: expect.any(Number), name: '玻璃花瓶', specName: '35厘米', realStock: 11 })
  await save(first.goods)
  const { data: second } = await owner(api.getGroupBuy)
  // The numbers given by the first save are known by now, so a second save must not replace them.
  expect(second.goods.map(({ id }) => id)).toEqual(first.goods.map(({ id }) => id))

  // An end equal to the start is refused as well: it has to lie after it.
  expect(await save(first.goods, { endTime: offer.startTime })).toMatchObject({ msg: '结束时间必须大于开始时间' })
  expect(await save([{ ...added, price: 0 }])).toMatchObject({ code: 0, msg: '请输入团购价格' })
  // Both saves were refused while the offer was still being read, before anything was assigned, so
  // the stored one is unchanged.
  expect((await owner(api.getGroupBuy)).data).toEqual(second)
})

it('keeps the order of the modules, and never saves none', async () => {
  // toReversed returns a copy, so the stored order is not touched before it is saved.
  const items = home(shop).modules.toReversed()
  await owner(api.saveModules, { items })
  expect((await owner(api.getModules)).data.list).toEqual(items)
  expect(await owner(api.saveModules, { items: [] })).toMatchObject({ code: 0 })
  // An empty list is refused, not stored, and the order saved before stays.
  expect(home(shop).modules).toEqual(items)
})

it('lets an ad run to the end of its last day, or for ever', async () => {
  const ad = { adName: '春天', adImg: '/uploads/a.jpg', type: 1, status: 1, style: 0, inTurn: '1' }
  await owner(adApi.add, { ...ad, startTime: '2027-03-01', endTime: '2027-03-08', isPerpetual: false })
  await owner(adApi.add, { ...ad, startTime: 0, endTime: 0, isPerpetual: true })
  const { list } = (await owner(adApi.getList, { type: 1 })).data
  // The last day counts in full: an end on 8 March becomes the second before midnight on 9 March,
  // local time. The perpetual ad was added later and comes first, although both have the same
  // inTurn.
  expect(list.slice(0, 2).map(({ endTime }) => endTime)).toEqual([endless, new Date(2027, 2, 9).getTime() / 1000 - 1])
  // Dates of 0 pass only together with isPerpetual; without it the start is asked for.
  const undated = { ...ad, startTime: 0, endTime: 0, isPerpetual: false }
  expect(await owner(adApi.add, undated)).toMatchObject({ code: 0, msg: '请选择开始时间' })
})

it('takes a deleted article from its categories, and shows only published notices of a place', async () => {
  const category = shop.categories.find(({ picTextId }) => picTextId)!
  await owner(picTextApi.picTextDel, { id: category.picTextId })
  expect(shop.categories.some(({ picTextId }) => picTextId)).toBe(false)
  const [slide] = home(shop).banner.list
  await owner(picTextApi.picTextDel, { id: slide!.value })
  // The editor still gets the slide whose article is gone, marked isLost, where the customers'
  // page leaves it out.
  expect((await owner(api.getBanner)).data.list.map(({ isLost }) => isLost)).toEqual([true, false, false, false])
  const [icon] = home(shop).navGrid.list
  icon!.value = '99999'
  // No target has this number, so the first entry is lost and the first that still leads somewhere
  // is at index 1.
  expect((await owner(api.getNavGrid)).data.list.map(({ isLost }) => isLost).indexOf(false)).toBe(1)

  const titles = async () => (await owner(shopNoticeApi.shopNoticeShowList, { position: 1 })).data.list
  const [first] = await titles()
  expect((await titles()).map(({ title }) => title)).toEqual(['新年花礼开放预订', '春节配送时间'])
  await owner(shopNoticeApi.updateShopNoticeStatus, { id: first!.id, status: 0 })
  expect(await titles()).toHaveLength(1)
  // Somebody has had its editor open since before.
  await owner(shopNoticeApi.updateShopNotice, { ...first, position: '1', title: '新年花礼' })
  // Saving the old copy may change the title, but must not bring the withdrawn notice back.
  expect(await titles()).toHaveLength(1)
})
