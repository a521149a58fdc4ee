/*
 * Adds a hidden category to the storefront's list and fills the shop's kinds with bouquets and
 * plants. It reads `shop.goods` and `shop.categories`, so both must be filled before this seed
 * runs.
 */
import { newId } from '../../shop'
import { emptyCategory, kinds } from '../../stock/categories'
import { initials } from '../../pinyin'
import { pictureOf } from '../pictures'
import { openWith, seed } from '../seeds'
import './storefront'

const flowers =
  '红玫瑰 粉玫瑰 香槟玫瑰 白玫瑰 康乃馨 百合 向日葵 郁金香 满天星 绣球 洋桔梗 雏菊 芍药 马蹄莲 混搭'.split(' ')
const bouquets = [...flowers.map((name) => `${name}花束`), ...flowers.slice(0, 8).map((name) => `${name}礼盒`)]
const plants = ['蝴蝶兰', '发财树', '多肉', '龟背竹', '绿萝', '虎皮兰']

seed('categories', (shop) => {
  const hidden = emptyCategory({ categoryName: '情人节预售', img: pictureOf('爱情').slice(1), status: 0, flower: 1 })
  shop.categories.push(hidden)
  // Both stand in their own category, too.
  for (const goods of shop.goods.slice(0, 2)) goods.catIds.push(hidden.id)

  // `inTurn` counts down, so earlier names get higher numbers: of the 23 bouquets the first gets
  // 23 and the last 1.
  const add = (flower: number) => (name: string, place: number, all: string[]) =>
    kinds(shop).push({ id: newId(), name, py: initials(name), inTurn: all.length - place, flower, status: 1 })
  bouquets.forEach(add(1))
  plants.forEach(add(0))
})

openWith({
  '/admin/goods/category-edit': ({ categories }) => ({ categoryId: categories[0]!.id }),
  '/admin/goods/goodsSort': ({ categories }) => {
    // Destructuring throws if no category bears this name.
    const { id, categoryName: name } = categories.find(({ categoryName }) => categoryName === '节日花束')!
    return { id, name }
  },
})
