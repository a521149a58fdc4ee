/*
 * Writes a recipe for each bouquet of the selling shops, then fills the workroom with tasks in
 * several states. Orders that came through a delivery platform get their tasks at the time of the
 * order, one open task is cancelled, and two more are added by hand. The rooms imported for their
 * effect register their seeds first, and sow runs seeds in that order.
 */
import { findOrder } from '../../orders/orders'
import { addTask, cancelTask, makeTasks, recipes } from '../../orders/tasks'
import type { ShopBooks } from '../../shop'
import { at } from '../../time'
import { pictureOf } from '../pictures'
import { earlierToday } from '../random'
import { openWith, seed } from '../seeds'
import './materialStates'
import './shipping'

/** What goes beside the main flowers of every bouquet. */
const greens = ['尤加利叶 大叶', '满天星 白']

/** The flowers after which bouquets are named, by a word of their names. */
const mains: [word: string, flower: string][] = [
  ['向日葵', '向日葵'],
  ['百合', '粉百合 索邦'],
  ['康乃馨', '粉康乃馨 粉钻'],
  ['绣球', '蓝绣球 无尽夏'],
  ['郁金香', '郁金香 混色'],
  ['香槟', '香槟玫瑰'],
  ['粉', '粉玫瑰 戴安娜'],
  ['', '红玫瑰 卡罗拉'],
]

/**
 * The first word found in the name decides, so the order of mains matters: a name with both 百合 and
 * 粉 gets the lily, as 粉 stands further down. The empty word at the end is part of any name, so
 * find has a result for each bouquet.
 */
function writeRecipes(shop: ShopBooks) {
  const flower = (name: string) => shop.materials.find((material) => material.name === name)
  const bouquets = shop.goods.filter(({ flowerNum }) => flowerNum)
  for (const { id, name, flowerNum } of bouquets) {
    const [, main] = mains.find(([word]) => name.includes(word))!
    // Index 0 is the main flower and takes the bouquet's own count, the greens take 3 each: a
    // bouquet of 11 becomes 11, 3 and 3. A flower that the shop doesn't stock is left out of the
    // recipe.
    recipes(shop)[id] = [main, ...greens].flatMap((one, index) => {
      const material = flower(one)
      return material ? [{ itemId: material.id, num: index ? 3 : flowerNum }] : []
    })
  }
}

seed('tasks', (shop) => {
  writeRecipes(shop)
  // Those of the delivery platforms are told by their own number.
  for (const order of shop.orders) {
    if (order.thirdSn && !order.hasWork) at(new Date(order.addTime), () => makeTasks(shop, order))
  }

  // Tasks made by hand have orderId 0 and are dropped before findOrder looks for their order. A
  // shop without a match cancels nothing.
  const open = shop.tasks.filter(({ orderId }) => orderId && findOrder(shop, orderId).status === 2)
  if (open[0]) cancelTask(shop, open[0])

  const catId = shop.categories[0]!.id
  const byHand = { catId, goodsId: 0, cover: pictureOf('混搭花束'), remark: '' }
  at(earlierToday(0.8), () => addTask(shop, { ...byHand, name: '花束', num: 3, flowerNum: '11' }))
  at(earlierToday(0.9), () =>
    addTask(shop, {
      ...byHand,
      name: '开业花篮（双层，红金配色，写“盛世花开 生意兴隆”）',
      num: 2,
      flowerNum: '66',
      remark: '明早八点前要，飘带另外放',
    }),
  )
})

// Tasks by hand carry goodsId 0, so the detail page needs one that came from an order. The
// statistics page needs a task whose goods has a recipe, and takes its category.
openWith({
  '/admin/work/detail': (shop) => ({ id: shop.tasks.find(({ goodsId }) => goodsId)!.id }),
  '/admin/work/statCatItem': (shop) => ({
    searchTime: 'all',
    catId: shop.tasks.find(({ goodsId }) => recipes(shop)[goodsId])!.catId,
  }),
})
