/*
 * Seeds two things: reports about buyers who did not pay, and applications for training classes.
 * Reports go into one list that the shops share, each with the id of the shop that made it.
 * Applications belong to a shop and hang on real orders, so the orders and training rooms are
 * imported first.
 */
import { defaults, fileUnder, type HeldEvent } from '../../people/defaulters'
import { applications, trainingClasses } from '../../people/training'
import { cancelOrder } from '../../orders/orders'
import { createOrder } from '../../orders/sale'
import { newId, type ShopBooks } from '../../shop'
import { day } from '../../../src/utils/date'
import { at } from '../../time'
import { pictureOf } from '../pictures'
import { dateAgo } from '../random'
import { openWith, seed } from '../seeds'
import './orders'
import './training'

const names = [
  '阳光花店（城东）',
  '王建军',
  '美满婚庆策划有限公司第二分公司（杭州萧山国际机场店）',
  '小李鲜花配送',
  '艺境花艺',
  '赵倩',
  '春天里花坊',
]

/** What shops have reported of buyers who never paid. One buyer owes two of them. */
seed('defaults', (shop, { between, chance, pick }) => {
  // Shop 1 makes nine reports in the loop below and other shops nineteen, before the shared buyer
  // is added.
  const own = shop.id === 1
  const report = (place: number, numbers: HeldEvent['numbers'], name: string) => {
    // The event's own id doubles as the buyer's `userId` when the event is handed to `fileUnder`.
    const id = newId()
    const event: HeldEvent = {
      id,
      userId: id,
      shopId: shop.id,
      name,
      numbers,
      date: day(dateAgo(10 + place * 23, 9)),
      amount: between(12, 480) * 10 + (chance(0.3) ? 0.5 : 0),
      prove: [pictureOf('红玫瑰'), pictureOf('混搭花束')]
        .slice(0, own && place === 1 ? 2 : 1)
        .map((one) => one.slice(1)),
      intro: place % 3 ? '' : pick(['拿货三次都说下周付，后来电话不接', '婚礼用花，尾款一直没结']),
    }
    fileUnder(event)
    defaults().push(event)
  }
  // The shop id moves the number by a million and the place by at most 18 * 7919 = 142,542, so two
  // shops never make up the same one.
  const mobile = (place: number) => `139${String(10_000_000 + shop.id * 1_000_000 + place * 7919)}`
  // Counts down so that older reports come first: place 18 is dated 10 + 18 * 23 = 424 days back,
  // place 0 only 10.
  for (let place = own ? 8 : 18; place >= 0; place--) {
    // Every fourth place has an identity number instead of a mobile, and every third has a `wx`
    // name as well.
    const numbers = {
      mobile: place % 4 === 3 ? [] : [mobile(place)],
      wx: place % 3 ? [] : [`hua_${shop.id}_${place}`],
      no: place % 4 === 3 ? [`3301061985${String(1000 + place)}001X`.slice(0, 18)] : [],
    }
    if (!numbers.mobile.length && !numbers.wx.length && !numbers.no.length) continue
    report(place, numbers, names[place % names.length]!)
  }
  // The mobile is fixed instead of made from the shop id, so different shops report the same
  // buyer.
  report(20, { mobile: ['13955558888'], wx: [], no: [] }, '好运来鲜花批发')
})

/** Who has applied for a class: booked, and yet to pay. */
seed('students', (shop: ShopBooks) => {
  const { id, name: staffName } = shop.staff[0]!
  const [first, second] = trainingClasses(shop)
  const apply = (days: number, place: number, given: typeof first, paid = true) => {
    const customer = shop.customers[place]!
    const bill = { zjGathering: 1, modifyPrice: given!.tuition, customId: customer.id, sendType: 1, getGoods: 1 }
    const sent = { ...bill, hasPay: paid ? 1 : 0, payWay: 0, remark: `培训班：${given!.name}` }
    // The order comes first because the application keeps its id.
    const order = at(dateAgo(days, 11, place), () => createOrder(shop, { id, name: staffName }, sent))
    const { name, mobile } = customer
    const own = { id: newId(), classId: given!.id, className: given!.name, customId: customer.id, orderId: order.id }
    applications(shop).push({ ...own, name, mobile })
    return order
  }
  apply(30, 5, second)
  // The inner `apply` makes an unpaid order, which is then cancelled; its application stays in the
  // list.
  cancelOrder(shop, apply(25, 7, first, false), staffName)
  apply(12, 9, first)
  apply(2, 12, first)
  apply(0, 11, second, false)
})

// The event page opens on the last report that this shop has added.
openWith({
  '/admin/ll/userDetail': () => ({ id: defaults()[0]!.userId }),
  '/admin/ll/eventDetail': (shop) => ({ id: defaults().findLast(({ shopId }) => shopId === shop.id)!.id }),
})
