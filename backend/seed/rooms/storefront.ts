/*
 * Adds a category with 24 bouquets, the use cases they refer to, a description for the first goods
 * and a library of pictures made from goods. Single rows are bent away from the norm, so that
 * lists also meet goods without a number, a price or stock. Use cases are pushed before the goods,
 * which store their ids.
 */
import { pictureOf } from '../pictures'
import { openWith, seed } from '../seeds'
import { initials } from '../../pinyin'
import { extension } from '../../orders/extension'
import { newId } from '../../shop'
import { emptyCategory } from '../../stock/categories'
import { shopPictures } from '../../stock/pictures'
import { emptyGoods, goodsDescs, useCases } from '../../stock/goods'
import './orders'

const stems = [9, 11, 19, 33]
const kinds = ['红玫瑰', '粉玫瑰', '香槟玫瑰', '康乃馨', '碎冰蓝', '混搭']

/** A category before the holiday, with more goods than one page of a list holds. */
seed('storefront', (shop, { between }) => {
  extension(shop).makeTable = 1
  // inTurn falls from 60 to 10 in the order written, and only the last one has status 0.
  useCases(shop).push(
    ...['表白', '纪念日', '生日', '探望', '开业', '道歉'].map((useCaseName, index, { length }) => ({
      id: newId(),
      useCaseName,
      inTurn: 10 * (length - index),
      status: Number(useCaseName !== '道歉'),
    })),
  )

  const category = emptyCategory({ categoryName: '节日花束', img: pictureOf('花束').slice(1), flower: 1 })
  shop.categories.push(category)
  // Grouped by the number of stems: rows 0 to 5 have 9, rows 6 to 11 have 11, and so on. The index
  // arithmetic below depends on this.
  const rows = stems.flatMap((num) => kinds.map((kind) => `节日${num}枝${kind}花束`))
  for (const [index, name] of rows.entries()) {
    const cover = pictureOf(name, '花束')
    const price = 68 + 10 * between(0, 30)
    // Later spreads override emptyGoods, and a false one adds nothing. Row 7 gets status 0, 11
    // stems from stems[1], and the use cases at 1 and 2. Rows 1, 6, 11, 16 and 21 count their own
    // stock, which equals the index.
    shop.goods.push({
      ...emptyGoods(shop),
      // One was never given a number.
      ...(index === 2 && { sn: '' }),
      name,
      py: initials(name),
      cover,
      shortCover: cover.slice(1),
      smallCover: cover,
      images: [cover.slice(1)],
      ...(index === 5 ? { priceType: 0 } : { price, bigPrice: price, smallPrice: price }),
      ...(index % 5 === 1 && { stockSet: 1, stock: index, bigNum: index }),
      ...(index === 7 && { status: 0 }),
      flowerNum: stems[Math.floor(index / kinds.length)]!,
      sold: between(150, 360),
      classId: category.id,
      catIds: [category.id],
      useCaseIdList: useCases(shop)
        .slice(index % 3, (index % 3) + 2)
        .map(({ id }) => id),
      inTurn: 100 - index,
    })
  }

  const described = shop.goods[0]!
  goodsDescs(shop).push({
    id: newId(),
    goodsId: described.id,
    title: '',
    content: JSON.stringify([
      { type: 3, content: '每一束都由花艺师当天手扎，配同色系包装和贺卡。' },
      { type: 1, content: described.shortCover },
      { type: 3, content: '收到花后请斜剪花脚，插入清水，每天换水。' },
    ]),
  })

  for (const { name, cover, price, catIds } of shop.goods.slice(0, 28)) {
    // A draw of 0 leaves the picture without name and price. The goods-name page needs at least
    // one such picture, or its lookup throws.
    const priced = between(0, 3) > 0
    const picture = { imgUrl: cover, name: priced ? name : '', price: priced ? price : 0, categoryIdList: [...catIds] }
    shopPictures(shop).push({ id: newId(), ...picture })
  }
})

openWith({
  '/admin/goods/detail': (shop) => ({ id: shop.goods.find(({ specEnabled }) => specEnabled)!.id }),
  '/admin/goods/result': (shop) => ({ id: shop.goods[1]!.id, name: shop.goods[1]!.name }),
  '/admin/goods/picTextAdd-Edit': (shop) => ({ gId: shop.goods[0]!.id, name: shop.goods[0]!.name }),
  '/admin/goods/goods-name': (shop) => ({ id: shopPictures(shop).find(({ price }) => !price)!.id }),
})
