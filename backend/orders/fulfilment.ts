/*
 * Works out how far an order has come on its way to the receiver, and records the two things that
 * can't be read from its status: the state of its delivery sheet and its classification. The steps
 * are derived anew from the order at every call and never stored. Finishing a sheet relies on them
 * as well: it looks at the newest step to decide whether a sheet is still due. What is recorded
 * goes into the order's shipment, where the next derivation finds it.
 */
import { isFulfillable, OrderStatus, platformText, SendType, sendTypeText } from '../../src/records/order'
import type { SendInfo, SendStep } from '../../src/records/shipping'
import { yuan } from '../../src/utils/money'
import { found } from '../lists'
import { refuse } from '../on'
import { printReceipt } from './receipt'
import { type HeldOrder, type ShopBooks, shipmentOf } from '../shop'
import { nowText } from '../time'

/**
 * Text that can't be parsed gives NaN, which becomes 0 here.
 */
const seconds = (time: string): number => Math.floor(Date.parse(time) / 1000) || 0

const sideInfo = (name: string, distance: number, cost: number, status: number): SendInfo => ({
  sideName: name,
  expressName: name,
  distance,
  cost,
  tip: 0,
  status,
})

/** Who brings the order from outside; nothing while the shop does, or its customer. */
function sendInfoOf({ sendType, sendStatus, status, shipment = {} }: HeldOrder): SendInfo | '' {
  const { ride, carrier } = shipment
  const isOver = status === OrderStatus.complete
  if (sendType === SendType.runner && ride) {
    // These states still wait for a runner and show as 1, later ones as 2. A completed order shows
    // 3 whatever its ride last reported.
    const waits = [0, 2, 10].includes(sendStatus)
    // The price is held in cents, so 1250 becomes 12.5. A runner order without a ride doesn't get
    // here and ends with no sender at all.
    const distance = yuan(ride.distance / 1000)
    return sideInfo(platformText(ride.platform), distance, yuan(ride.price / 100), isOver ? 3 : waits ? 1 : 2)
  }
  if (sendType !== SendType.logistics && sendType !== SendType.express) return ''
  const { name, distance, cost } = carrier ?? { name: '', distance: 0, cost: 0 }
  const ways = { [SendType.logistics]: '物流', [SendType.express]: '快递' }
  return sideInfo(name || ways[sendType], distance, cost, isOver ? 3 : 2)
}

/** The steps of an order on its way to its receiver, newest first. All of it follows from the order. */
export function sendRecord(order: HeldOrder): SendStep[] {
  const { status, sendType, shipment: { sheet, ride, reachTime, classify } = {} } = order
  const isCollected = sendType === SendType.pickUp
  // A step counts as finished at the moment it began unless `own`, which is spread last, says
  // otherwise.
  const step = (actionSign: SendStep['actionSign'], actionName: string, begun: string, own: Partial<SendStep>) => ({
    actionSign,
    actionName,
    addTime: seconds(begun),
    finishTime: seconds(begun),
    status: 1,
    option: 0,
    receive: '' as const,
    sendInfo: '' as const,
    classify: '' as const,
    ...own,
  })
  const open = { finishTime: 0, status: 0 }

  const placed = step('placeOrder', '下单', order.addTime, {})
  if (!isFulfillable(order) || status === OrderStatus.cancelled) return [placed]

  const hasLeft = status !== OrderStatus.waitSend
  // The order of these tests matters. What has left needs no sheet any more; a recorded sheet
  // decides next, and a merely written one isn't done even though the order has an address by
  // then. Without a record, being fetched or having an address is enough.
  const hasSheet = hasLeft || (sheet ? sheet.state !== 'written' : isCollected || !!order.address)
  const sheetTime = sheet?.time ?? order.payTime
  const { receiveUserName, receiveMobile } = order
  const receiveAddress = isCollected ? sendTypeText(sendType) : order.fullAddress
  const isNamed = sheet ? sheet.state !== 'own' : isCollected || !!order.address
  const printed = step('printOrder', hasSheet ? '制单' : '制作配送单', sheetTime, {
    ...(!hasSheet && open),
    receive: isNamed ? { receiveUserName, receiveMobile, receiveAddress } : '',
  })
  if (!hasSheet) return [printed, placed]
  if (!hasLeft) {
    // Whoever fetches their flowers needs no way to send them.
    const next = isCollected
      ? step('reach', '取货', sheetTime, { ...open, option: 1 })
      : step('deliver', '发货', sheetTime, open)
    return [next, printed, placed]
  }

  // A runner who has been called is still on the way to the shop.
  const called = ride?.times[10000]
  // The times of a ride are numbers in seconds already, so they skip `seconds`. Without a
  // departure time the call for the runner stands in, and failing that 0.
  const left = order.outTime ? seconds(order.outTime) : (called ?? 0)
  const sendInfo = sendInfoOf(order)
  const option = sendInfo ? 2 : isCollected ? 0 : 1
  const delivered = step('deliver', isCollected ? '取货' : '发货', '', {
    addTime: left,
    finishTime: left,
    option,
    sendInfo,
  })
  const reached = step('reach', isCollected ? '已取货' : '送达', '', {
    addTime: left,
    ...(status === OrderStatus.complete ? { finishTime: reachTime ? seconds(reachTime) : left } : open),
    option,
    classify: classify ?? '',
  })
  return [reached, delivered, printed, placed]
}

/** The sheet is there: the shop's own, or the one from the receiver form, which is printed. */
export function finishSheet(shop: ShopBooks, order: HeldOrder, isOwn: boolean) {
  const [step] = sendRecord(order)
  // The newest step is `printOrder` just while a sheet is due. An unpaid or cancelled order has
  // `placeOrder` there and is refused as well.
  if (step!.actionSign !== 'printOrder') refuse('配送单已经做好了')
  if (!isOwn && !step!.receive) refuse('请先填写收花人')
  shipmentOf(order).sheet = { state: isOwn ? 'own' : 'printed', time: nowText() }
  return isOwn ? { hasNoPrint: 0 } : printReceipt(shop, order)
}

/** For whom people buy flowers. */
export const usages = ['送恋人', '送长辈', '送朋友', '送客户', '自己用'].map((usageName, index) => ({
  id: index + 1,
  usageName,
}))

export function classify(shop: ShopBooks, order: HeldOrder, categoryId: unknown, usageId: unknown) {
  if (order.status !== OrderStatus.complete) refuse('订单还没有送达')
  const { categoryName: category } = found(shop.categories, categoryId, '请选择类型')
  const { usageName: usage } = found(usages, usageId, '请选择用途')
  // Both lookups come first, so a wrong id leaves an earlier classification as it was. Names are
  // stored, not ids.
  shipmentOf(order).classify = { usage, category }
}
