/*
 * Fills the shop's chats with talks between customers and the florist. Lines from `talks` go
 * through `say` to `write`, wrapped in `at` so that they carry past times. One regular gets a long
 * history, nine others get one talk apiece, and goods cards follow on top. Unread marks are
 * cleared last, when the messages exist.
 */
import { chats, chatty, write } from '../../people/chats'
import type { ShopBooks } from '../../shop'
import { at } from '../../time'
import { dateAgo, earlierToday } from '../random'
import { seed } from '../seeds'
import './goods'
import './orders'

type Line = [from: '客' | '店', text: string]

const talks: Line[][] = [
  [
    ['客', '你好，明天上午能送一束向日葵吗？'],
    ['店', '可以的，几点要？'],
    ['客', '十点前，送到文三路'],
  ],
  [
    ['客', '上次的花很新鲜，这周还是一样的，谢谢'],
    ['店', '好的，周五下午送到'],
  ],
  [
    ['客', '百合开了没有？'],
    ['店', '今天刚到，半开，能放一周'],
  ],
  [
    ['店', '您订的花束做好了，随时可以来拿'],
    ['客', '好，我六点到'],
  ],
  [
    ['客', '有没有适合放办公室的绿植'],
    ['店', '虎皮兰和绿萝都好养'],
    ['客', '那虎皮兰两盆'],
  ],
]

/**
 * A line from 店 goes out under the first staff member's name with the shop's avatar and id; a
 * customer's line carries shop id 0.
 */
const say = (shop: ShopBooks, customId: number, [from, message]: Line, messageType = 'text') => {
  const customer = shop.customers.find(({ id }) => id === customId)!
  const mine = from === '店'
  const username = mine ? shop.staff[0]!.name : customer.name
  const avatar = mine ? shop.info.avatar : customer.smallAvatar
  return write(shop, customId, { message, messageType, username, avatar, shopId: mine ? shop.id : 0 })
}

/** A goods that the customer asks about, as the storefront sends it. */
function card(shop: ShopBooks, userId: number, place: number, goodsPriceType: number, timestamp: number): string {
  const { id: goodsId, name: goodsName, price, cover, classId } = shop.goods[place]!
  const fields = { goodsId, categoryId: classId, hdId: shop.id, account: userId, shopId: shop.id }
  // The price is left blank when `goodsPriceType` is 0, as in the second card below.
  const shown = { goodsImg: cover, goodsName, goodsPrice: goodsPriceType ? price : '', goodsPriceType }
  return JSON.stringify({ ...fields, ...shown, key: `${shop.id}-${userId}-${goodsId}`, timestamp })
}

seed('chats', (shop) => {
  chatty(shop).on = true
  // A regular, with whom the shop has written for months.
  const [regular, ...others] = shop.customers.filter(
    ({ id, passStatus, delStatus }) => passStatus === 1 && !delStatus && id !== shop.info.defaultCustomId,
  )
  // Counts down so that the oldest talk is written first. Day 48 takes talk 48 % 5 = 3, with its
  // lines at 14:00 and 14:03.
  for (let day = 48; day > 0; day--) {
    talks[day % talks.length]!.forEach((line, minute) =>
      at(dateAgo(day, 14, minute * 3), () => say(shop, regular!.id, line)),
    )
  }
  // Days back for the first nine of `others`; with fewer customers the lookup below fails.
  const days = [0, 0, 0, 1, 1, 6, 20, 60, 400]
  days.forEach((day, place) => {
    const { id } = others[place]!
    // Today's talks are spread over the part of the day that has passed: place 2, minute 1 falls
    // at 12/30 of it. That keeps them in order and before the cards at 0.9 and 0.95.
    const time = (minute: number) =>
      day ? dateAgo(day, 10 + place, minute) : earlierToday((place * 5 + minute + 1) / 30)
    talks[place % talks.length]!.forEach((line, minute) => at(time(minute), () => say(shop, id, line)))
  })
  const ask = (customId: number, time: Date, place: number, type: number) =>
    at(time, () =>
      say(shop, customId, ['客', card(shop, customId, place, type, Math.floor(time.getTime() / 1000))], 'goods'),
    )
  ask(others[0]!.id, earlierToday(0.9), 1, 1)
  ask(others[0]!.id, earlierToday(0.95), 2, 0)
  ask(others[5]!.id, dateAgo(6, 17), 3, 0)

  // Three customers keep their unread messages; everybody else's count as read.
  const waits = new Set([others[0]!.id, others[2]!.id, others[4]!.id])
  for (const message of chats(shop)) if (!waits.has(message.customId)) delete message.unread
})
