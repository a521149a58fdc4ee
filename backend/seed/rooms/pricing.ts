/*
 * Gives a few flowers discounts and one rose a price history, then adds many classes to shop 2 so
 * that long class lists can be seen. The pages for price changes and class work open with that
 * rose or with the shop's first class.
 */
import type { ShopBooks } from '../../shop'
import { emptyClass } from '../../stock/classes'
import { setPrices } from '../../stock/materials'
import { at } from '../../time'
import { pictureOf } from '../pictures'
import { dateAgo } from '../random'
import { openWith, seed, sellers } from '../seeds'
import './materialStates'

const more = '洋桔梗 绣球 郁金香 芍药 非洲菊 满天星 情人草 勿忘我 马蹄莲 火龙珠 年宵花 干花 盆栽小苗 花泥 丝带'.split(
  ' ',
)

seed('pricing', (shop, { between }) => {
  // The first material whose name starts so; a missing one makes Object.assign or the
  // destructuring below throw.
  const flower = (name: string) => shop.materials.find((row) => row.name.startsWith(name))!
  Object.assign(flower('粉雪山'), { discountPrice: 20, hjDiscountPrice: 19, skDiscountPrice: 25 })
  Object.assign(flower('粉百合'), { reachNum: 10, reachNumDiscount: 2, discountPrice: 30, skDiscountPrice: 35 })

  // Its price has followed the market for weeks, and is today what it was before.
  const rose = flower('白玫瑰')
  // Read before the loop, so that the last round can put these very values back.
  const { skPrice, cost } = rose
  for (let days = 24; days; days--) {
    const last = days === 1
    // With 24 days to go the retail price is raised by 24 % 5 + 1 = 5, with 20 to go by 1. It
    // stays above the starting price until the final round.
    const prices = last
      ? { skPrice, cost }
      : { skPrice: skPrice + (days % 5) + 1, cost: cost + between(0, 3) + (days % 2) }
    at(dateAgo(days, 8, between(0, 59)), () =>
      setPrices(shop, rose, prices, { event: '批量改价', staffName: '林晓月' }),
    )
  }
})

seed(
  'manyClasses',
  (shop) => shop.materialClasses.push(...more.map((name) => emptyClass({ name, cover: pictureOf(name) }))),
  (shop) => sellers(shop) && shop.id === 2,
)

/**
 * Both helpers look the row up when called, not when this module loads.
 */
const rose = ({ materials }: ShopBooks) => ({ id: materials.find(({ name }) => name.startsWith('白玫瑰'))!.id })
const roses = ({ materialClasses }: ShopBooks) => ({ classId: materialClasses[0]!.id })
openWith({
  '/admin/changePrice/changeList': rose,
  '/admin/changePrice/costChangeList': rose,
  '/admin/itemClass/addPrice': roses,
  '/admin/itemClass/more': roses,
  '/admin/itemClass/num': roses,
  '/admin/itemClass/pull': roses,
})
