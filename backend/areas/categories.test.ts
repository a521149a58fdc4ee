// @vitest-environment node
import { beforeEach, expect, it } from 'vitest'
import { categoryApi, categorySettingApi } from '../../src/api/category'
import { goodsApi } from '../../src/api/goods'
import { itemClassApi } from '../../src/api/item-class'
import { kindApi } from '../../src/api/kind'
import { equip } from '../people/shops'
import { state } from '../shop'
import { openShops, signIn, type SignedIn } from '../testing'
import './categories'
import './classes'

let owner: SignedIn
beforeEach(async () => {
  await openShops()
  owner = await signIn()
})

/**
 * A function, so that it looks into `state` when it is called, after `openShops` has run for the
 * test.
 */
const shop = () => state.shops[0]!
const category = (name: string) => shop().categories.find(({ categoryName }) => categoryName === name)!
const listed = async (cId: number) => (await owner(goodsApi.getListB, { cId })).data.list.map(({ id }) => id)
/**
 * The highest `inTurn` stands first: three ids in the wanted order are sent with 3, 2 and 1.
 */
const sort = (cId: number, ids: number[]) =>
  owner(goodsApi.sort, { cId, items: ids.map((id, place) => ({ id, inTurn: ids.length - place })) })

it('keeps the order of each category by itself, and every list follows it', async () => {
  const [love, hidden] = [category('爱情鲜花').id, category('情人节预售').id]
  const before = await listed(love)
  const both = await listed(hidden)
  // Goods can stand in both categories, so turning one around must not move them in the other.
  await sort(hidden, both.toReversed())
  expect(await listed(love)).toEqual(before)
  await sort(love, before.toReversed())
  expect(await listed(love)).toEqual(before.toReversed())
  expect(await listed(hidden)).toEqual(both.toReversed())

  const { data } = await owner(goodsApi.getCategoryToGoods, { cId: hidden })
  // Each row names the category that was asked for as its `classId`.
  expect(data.list.map(({ id, classId }) => [id, classId])).toEqual(both.toReversed().map((id) => [id, hidden]))
  // With `cId` 0 all goods are listed, those of this category first and in its own order. The
  // total equals the number of goods, so one that stands in two categories counts once.
  const all = await owner(goodsApi.getListB, { cId: 0 })
  expect(all.data.list.slice(0, before.length).map(({ id }) => id)).toEqual(before.toReversed())
  expect(all.data.total).toBe(shop().goods.length)
})

it('changes what an update sends, and nothing else', async () => {
  const { id: categoryId, img } = category('生日鲜花')
  // Set by hand, as a field that the update below doesn't send and so has to leave alone.
  category('生日鲜花').picTextId = 7
  // An empty `inTurn` counts as not sent: the category keeps its place, 6.
  await owner(goodsApi.categoryUpdateB, { categoryId, categoryName: '生日', inTurn: '', status: 0, flower: 1 })
  const { data } = await owner(goodsApi.categoryDetB, { categoryId })
  expect(data).toMatchObject({ categoryName: '生日', img: `/${img}`, inTurn: 6, status: 0, picTextId: 7 })
  expect((await owner(categoryApi.getClass, { onlyEnabled: 1 })).data.map(({ id }) => id)).not.toContain(categoryId)
  // The counter goes on selling from it.
  expect((await owner(categoryApi.getMenu)).data.classIndex[categoryId]).toBeTruthy()

  await owner(goodsApi.categoryAddB, { categoryId: 0, categoryName: '盆栽', inTurn: 99, status: 1, flower: 0 })
  const plants = (await owner(categoryApi.getClass, { flower: 0 })).data
  // 99 puts the new category before the plant categories that were there.
  expect(plants.map(({ categoryName }) => categoryName)).toEqual(['盆栽', '绿植盆栽', '桌面绿植'])
  expect(plants[0]!.img).toBe('/default-img.png')
})

it('loses nothing that belonged to a deleted category or class', async () => {
  const [love, rest] = [category('爱情鲜花').id, category('花材包装').id]
  const [held, had] = [await listed(love), await listed(rest)]
  await owner(goodsApi.categoryDelB, { categoryId: love })
  // Two of them stand in another category as well.
  expect(await listed(rest)).toEqual([...had, ...held.slice(2)])
  expect(shop().goods.some(({ classId, catIds }) => classId === love || catIds.includes(love))).toBe(false)
  expect(await owner(goodsApi.categoryDelB, { categoryId: rest })).toMatchObject({ code: 0, msg: '默认分类不能删除' })

  const { class: classes, defaultClassId } = (await owner(itemClassApi.getMenu)).data
  const flowers = shop().materials.filter(({ classId }) => classId === classes[0]!.id)
  await owner(itemClassApi.delClass, { id: classes[0]!.id })
  // `every` is true of an empty list, so the next check would prove nothing without this one.
  expect(flowers.length).toBeGreaterThan(0)
  expect(flowers.every(({ classId }) => classId === defaultClassId)).toBe(true)
  expect((await owner(itemClassApi.delClass, { id: defaultClassId })).code).toBe(0)
})

it('keeps plants among the plants, or their category', async () => {
  const [pots, desk, love] = [category('绿植盆栽').id, category('桌面绿植').id, category('爱情鲜花').id]
  const [orchid] = await listed(pots)
  // Now the orchid would still have a category after its own is deleted, but one that isn't for
  // plants.
  shop()
    .goods.find(({ id }) => id === orchid)!
    .catIds.push(love)
  const plants = async () => (await owner(goodsApi.getCategoryToGoods, { flower: 0, pageSize: 100 })).data.list.length
  const all = await plants()
  await owner(goodsApi.categoryDelB, { categoryId: pots })
  // The same number of plants means that the orchid didn't drop out of them, though the flower
  // category alone would have kept it listed. It stays there, too.
  expect([await plants(), await listed(love)]).toEqual([all, expect.arrayContaining([orchid])])
  // This is the last plant category by now. Deleting it is refused while plants stand in it, and
  // the refusal must leave everything where it was.
  const refused = await owner(goodsApi.categoryDelB, { categoryId: desk })
  expect(refused).toMatchObject({ code: 0, msg: '分类里还有绿植，请先新增一个绿植分类' })
  expect([await plants(), await listed(desk)]).toEqual([all, expect.arrayContaining([orchid])])
})

it('gives a shop from before the default category and class one of each, among those that it has', async () => {
  // Takes the marks away, to make the shop look like one from before there were any.
  for (const row of shop().categories) row.default = 0
  for (const row of shop().materialClasses) row.isDefault = 0
  const [categories, classes] = [shop().categories.length, shop().materialClasses.length]
  equip(shop())
  // The second run must find the marks of the first and add no others.
  equip(shop())
  expect([shop().categories.length, shop().materialClasses.length]).toEqual([categories, classes])
  // Arrays must agree in length here, so this also says that exactly one category is the default,
  // and that it is one for flowers.
  expect(shop().categories.filter((row) => row.default)).toMatchObject([{ flower: 1 }])
  expect(shop().materialClasses.filter(({ isDefault }) => isDefault)).toHaveLength(1)
})

it('saves ads and settings beside each other', async () => {
  const { advertisement } = (await owner(categorySettingApi.categorySettingDetail)).data
  await owner(categorySettingApi.categorySettingSave, { itemCateName: '鲜切花', isItemCateTop: 1, isItemCateShow: 0 })
  // Leaves out the first ad, so that what is saved differs from what was there.
  const ads = JSON.stringify(JSON.parse(advertisement).slice(1))
  await owner(categorySettingApi.categorySettingSaveAdvertisement, { advertisement: ads })
  expect((await owner(categorySettingApi.categorySettingDetail)).data).toMatchObject({
    itemCateName: '鲜切花',
    isItemCateTop: 1,
    advertisement: ads,
  })
  // An empty list is a choice as well: it is kept, and the ads from the start don't return.
  await owner(categorySettingApi.categorySettingSaveAdvertisement, { advertisement: '[]' })
  expect((await owner(categorySettingApi.categorySettingDetail)).data.advertisement).toBe('[]')
})

it('lists kinds by line and initials, and adds one once', async () => {
  const form = { kindId: 0, name: '君子兰', inTurn: 50, flower: 0, status: 1, requestId: 'a' }
  await owner(goodsApi.addKind, form)
  // The same `requestId` again, as after a lost answer: the list below must hold the kind only
  // once.
  await owner(goodsApi.addKind, form)
  const { data } = await owner(kindApi.getKindList, { flower: 0, name: 'jzl' })
  expect(data.list.map(({ name }) => name)).toEqual(['君子兰'])
  expect((await owner(kindApi.getKindList, { flower: 1 })).data).toMatchObject({ moreData: true })
})
