/*
 * Turns one table of flowers into the material classes and the stock list of a shop. Class ids and
 * material ids come from the position in the table, prices from the wholesale price, and the stems
 * from the number of bundles with some loose ones on top. The seed puts both lists into the shop's
 * books in place of what was there. Other seeds find the rows again by name or by their distance
 * from the first id, so names and order matter beyond this table.
 */
import type { MaterialClass } from '../../../src/records/material'
import { yuan } from '../../../src/utils/money'
import { initials } from '../../pinyin'
import { emptyClass } from '../../stock/classes'
import { newMaterial } from '../../stock/materials'
import type { HeldMaterial, ShopBooks } from '../../shop'
import { pictureOf } from '../pictures'
import type { Dice } from '../random'
import { everyShop, numberedFrom, openWith, seed } from '../seeds'

/** Name, wholesale price of a bundle, stems in it; what differs from the ordinary stands behind. */
type Row = [name: string, wholesale: number, ratio: number, own?: Partial<HeldMaterial> & { bundles?: number }]

/**
 * Units for plants sold by the pot. Spread into a row's own part, they replace the units that
 * newMaterial gives.
 */
const pot = { bigUnitId: 3, bigUnit: '盆', smallUnitId: 3, smallUnit: '盆' }

/**
 * The order is part of the data. A class gets its index plus one as id, and materials are numbered
 * straight through all classes, so a row put in the middle shifts the ids of those behind it. New
 * rows do least harm at the very end. Code that reaches for classId 5 or for the first id plus 10
 * depends on this order.
 */
const classes: [string, Row[]][] = [
  [
    '玫瑰',
    [
      ['红玫瑰 卡罗拉', 28, 20, { bundles: 46, actualSold: 318 }],
      ['粉玫瑰 戴安娜', 26, 20, { bundles: 31 }],
      ['香槟玫瑰', 27, 20, { bundles: 22 }],
      ['白玫瑰 雪山', 32, 20, { bundles: 18 }],
      ['粉雪山', 33, 20, { bundles: 3 }],
      ['紫玫瑰 海洋之歌', 38, 20, { bundles: 12 }],
      ['蓝色妖姬', 55, 20, { bundles: 4 }],
      ['弗洛伊德', 30, 20, { bundles: 15, skDiscountPrice: 32, hjDiscountPrice: 27, discountPrice: 28 }],
      ['多头玫瑰 混色', 35, 10, { bundles: 14, variety: 1 }],
      ['果汁阳台', 42, 10, { bundles: 9 }],
    ],
  ],
  [
    '康乃馨',
    [
      ['红康乃馨 马斯特', 18, 20, { bundles: 25 }],
      ['粉康乃馨 粉钻', 19, 20, { bundles: 21 }],
      ['白康乃馨 白雪公主', 19, 20, { bundles: 11 }],
      ['多头康乃馨 混色', 22, 20, { bundles: 16, variety: 1 }],
    ],
  ],
  [
    '百合',
    [
      ['粉百合 索邦', 45, 10, { bundles: 12 }],
      ['白百合 西伯利亚', 46, 10, { bundles: 14 }],
      ['黄百合 木门', 52, 10, { bundles: 6 }],
      ['重瓣百合', 68, 10, { bundles: 2 }],
    ],
  ],
  [
    '主花',
    [
      ['向日葵', 25, 10, { bundles: 18 }],
      ['蓝绣球 无尽夏', 15, 1, { bundles: 40, bigUnit: '支', bigUnitId: 2, weight: 0.2 }],
      ['粉绣球', 15, 1, { bundles: 28, bigUnit: '支', bigUnitId: 2, weight: 0.2 }],
      ['白洋牡丹', 48, 10, { bundles: 7 }],
      ['粉芍药 莎拉', 78, 5, { bundles: 6 }],
      ['郁金香 混色', 36, 10, { bundles: 13, variety: 1 }],
      ['白色马蹄莲', 40, 10, { bundles: 8 }],
      ['红掌', 38, 10, { bundles: 5 }],
      ['扶郎花 混色', 12, 10, { bundles: 24, variety: 1 }],
      ['乒乓菊 绿', 28, 10, { bundles: 10 }],
      ['粉洋桔梗', 32, 10, { bundles: 19 }],
      ['白洋桔梗', 32, 10, { bundles: 17 }],
      ['香槟洋桔梗', 34, 10, { bundles: 0 }],
    ],
  ],
  [
    '配花',
    [
      ['满天星 白', 26, 10, { bundles: 21, ratioType: 1 }],
      ['粉色满天星', 32, 10, { bundles: 8, ratioType: 1 }],
      ['情人草', 18, 10, { bundles: 12, ratioType: 1 }],
      ['勿忘我 紫', 16, 10, { bundles: 15 }],
      ['小雏菊', 14, 10, { bundles: 26 }],
      ['澳洲腊梅', 30, 10, { bundles: 9 }],
      ['紫罗兰', 22, 10, { bundles: 7 }],
      ['蓝星花', 24, 10, { bundles: 4 }],
      ['金鱼草', 20, 10, { bundles: 11 }],
      ['飞燕草 蓝', 28, 10, { bundles: 6 }],
      ['火龙珠', 26, 10, { bundles: 10 }],
      ['相思梅', 15, 10, { bundles: 8 }],
    ],
  ],
  [
    '配叶',
    [
      ['尤加利叶 大叶', 18, 10, { bundles: 22 }],
      ['尤加利叶 小叶', 20, 10, { bundles: 19 }],
      ['栀子叶', 10, 10, { bundles: 30 }],
      ['龟背叶', 12, 10, { bundles: 9 }],
      ['散尾葵', 9, 10, { bundles: 13 }],
      ['银叶菊', 16, 10, { bundles: 5 }],
      ['高山羊齿', 11, 20, { bundles: 8 }],
      ['春兰叶', 8, 20, { bundles: 10 }],
    ],
  ],
  [
    '进口花',
    [
      ['厄瓜多尔玫瑰 红自由精品长枝七十厘米以上礼盒专用', 168, 25, { bundles: 5 }],
      ['荷兰大花绣球 古董绿', 45, 1, { bundles: 12, bigUnit: '支', bigUnitId: 2, weight: 0.3 }],
      ['南非帝王花', 58, 1, { bundles: 6, bigUnit: '支', bigUnitId: 2, weight: 0.4 }],
      ['嘉兰', 88, 10, { bundles: 3 }],
      ['蝴蝶兰切花 白', 98, 5, { bundles: 4 }],
    ],
  ],
  [
    '绿植',
    [
      ['绿萝', 12, 1, { ...pot, bundles: 20, weight: 1.2 }],
      ['发财树 小号', 38, 1, { ...pot, bundles: 8, weight: 3 }],
      ['蝴蝶兰 双株', 88, 1, { ...pot, bundles: 10, weight: 2.5 }],
      ['多肉拼盘', 25, 1, { ...pot, bundles: 15, weight: 0.8 }],
      ['虎皮兰', 28, 1, { ...pot, bundles: 9, weight: 2 }],
    ],
  ],
]

/**
 * inTurn runs down from 8 for the first class to 1 for the last, while the ids run up from 1. The
 * default class is found by its name, so renaming it in the table would leave none.
 */
export const materialClasses = (): MaterialClass[] =>
  classes.map(([name], index) =>
    emptyClass({
      id: index + 1,
      name,
      cover: pictureOf(name),
      inTurn: classes.length - index,
      isDefault: Number(name === '绿植'),
    }),
  )

/**
 * Shared with the code that appends materials later, so that both number from the same start.
 */
export const firstMaterialId = (shop: ShopBooks): number => numberedFrom(1001, shop)

/**
 * Takes the first id and not a shop, and changes nothing outside. The dice are rolled row by row,
 * so a row added or removed changes the luck of those after it.
 */
export function materials(first: number, { between }: Dice): HeldMaterial[] {
  let place = 0
  // bundles is taken out of the row's own part here, so that it does not end up as a field of the
  // material. A row without it counts as 10 bundles, and one without an own part as an empty
  // object.
  return classes.flatMap(([className, rows], index) =>
    rows.map(([name, wholesale, ratio, { bundles = 10, ...own } = {}]) => {
      const cover = pictureOf(name, className)
      // A wholesale price of 28 gives 28 * 1.3 + 3 = 39.4. skPrice rounds that to 39, and skMore
      // keeps the distance from wholesale plus 3, here 3 + 39 - 28 = 14.
      const retail = yuan(wholesale * 1.3 + 3)
      // The id reads place before itemId raises it, so both have the same offset and these two
      // lines must keep their order. Stems are bundles times ratio: 46 bundles of 20 make 920,
      // plus up to 19 loose ones. Nothing loose is added for a ratio or a bundle count of 5 or
      // less, so a row with 0 bundles stays at zero. own comes last and replaces computed values
      // such as actualSold, though the die for it is rolled all the same.
      const material: HeldMaterial = {
        ...newMaterial(first + place),
        // The flower's number at every shop.
        itemId: 691_102 + place++,
        name,
        py: initials(name),
        classId: index + 1,
        ratio,
        stems: bundles * ratio + (ratio > 5 && bundles > 5 ? between(0, ratio - 1) : 0),
        prePrice: wholesale,
        hjPrice: yuan(wholesale - 1),
        skPrice: Math.round(retail),
        skMore: yuan(3 + Math.round(retail) - wholesale),
        cost: yuan(wholesale - 3),
        cover,
        shortCover: cover.slice(1),
        images: [cover.slice(1)],
        status: 1,
        actualSold: between(5, 160),
        ...own,
      }
      return material
    }),
  )
}

// The first id is worked out per shop, while itemId starts from the same number in each, which
// ties the same flower together across shops.
seed(
  'materials',
  (shop, luck) => {
    shop.materialClasses = materialClasses()
    shop.materials = materials(firstMaterialId(shop), luck)
  },
  everyShop,
)

openWith({
  '/admin/item/xj': ({ materials }) => {
    // Takes the first material with a variety. Its stock is given in whole bundles: 147 stems at
    // 10 to a bundle make 14, and the loose 7 are left out.
    const { id: productId, itemId: ptItemId, stems, ratio, skPrice: price } = materials.find(({ variety }) => variety)!
    return { productId, ptItemId, stock: Math.floor(stems / ratio), price }
  },
})
