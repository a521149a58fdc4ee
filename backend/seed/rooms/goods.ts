/*
 * Turns a compact table into the shop's categories and goods. `categories` is the single source:
 * `goodsCategories` and `goods` both number its entries from 1, which is how a goods finds its
 * category. The seed replaces both lists of the shop, so rooms that add to them must come later.
 * It also needs the materials, whose first id the first goods takes over.
 */
import type { Category, Goods, GoodsSpec } from '../../../src/records/goods'
import { initials } from '../../pinyin'
import { firstMaterialId } from './materials'
import { pictureOf } from '../pictures'
import { daysAgo, type Dice } from '../random'
import { seed } from '../seeds'

/**
 * `stems` becomes `flowerNum`; `own` overrides the usual fields of a goods.
 */
type Row = [name: string, price: number, stems: number, own?: Partial<Goods>]

const vaseCover = pictureOf('玻璃花瓶')

/**
 * `slice(1)` drops the leading slash: the short fields hold the path without it, the small ones
 * with it.
 */
const vase = (id: number, specName: string, price: number, weight: number): GoodsSpec => ({
  id,
  specName,
  price,
  priceType: 1,
  stock: 11,
  stockSet: 1,
  flowerNum: 0,
  weight,
  sold: 0,
  shortCover: vaseCover.slice(1),
  shortImgList: [vaseCover.slice(1)],
  smallImgList: [vaseCover],
})

/**
 * The order counts. A category's place gives its id and rank, and other rooms pick goods by their
 * place in the flattened list, so new rows shift what those rooms find.
 */
const categories: [string, Row[]][] = [
  [
    '爱情鲜花',
    [
      ['一见钟情 11枝红玫瑰', 168, 11],
      ['怦然心动 19枝粉玫瑰', 238, 19],
      ['永恒誓言 33枝红玫瑰', 399, 33],
      ['挚爱 99枝红玫瑰', 999, 99, { stockSet: 1, stock: 6 }],
      ['香槟时光 16枝香槟玫瑰', 218, 16],
      ['蓝色海洋 碎冰蓝花束', 288, 19],
      ['厄瓜多尔玫瑰礼盒', 599, 12, { stockSet: 1, stock: 2 }],
    ],
  ],
  [
    '生日鲜花',
    [
      ['向阳而生 向日葵花束', 158, 6],
      ['缤纷夏日 混搭花束', 188, 15],
      ['甜蜜乐章 粉色系花束', 228, 18],
      ['小确幸 雏菊花束', 88, 20],
      ['星辰 满天星大束', 128, 10],
    ],
  ],
  [
    '长辈鲜花',
    [
      ['感恩有你 19枝康乃馨', 158, 19],
      ['健康长寿 百合康乃馨', 198, 16],
      ['母爱 康乃馨玫瑰花篮', 298, 30],
    ],
  ],
  [
    '开业花篮',
    [
      ['开业大吉 单层花篮', 198, 40, { needSend: 0 }],
      ['鸿运当头 双层花篮', 328, 70],
      ['财源广进 三层豪华花篮', 588, 120],
    ],
  ],
  [
    '商务鲜花',
    [
      ['会议桌花', 268, 35],
      ['讲台花', 398, 60],
      ['胸花', 25, 3],
      ['接待台瓶插', 168, 20],
    ],
  ],
  [
    '绿植盆栽',
    [
      ['蝴蝶兰 五株礼盆', 398, 0, { stockSet: 1, stock: 9, weight: 6 }],
      ['发财树 大号', 268, 0, { stockSet: 1, stock: 4, weight: 12 }],
      ['多肉小盆', 18, 0, { stockSet: 1, stock: 36, weight: 0.3 }],
      ['龟背竹', 128, 0, { stockSet: 1, stock: 0, weight: 5 }],
    ],
  ],
  [
    '花材包装',
    [
      ['今日鲜花 随心配', 0, 0, { priceType: 0 }],
      [
        '玻璃花瓶',
        39,
        0,
        {
          stockSet: 1,
          stock: 11,
          sold: 0,
          weight: 0.9,
          specEnabled: 1,
          specList: [vase(2901, '20厘米', 39, 0.9), vase(2902, '35厘米', 69, 1.6)],
        },
      ],
      ['贺卡', 5, 0, { weight: 0.1 }],
      ['定制花艺 婚礼手捧花与伴娘手腕花同色系搭配套餐（需提前三天预订）', 688, 45, { status: 0 }],
    ],
  ],
]

/**
 * Ids run from 1 to 7 while `inTurn` falls from 7 to 1, so the first category has the highest
 * rank. The flags depend on exact names: renaming the plants or the wrapping category here means
 * changing the comparison too.
 */
export const goodsCategories = (): Category[] =>
  categories.map(([categoryName], index) => ({
    id: index + 1,
    categoryName,
    img: pictureOf(categoryName).slice(1),
    status: 1,
    inTurn: categories.length - index,
    flower: Number(categoryName !== '绿植盆栽'),
    picTextId: 0,
    default: Number(categoryName === '花材包装'),
  }))

/** Goods and flower materials have numbers of their own: the first goods shares its number with the first material. */
export function goods(sharedId: number, { between }: Dice): Goods[] {
  // Runs on across categories instead of starting anew in each.
  let id = 2001
  return categories.flatMap(([categoryName, rows], index) =>
    rows.map(([name, price, flowerNum, own = {}]) => {
      const cover = pictureOf(name, categoryName)
      // Read before the goods is made so that `bigNum` agrees with a stock set in the row. `??`
      // keeps a stock of 0, as for the sold-out 龟背竹, where `||` would turn it into 9999.
      const stock = own.stock ?? 9999
      // The row's own fields are spread last and win. Cost is 45 percent of the price in whole
      // numbers: 168 gives 75.6, so 76. The first goods takes the shared id but keeps `sn` 1, and
      // the second goes on with 2002.
      const made: Goods = {
        id: id === 2001 ? sharedId : id,
        sn: String(id - 2000),
        name,
        py: initials(name),
        cover,
        shortCover: cover.slice(1),
        smallCover: cover,
        images: [cover.slice(1)],
        priceType: 1,
        price,
        bigPrice: price,
        smallPrice: price,
        cost: Math.round(price * 0.45),
        stockSet: 0,
        stock,
        bigNum: stock,
        smallNum: 0,
        ratio: 1,
        smallUnit: '份',
        unitName: '份',
        property: 0,
        itemId: 0,
        flowerNum,
        weight: 1,
        sold: between(150, 360),
        actualSold: between(0, 90),
        classId: index + 1,
        catIds: [index + 1],
        kindId: 0,
        useCaseIdList: [],
        autoRise: 1,
        freightType: 1,
        needSend: 0,
        status: 1,
        briefContent: '',
        specEnabled: 0,
        specList: [],
        inTurn: 100,
        addTime: daysAgo(between(30, 300), 10, between(0, 59)),
        ...own,
      }
      id += 1
      return made
    }),
  )
}

seed('goods', (shop, luck) => {
  shop.categories = goodsCategories()
  shop.goods = goods(firstMaterialId(shop), luck)
})
