/*
 * Fills a second category with small plants and gives them a history of purchases, a sale and
 * stock counts. Each step goes through the stock functions at a date of its own, except for some
 * purchases that are copied straight into the list. The purchases come first, then the sale, then
 * the counts, which read the stock as it stands by then. The categories and the plants of the
 * first one have to be there already, as they are found by name and position.
 */
import { PayWay } from '../../../src/records/order'
import { CountStatus } from '../../../src/records/stock'
import { createOrder } from '../../orders/sale'
import { newId, type ShopBooks } from '../../shop'
import { emptyCategory, kinds } from '../../stock/categories'
import { emptyGoods } from '../../stock/goods'
import { bookPlantCount, plantCounts, writeCount } from '../../stock/plantCounts'
import { buyPlants, plantPurchases } from '../../stock/plantPurchases'
import { initials } from '../../pinyin'
import { at } from '../../time'
import { pictureOf } from '../pictures'
import { dateAgo } from '../random'
import { openWith, seed } from '../seeds'
import './categories'
import './orders'

/**
 * Split at single spaces, so a name must not contain one.
 */
const small =
  '绿萝 吊兰 文竹 铜钱草 薄荷 白掌 红掌 网纹草 合果芋 常春藤 虎皮兰 芦荟 仙人球 熊童子 玉露 生石花 豆瓣绿 富贵竹 碗莲 袖珍椰子 波士顿蕨 镜面草'.split(
    ' ',
  )

/**
 * Finds the category by its exact name and throws if there is none. Goods belong to it through
 * catIds, which may hold several categories.
 */
const plantsOf = ({ goods, categories }: ShopBooks, name: string) => {
  const { id } = categories.find(({ categoryName }) => categoryName === name)!
  return goods.filter(({ catIds }) => catIds.includes(id))
}

/** A second category of plants, longer than a page; each plant that has a kind names it. */
seed('plants', (shop, { between }) => {
  const desk = emptyCategory({ categoryName: '桌面绿植', img: pictureOf('多肉').slice(1), inTurn: 1 })
  shop.categories.push(desk)
  for (const name of small) {
    const cover = pictureOf(name, '多肉')
    const price = between(8, 39)
    // Rolled for the ivy too, though it is not used there, so the luck of the plants behind it
    // does not hang on that exception.
    const stock = between(3, 30)
    shop.goods.push({
      ...emptyGoods(shop),
      name,
      py: initials(name),
      cover,
      smallCover: cover,
      shortCover: cover.slice(1),
      images: [cover.slice(1)],
      price,
      bigPrice: price,
      smallPrice: price,
      cost: Math.round(price / 2),
      classId: desk.id,
      catIds: [desk.id],
      inTurn: 0,
      // Nobody counts the ivy.
      ...(name === '常春藤' ? {} : { stockSet: 1, stock, bigNum: stock }),
    })
  }
  for (const goods of shop.goods) {
    // Goes over all goods, not just the new ones. The first kind that is no flower and whose name
    // begins the plant's name wins, and goods without a match get 0.
    goods.kindId = kinds(shop).find(({ name, flower }) => !flower && goods.name.startsWith(name))?.id ?? 0
  }

  const [owner, assistant = owner!] = shop.staff
  // Relies on the order of the first three plants in this category.
  const [orchid, tree, succulent] = plantsOf(shop, '绿植盆栽')
  const desks = plantsOf(shop, '桌面绿植')
  // Each picked entry is goods id, number and price for one. The list goes in as JSON text, and
  // the purchase is dated early in the morning, before the shop's other business of that day.
  const buy = (days: number, picked: [id: number, num: number, price: number][], sendCost = '', remark = '') =>
    at(dateAgo(days, 6, 50), () => {
      const goods = picked.map(([goodsId, num, price]) => ({ goodsId, num, price }))
      return buyPlants(shop, owner!, { goods: JSON.stringify(goods), sendCost, remark })
    })
  buy(12, [[desks[0]!.id, 10, 6.5]])
  buy(
    5,
    [
      [orchid!.id, 3, 168],
      [tree!.id, 2, 98.5],
    ],
    '15',
    '老地方，下周还有大盆的',
  )

  // One orchid, sold for cash at its listed price a day after it was bought in.
  const sold = JSON.stringify([{ goodsId: orchid!.id, goodsStyleId: 0, goodsNum: 1 }])
  const bill = { orderType: 1, payWay: PayWay.cash, sendType: 1, modifyPrice: orchid!.price, goodsInfo: sold }
  at(dateAgo(4, 15, 20), () => createOrder(shop, assistant, bill))

  /** Such as other systems have written them: still on their way, or called off. Nothing of them is in stock. */
  const states = [0, 1, 2, 4]
  for (const status of states) {
    // Copies are added at the end, so position 1 stays the same purchase throughout the loop.
    const sent = plantPurchases(shop)[1]!
    // The first eleven characters keep the date and the space, and the status becomes the hour: 4
    // gives 04:30:00. This needs a status of one digit.
    const addTime = `${sent.addTime.slice(0, 11)}0${status}:30:00`
    plantPurchases(shop).push({
      ...sent,
      id: newId(),
      orderSn: `${sent.orderSn}${status}`,
      addTime,
      status,
      remark: '',
    })
  }
  // The purchase with status 1 also gets a deadline on the evening of its own day, and amounts for
  // labour, discount and refund.
  const waiting = plantPurchases(shop).find(({ status }) => status === 1)!
  Object.assign(waiting, {
    deadline: `${waiting.addTime.slice(0, 10)} 18:00:00`,
    labourCost: 12,
    discountAmount: 20,
    discountType: 4,
    refundPrice: 98.5,
  })

  // The first row is counted short by less, but not below zero, and the others agree with the
  // stock. With less 2 a stock of 12 is counted as 10, and a stock of 1 as 0.
  const count = (rows: { id: number; stock: number }[], less: number) =>
    JSON.stringify(rows.map(({ id, stock }, row) => ({ goodsId: id, num: row ? stock : Math.max(0, stock - less) })))
  at(dateAgo(3, 20, 10), () =>
    bookPlantCount(shop, assistant, { remark: '月底盘点', goodsInfo: count([orchid!, succulent!], 1) }),
  )
  // count runs inside the callback, so it reads the stock after the purchases and counts booked
  // before it.
  at(dateAgo(1, 20, 25), () => bookPlantCount(shop, owner!, { goodsInfo: count(desks.slice(0, 3), 2) }))
  // Written as a draft through writeCount, where the two counts above are booked.
  at(dateAgo(0, 7, 40), () =>
    writeCount(shop, owner!, { remark: '后院还没数', goodsInfo: count([tree!], 0) }, CountStatus.draft),
  )
})

openWith({
  '/admin/goods/plantCgDetail': (shop) => ({ id: plantPurchases(shop).find(({ status }) => status === 1)!.id }),
  '/admin/goods/cgNewPlantResult': (shop) => ({ id: plantPurchases(shop)[0]!.id }),
  '/admin/goods/cgNewPlant': (shop) => {
    // Opens the page with the first kind that is no flower.
    const { id: kindId, name: kindName } = kinds(shop).find(({ flower }) => !flower)!
    return { kindId, kindName }
  },
  '/admin/goods/pdGoodsDetail': (shop) => ({ orderSn: plantCounts(shop)[0]!.orderSn }),
  '/admin/goods/stockChange': (shop) => {
    const { id, name } = plantsOf(shop, '绿植盆栽')[0]!
    return { id, name }
  },
})
