import { neverEnds, type RedPacket } from '../../src/records/redPacket'
import type { ShopBooks, State } from '../shop'
import { moneyAccounts } from '../money/shopMoney'
import { timeText } from '../time'
import { customers, memberLevels } from './customers'
import { goods, goodsCategories } from './goods'
import { materialClasses, materials } from './materials'
import { trade } from './orders'
import { accounts, shops } from './people'
import { dateAgo, dice, type Dice } from './random'
import { suppliers, wholesaleShops } from './suppliers'

const seconds = (date: Date) => Math.floor(date.getTime() / 1000)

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
      status: expired ? -1 : 0,
      getType: index % 2 ? 0 : 1,
      scopeText: '全场通用',
      beginTime: seconds(given),
      endTime: index % 5 === 2 ? neverEnds : seconds(dateAgo(expired ? 1 : -30, 23, 59)),
      duration: index % 5 === 2 ? 0 : 30,
      createdAt: timeText(given),
      orderId: 0,
    }
  })
}

/** No two shops have a customer or a supplier of the same number: phones keep what is picked for them by it. */
const numberedFrom = (first: number, { id }: ShopBooks) => first + 100 * (id - 1)

function stockShelves(shop: ShopBooks, luck: Dice) {
  shop.materialClasses = materialClasses()
  shop.materials = materials(luck)
}

function openStorefront(shop: ShopBooks, luck: Dice) {
  shop.categories = goodsCategories()
  shop.goods = goods(luck)
  shop.memberLevels = memberLevels()
  shop.customers = customers(luck, numberedFrom(3001, shop))
  shop.info.defaultCustomId = shop.customers[0]!.id
  shop.redPackets = redPackets(shop, luck)
}

/** Florists in the middle of a working day, and the wholesalers that they buy from. Times are counted back from now. */
export function openDemoShops(state: State) {
  state.accounts = accounts()
  state.shops = [...shops(state.accounts), ...wholesaleShops()]
  for (const shop of state.shops) {
    const luck = dice(6 + shop.id)
    stockShelves(shop, luck)
    if (shop.info.pfShopId) continue
    shop.suppliers = suppliers(numberedFrom(5001, shop))
    if (shop.info.onlyCg) continue
    openStorefront(shop, luck)
    trade(shop, luck)
    moneyAccounts(shop)
  }
}
