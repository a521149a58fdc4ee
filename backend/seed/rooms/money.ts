/*
 * Books the money side of a shop: the online takings of its orders, which pass from hold to
 * balance to payout, and the cash put into and taken out of the till. Both parts hand their
 * entries to moveMoney, run inside at with the time of the event. The orders have to be in the
 * books before this runs, since the online part is derived from them.
 */
import { membership } from '../../money/membership'
import { type MoneyAccount, type MoneyEntry, moveMoney, payoutAccount } from '../../money/shopMoney'
import type { ShopBooks } from '../../shop'
import { at } from '../../time'
import { dateAgo, type Dice } from '../random'
import { seed } from '../seeds'

type Move = (name: MoneyAccount, amount: number, entry: MoneyEntry) => void

const taken = ['买打包纸和丝带', '付跑腿费', '早市补花', '换零钱', '修冷柜，师傅上门换了温控和门封条，开了收据']
const put = ['备用金', '现金收款', '上门取的定金', '昨日营业款']

/** 45 times somebody has opened the till, three times a day. */
function till(move: Move, { between, pick }: Dice) {
  // Running cash in the till. Money is taken out at more than 400 and by 300 at most, so the sum
  // does not fall below zero.
  let left = 0
  for (let index = 0; index < 45; index++) {
    // The first visit of a day, index % 3 being 0, puts money in.
    const takes = left > 400 && index % 3 > 0
    const amount = takes ? -between(1500, 30000) / 100 : between(8000, 60000) / 100
    left += amount
    // Index 0 falls 15 days ago and index 44 yesterday, with visits in the hours from 9, 14 and
    // 19.
    at(dateAgo(15 - Math.floor(index / 3), 9 + 5 * (index % 3), between(0, 59)), () =>
      move('cash', amount, {
        event: takes ? '提取现金' : '存入现金',
        remark: pick([...(takes ? taken : put), '']),
        ptStyle: index % 11 === 5 ? 2 : 1,
      }),
    )
  }
}

/** What came in online: on hold until the order has arrived, then in the balance, which is paid out on Mondays. */
function online({ orders }: ShopBooks, move: Move) {
  const paid = orders
    .filter(({ payWay, actPrice, payStatus }) => payStatus === 1 && payWay === 0 && actPrice > 0)
    .slice(-80)
  // Two events for each order: the hold at payment and the release 26 hours later. They are
  // collected first, because the releases of some orders fall between the payments of others.
  const happenings = paid.flatMap(({ id, actPrice, payTime }) => {
    const order = { capitalType: 0, relateId: id }
    const paidAt = new Date(payTime.replace(' ', 'T'))
    return [
      { time: paidAt, act: () => move('frozen', actPrice, { ...order, event: '订单冻结' }) },
      {
        time: new Date(paidAt.getTime() + 26 * 3600_000),
        // The same amount leaves the hold and enters the balance, and left follows the balance for
        // the payouts.
        act: () => {
          move('frozen', -actPrice, { ...order, event: '订单完成，解冻' })
          move('balance', actPrice, { ...order, event: '订单收款' })
          left += actPrice
        },
      },
    ]
  })
  // The callbacks above use this variable, which works because none of them runs before the loop.
  let left = 0
  let withdrawn = ''
  for (const { time, act } of happenings.sort((a, b) => a.time.getTime() - b.time.getTime())) {
    // The events are in order of time, so the first one still to come ends the loop. An order paid
    // less than 26 hours ago thus stays on hold.
    if (time.getTime() > Date.now()) break
    at(time, () => {
      const today = time.toDateString()
      // A payout hangs on the first event of a Monday that finds 1000 or more, and goes before
      // that event's own money. It takes whole hundreds: of 2345.60 it pays 2300 and leaves 45.60.
      // withdrawn stops a second one on the same day.
      if (time.getDay() === 1 && withdrawn !== today && left >= 1000) {
        const amount = Math.floor(left / 100) * 100
        move('balance', -amount, { event: '提现', capitalType: 6 })
        left -= amount
        withdrawn = today
      }
      act()
    })
  }
}

seed('money', (shop, luck) => {
  membership(shop).deadline = `${new Date().getFullYear() + 1}-12-31 23:59:59`
  // The second shop has no account for withdrawals yet.
  if (shop.id === 1) {
    const cashName = shop.staff[0]!.name
    const cashBank = '中国工商银行杭州文三路支行'
    Object.assign(payoutAccount(shop), { cashName, cashAccount: '6222021202001234567', cashBank })
  }
  const move: Move = (name, amount, entry) => moveMoney(shop, name, amount, entry)
  online(shop, move)
  till(move, luck)
})
