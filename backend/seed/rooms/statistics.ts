import { recharge } from '../../money/recharges'
import { createOrder } from '../../orders/sale'
import type { ShopBooks } from '../../shop'
import { at } from '../../time'
import { dateAgo } from '../random'
import { kinds } from '../../stock/categories'
import { seed } from '../seeds'
import './categories'
import './scanPay'

const colours = /香槟|红|粉|白/

/** The kind of a bouquet is that of the flower in its name: "11枝红玫瑰" is one of the "红玫瑰花束". */
function setKinds(shop: ShopBooks) {
  for (const goods of shop.goods.filter(({ flowerNum }) => flowerNum)) {
    const flower = (name: string) => name.replace(/花束|礼盒/, '')
    const own = kinds(shop).filter((kind) => kind.flower && goods.name.includes(flower(kind.name).replace(colours, '')))
    const kind = own.find(({ name }) => goods.name.includes(flower(name))) ?? own[0]
    goods.kindId = kind?.id ?? 0
  }
}

/** Money paid ahead by every channel, and a bill that somebody booked for a payment to the code. */
seed('statistics', (shop) => {
  setKinds(shop)
  const { id, name: staffName } = shop.staff[0]!
  const ways = [
    { payWay: 0, online: true },
    { payWay: 1, online: true },
    { payWay: 0 },
    { payWay: 1 },
    { payWay: 4 },
    { payWay: 5 },
  ]
  ways.forEach((way, place) => {
    const customer = shop.customers[8 + place]!
    at(dateAgo(place * 5, 8, place), () => recharge(shop, customer, { ...way, amount: 100 * (place + 1), staffName }))
  })
  const bill = { zjGathering: 1, modifyPrice: 45.5, hasPay: 1, payWay: 1, sendType: 1, getGoods: 1 }
  at(dateAgo(1, 11, 5), () => createOrder(shop, { id, name: staffName }, bill))
})
