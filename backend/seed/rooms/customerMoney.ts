/*
 * Plays the money side of some customers: recharges, payments from the balance, level changes and
 * dividends. The people are picked by position in `shop.customers`, so this relies on the order in
 * which that list was made. `subscriber` runs a prepaid history of its own, while the seed deals
 * with the planner's levels, payout and a refunded order. The page parameters at the end point at
 * the same people.
 */
import { OrderStatus } from '../../../src/records/order'
import { spendBalance } from '../../money/ledger'
import { recharge, recharges, refundRecharge } from '../../money/recharges'
import { refundByShop } from '../../orders/afterSale'
import { dividendsOf, payOut } from '../../orders/dividends'
import { changeLevel } from '../../people/levels'
import { newId, type ShopBooks } from '../../shop'
import { at } from '../../time'
import { dateAgo } from '../random'
import { openWith, seed } from '../seeds'
import './orders'

const remarks = [
  '只要白色和绿色，不要满天星',
  '发票抬头：杭州云栖竹径酒店管理有限公司，每月月底一起开',
  '下午两点后才有人收花',
]

/** Somebody who has never come in has flowers brought every other day and pays them ahead; once it was too much. */
function subscriber(shop: ShopBooks) {
  // Leaves out the walk-in customer and whoever has ledger entries, so that the subscriber's
  // balance history starts clean with the first recharge.
  const known = new Set([shop.info.defaultCustomId, ...shop.ledger.map(({ customId }) => customId)])
  const customer = shop.customers.find(({ id }) => !known.has(id))!
  const staffName = shop.staff[0]!.name
  at(dateAgo(92, 10), () => recharge(shop, customer, { amount: 1000, giveAmount: 80, payWay: 0, staffName }))
  for (let time = 1; time <= 44; time++) {
    const entry = { event: '减余额', staffName, remark: `包月鲜花，第${time}次` }
    // Delivery 1 falls 90 days ago and delivery 44 four days ago. `time` also serves as the
    // minute, which works as long as it stays below 60.
    at(dateAgo(92 - 2 * time, 9, time), () => spendBalance(shop, customer, 35, entry))
    // Twenty deliveries at 35 have used 700 by now, and all 44 cost 1540, more than the first
    // recharge brings. The second comes 51 days ago, between delivery 20 (52 days) and 21 (50
    // days).
    if (time === 20) {
      at(dateAgo(51, 15), () => recharge(shop, customer, { amount: 1000, giveAmount: 80, payWay: 4, staffName }))
    }
  }
  at(dateAgo(1, 16, 20), () => recharge(shop, customer, { amount: 500, payWay: 4, staffName, remark: '付重复了' }))
  // Takes back whichever recharge is last in the list, so it has to follow the double payment
  // directly; another recharge in between would be refunded instead.
  at(dateAgo(0, 9, 5), () => refundRecharge(shop, recharges(shop).at(-1)!.id, staffName))
}

seed('customerMoney', (shop) => {
  // Positions 2 and 5 of the customer list.
  const [, , hotel, , , planner] = shop.customers
  const staffName = shop.staff[0]!.name
  hotel!.remarkList = remarks.map((remark) => ({ id: newId(), remark }))
  Object.assign(planner!, { homeRule: 1, homeAmount: 200, homeNum: 5, homeUnMeet: 2, homeUnFee: 10 })
  Object.assign(shop.customers[4]!, { originName: '老张鲜花批发部', superInfo: { name: '张建国' } })
  hotel!.superInfo = { name: '王经理' }
  planner!.originName = '江南婚礼'
  subscriber(shop)

  // A shop without levels has nothing to change to, so it skips both steps.
  if (shop.memberLevels.length) {
    at(dateAgo(30, 11), () => changeLevel(shop, planner!, 4, staffName))
    at(dateAgo(3, 17), () => changeLevel(shop, planner!, 5, staffName))
  }

  // Flowers that came too late were paid back: nobody earns by them.
  const earned = dividendsOf(shop, ({ distId }) => distId === planner!.id)
  // With nothing earned, `earned.at(-1)?.orderId` is undefined, no order matches and the refund is
  // skipped. An order that is not complete is left alone, too.
  const late = shop.orders.find(({ id, status }) => id === earned.at(-1)?.orderId && status === OrderStatus.complete)
  // The payout is played before the refund, so it is made while the late order's dividend still
  // stands.
  if (earned.length) at(dateAgo(2, 20, 15), () => payOut(shop, planner!, 50))
  if (late) {
    const asked = { id: late.id, price: late.actPrice, refundType: 2, remark: '送到时已经过了仪式' }
    refundByShop(shop, asked, staffName)
  }
})

const planner = ({ customers }: ShopBooks) => customers[5]!
/**
 * Whoever made the last recharge in the list, so that the balance pages have something to show.
 */
const regular = (shop: ShopBooks) => ({ id: recharges(shop).at(-1)!.customId })
const buyer = (shop: ShopBooks) => ({ userId: planner(shop).userId })

openWith({
  '/admin/member/detail': (shop) => ({ id: planner(shop).id }),
  '/admin/custom/balanceChange': regular,
  '/admin/custom/balancePayChange': regular,
  '/admin/custom/balanceGiveChange': regular,
  '/admin/custom/levelChange': (shop) => ({ id: planner(shop).id }),
  '/admin/custom/debtChange': ({ customers }) => ({ customId: customers.find(({ debtAmount }) => debtAmount)!.id }),
  '/admin/member/distributionContrib': (shop) => ({ distId: planner(shop).id }),
  '/admin/member/distributionFlow': (shop) => ({ customId: planner(shop).id }),
  '/admin/member/distributionInvite': (shop) => ({ customId: planner(shop).id }),
  '/admin/member/modify': (shop) => ({ id: planner(shop).id, name: planner(shop).name }),
  '/pagesClient/member/detail': (shop) => ({ id: planner(shop).id }),
  '/admin/member/buyAmountChange': buyer,
  '/admin/member/growthChange': buyer,
  '/admin/member/integralChange': buyer,
})
