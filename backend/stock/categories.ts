import type { Category, CategoryRow, CategorySetting, Goods, Kind } from '../../src/records/goods'
import { byPlace, found, placeOf } from '../lists'
import { oneOf, refuse } from '../on'
import { newId, stored, type ShopBooks } from '../shop'
import { shopPictures } from './pictures'

export const categorySetting = stored('categorySetting', (): CategorySetting => ({
  id: 1,
  itemCateName: '花材',
  isItemCateTop: 0,
  isItemCateShow: 1,
  advertisement: '[]',
}))

export const kinds = stored('kinds', (): Kind[] => [])

/** By category, its goods in the order that the florist gave them. One may stand in several categories. */
const orders = stored('goodsOrders', (): Record<string, number[]> => ({}))

export const emptyCategory = (given: Partial<Category> = {}): Category => ({
  id: newId(),
  categoryName: '',
  img: 'default-img.png',
  inTurn: 0,
  status: 1,
  flower: 0,
  picTextId: 0,
  default: 0,
  ...given,
})

export const findCategory = ({ categories }: ShopBooks, id: unknown) => found(categories, id, '分类不存在')

export const showCategory = (category: Category): Category => ({
  ...category,
  img: /^https?:/.test(category.img) ? category.img : `/${category.img}`,
})

export function showCategories(shop: ShopBooks, rows: Category[]): CategoryRow[] {
  const counts = new Map<number, number>()
  for (const id of shop.goods.flatMap(({ catIds }) => catIds)) counts.set(id, (counts.get(id) ?? 0) + 1)
  return byPlace(rows).map((row) => ({ ...showCategory(row), goodsNum: counts.get(row.id) ?? 0 }))
}

/** Takes over what was sent, and nothing else. */
export function writeCategory(category: Category, sent: Partial<Record<keyof Category, string>>) {
  Object.assign(category, {
    categoryName: (sent.categoryName ?? category.categoryName).trim() || refuse('请输入分类名称'),
    img: sent.img?.replace(/^\//, '') || category.img,
    inTurn: placeOf(sent.inTurn, category.inTurn),
    status: oneOf(sent.status ?? category.status, [0, 1]),
    flower: oneOf(sent.flower ?? category.flower, [0, 1]),
    picTextId: Number(sent.picTextId ?? category.picTextId) || 0,
  })
}

/** 1 fresh flowers and bouquets, 0 green plants: the goods of a category belong to its line. */
export const lineOf = ({ categories }: ShopBooks, categoryId: number): number =>
  categories.find(({ id }) => id === categoryId)?.flower ?? 1

/** The goods of a category in its order, or those of all categories, one category after another. */
export function goodsOf(shop: ShopBooks, categoryId = 0): Goods[] {
  if (!categoryId) {
    const sorted = byPlace(shop.categories).flatMap(({ id }) => goodsOf(shop, id))
    return [...new Set([...sorted, ...shop.goods])]
  }
  const places = new Map(orders(shop)[categoryId]?.map((id, place) => [id, place]))
  const place = ({ id }: Goods) => places.get(id) ?? -1
  // What has come since the last sorting stands first.
  return byPlace(shop.goods.filter(({ catIds }) => catIds.includes(categoryId))).toSorted((a, b) => place(a) - place(b))
}

export function sortGoods(shop: ShopBooks, categoryId: number, rows: { id: number; inTurn: number }[]) {
  const sent = byPlace(rows).map(({ id }) => id)
  const before = orders(shop)[categoryId] ?? []
  orders(shop)[categoryId] = [...new Set([...sent, ...before])]
}

/** Its goods stay in their line: those that stand in no other category of it come last in the default one, or the first. */
export function removeCategory(shop: ShopBooks, category: Category) {
  const { id, flower } = category
  if (category.default) refuse('默认分类不能删除')

  const others = byPlace(shop.categories).filter((one) => one !== category && one.flower === flower)
  const heir = others.toSorted((a, b) => b.default - a.default || b.status - a.status)[0]
  const lone = goodsOf(shop, id).filter(({ catIds }) => !others.some((one) => catIds.includes(one.id)))
  if (heir) orders(shop)[heir.id] = [...goodsOf(shop, heir.id), ...lone].map((goods) => goods.id)
  else if (lone.length)
    refuse(`分类里还有${flower ? '商品' : '绿植'}，请先新增一个${flower ? '鲜花' : '绿植'}分类`, { data: { flower } })
  delete orders(shop)[id]
  for (const goods of shop.goods) {
    if (!goods.catIds.includes(id)) continue
    goods.catIds = goods.catIds.filter((one) => one !== id)
    if (lone.includes(goods)) goods.catIds.unshift(heir!.id)
    if (goods.classId === id) goods.classId = goods.catIds[0]!
  }
  for (const picture of shopPictures(shop)) picture.categoryIdList = picture.categoryIdList.filter((one) => one !== id)
  shop.categories.splice(shop.categories.indexOf(category), 1)
}
