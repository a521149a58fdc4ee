/*
 * Gives up to 24 customers a red packet, with amount, kind, age and validity chosen by position,
 * so that lists show a mix. The result replaces whatever packets the shop had.
 */
import { neverEnds, type RedPacket } from '../../../src/records/redPacket'
import { everywhere } from '../../money/redPackets'
import type { ShopBooks } from '../../shop'
import { timeText } from '../../time'
import { dateAgo, type Dice } from '../random'
import { numberedFrom, seed } from '../seeds'
import './customers'

const seconds = (date: Date) => Math.floor(date.getTime() / 1000)

function redPackets(shop: ShopBooks, { between }: Dice): RedPacket[] {
  // The first customer is passed over; the list may be shorter than 24.
  return shop.customers.slice(1, 25).map((customer, index) => {
    // Amounts go round: index 4 gets 10, to be used from 60 upwards.
    const amount = [5, 10, 20][index % 3]!
    const expired = index % 8 === 7
    // Zero stands for no end, as with index 2. Otherwise 30 days are added in seconds, 2,592,000.
    const duration = index % 5 === 2 ? 0 : 30
    const given = dateAgo(between(1, 20) + (expired ? 30 : 0), 9)
    return {
      id: numberedFrom(4001, shop) + index,
      customId: customer.id,
      name: index % 2 ? '新客红包' : '满减红包',
      amount,
      minConsume: amount * 6,
      status: expired ? -1 : 0,
      getType: index % 2 ? 0 : 1,
      batchId: 0,
      remark: '',
      ruleId: 0,
      ...everywhere,
      scopeText: '全部商品适用',
      beginTime: seconds(given),
      endTime: duration ? seconds(given) + duration * 24 * 3600 : neverEnds,
      duration,
      createdAt: timeText(given),
      orderId: 0,
    }
  })
}

seed('redPackets', (shop, luck) => {
  shop.redPackets = redPackets(shop, luck)
})
