import type { RedPacket, ShopBooks, State } from '../shop'
import { timeText } from '../time'
import { customers, memberLevels } from './customers'
import { goods, goodsCategories } from './goods'
import { materialClasses, materials } from './materials'
import { trade } from './orders'
import { accounts, shops } from './people'
import { dateAgo, dice, type Dice } from './random'

function redPackets(shop: ShopBooks, { between }: Dice): RedPacket[] {
  return shop.customers.slice(1, 25).map((customer, index) => {
    const amount = [5, 10, 20][index % 3]!
    const given = dateAgo(between(1, 20), 9)
    const expired = index % 8 === 7
    return {
      id: 4001 + index,
      customId: customer.id,
      name: index % 2 ? '新客红包' : '满减红包',
      amount,
      minConsume: amount * 6,
      status: expired ? 2 : 0,
      startTime: timeText(given),
      endTime: timeText(dateAgo(expired ? 1 : -30, 23, 59)),
      orderId: 0,
      addTime: timeText(given),
    }
  })
}

function furnish(shop: ShopBooks, luck: Dice) {
  Object.assign(shop, {
    materialClasses: materialClasses(),
    materials: materials(luck),
    categories: goodsCategories(),
    goods: goods(luck),
    memberLevels: memberLevels(),
    customers: customers(luck),
  })
  shop.info.defaultCustomId = shop.customers[0]!.id
  shop.redPackets = redPackets(shop, luck)
}

/** Florists in the middle of a working day. All times are counted back from now. */
export function openDemoShops(state: State) {
  state.accounts = accounts()
  state.shops = shops(state.accounts)
  state.shops.forEach((shop, index) => {
    const luck = dice(7 + index)
    furnish(shop, luck)
    if (!shop.info.onlyCg) trade(shop, luck)
  })
}
