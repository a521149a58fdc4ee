/*
 * Chooses the texts shown beside a way to send or a carrier. Both functions start from general
 * wording and let `supplierRule` add to it or replace it for a shop. Bookings skip most of those
 * special terms.
 */
import { SendType } from '@/records/order'
import { type Notice, supplierRule } from '@/records/supplierRules'
import type { Supplier } from '@/records/supplier'

const blue = (text: string): Notice => ({ text, tone: 'blue' })
const red = (text: string): Notice => ({ text, tone: 'red', isBold: true })

type Shop = Pick<Supplier, 'shopId' | 'telephone'>

/** What a buyer has to know of a way to send. Of flowers that are ordered ahead there is less to say. */
export function sendNotices({ shopId }: Shop, sendType: number, book = false): Notice[] {
  if (sendType === SendType.runner) return []
  if (sendType === SendType.pickUp)
    return [blue(book ? '到店自取，没有运费' : '到店自取、自己叫跑腿到店取货，选自取。')]
  if (sendType !== SendType.own) return [blue('运费到付')]

  const { deliveryNotices, drivesAtNight, deliveryTerms = [], losesRoses, moreNotices = [] } = supplierRule(shopId)
  // A shop's own list replaces everything below, but not for bookings.
  if (deliveryNotices && !book) return deliveryNotices
  return [
    blue('首次下单，请联系客服确认您是否在配送范围'),
    blue(`在本店配送范围的，${drivesAtNight && !book ? '下单满200元免费送货上门' : '免费送货上门'}`),
    ...(book ? [] : deliveryTerms),
    red('免费配送仅送货到楼下，不支持送货上楼'),
    ...(drivesAtNight ? [red('免费配送每天23:30发车，其它时间请用跑腿或自取')] : []),
    red('不在配送范围的，请勿选送货上门，否则运费自理'),
    ...(losesRoses ? [red('所有彩玫瑰1扎损耗3支内不售后')] : []),
    ...(book ? [] : moreNotices),
  ]
}

/** What a buyer has to know of a carrier. */
export function carrierNotices({ shopId, telephone }: Shop, transType: number, book = false): Notice[] {
  // Carriers 0 and 1 bring goods to the door, 2 and 3 to a pick-up point; others get neither line.
  const toDoor = [0, 1].includes(transType) ? [red('送货上门')] : []
  const toStation = [2, 3].includes(transType) ? [red('提货自理')] : []
  const end = [...toDoor, ...toStation]
  if (book) return [...end, blue('鲜花和运费都是预收，根据实际费用，多退少补。如有退款则原路退回。')]

  const { freightAccount, freightNotice } = supplierRule(shopId)
  // Any defined account counts, even an empty text, for which the telephone stands in. This has to
  // come before the check for carrier 5, which would otherwise hide the notice.
  if (freightAccount !== undefined) {
    return [blue(`所有打包费/运费，客服会一一同大家对接收取。客服微信 ${freightAccount || telephone}`)]
  }
  if (transType === 5) return []
  const settled = blue('运费预收，根据实际产生物流费用，多退少补。有退款会原路退回。')
  return [...end, blue('早班或晚班，指定发物流公司请备注。'), freightNotice ?? settled]
}
