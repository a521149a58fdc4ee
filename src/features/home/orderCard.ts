/*
 * Turns an order row into the texts, amounts and switches that its card shows. Status fields pass
 * through Number first, because they may come as strings. A group buy that failed or is still
 * forming is judged before the order's own status. The result is a snapshot, so it has to be
 * worked out again when the order changes.
 */
import {
  groupBuyStatusText,
  hasActiveRunner,
  isFulfillable,
  isGroupBuy,
  isGroupBuying,
  type OrderRow,
  OrderStatus,
  orderStatusText,
  SendType,
  type ShownOrder,
} from '@/records/order'
import { shortDateTime } from '@/utils/date'
import { yuan } from '@/utils/money'
import { canDeliver, deliveryActionText } from '../orders/orderActions'

const { waitPay, waitSend, sending, complete, cancelled } = OrderStatus

/** The group did not come together, or was called off. */
const isGroupBuyClosed = (order: ShownOrder) => isGroupBuy(order) && [3, 4].includes(Number(order.groupBuyStatus))

export function statusText(order: ShownOrder): string {
  const status = Number(order.status)
  // An unpaid or cancelled order keeps its own status text even while its group is forming.
  const forming = isGroupBuy(order) && Number(order.groupBuyStatus) === 1 && status !== waitPay && status !== cancelled
  // A closed group comes first: a cancelled order whose group failed reads 拼团失败, not 已取消.
  if (forming || isGroupBuyClosed(order)) return groupBuyStatusText(order.groupBuyStatus)
  if (status === waitSend && Number(order.sendType) === SendType.pickUp) return '待取货'
  // Relies on waitPay being the lowest status and cancelled the highest. A missing status becomes
  // NaN, fails both comparisons and gives an empty text.
  return status >= waitPay && status <= cancelled ? orderStatusText(status) : ''
}

/** Orange waits for the customer's money. */
export function statusTone(order: ShownOrder): 'grey' | 'orange' | 'green' {
  const status = Number(order.status)
  // Must precede the orange check, or an unpaid order of a failed group would still seem to wait
  // for money.
  if (status === cancelled || isGroupBuyClosed(order)) return 'grey'
  return status === waitPay ? 'orange' : 'green'
}

function statusIcon(order: OrderRow): string {
  if (isGroupBuying(order)) return ''
  const status = Number(order.status)
  if (status === complete) return 'order-all-complete'
  return status === waitSend || status === sending ? 'order-truck' : ''
}

/** What the runner's button says, and whether a runner can be called now. */
function runnerButton(order: OrderRow): { text: string; enabled: boolean } {
  const sendStatus = Number(order.sendStatus)
  if (canDeliver(order) && sendStatus === -4) return { text: '呼叫跑腿', enabled: true }
  if (canDeliver(order) && (sendStatus === -1 || sendStatus === -2)) return { text: '重叫跑腿', enabled: true }
  if (isFulfillable(order) && sendStatus === 5) return { text: '跑腿完成', enabled: false }
  // All remaining cases are disabled, such as a failed call (-1) on an order that is already on
  // its way.
  return { text: isFulfillable(order) && hasActiveRunner(sendStatus) ? '已发跑腿' : '呼叫跑腿', enabled: false }
}

/** All that an order's card says and offers, worked out once for each state of the order. */
export function prepareOrderItem(order: OrderRow) {
  const status = Number(order.status)
  const canFulfill = isFulfillable(order)
  // Also decides moreDisabled below: grey disables it, and so does a group buy that cannot be
  // fulfilled yet.
  const tone = statusTone(order)
  return {
    statusText: statusText(order),
    statusIcon: statusIcon(order),
    tone,
    isPickUp: Number(order.sendType) === SendType.pickUp,
    isGroupBuy: isGroupBuy(order),
    reachText: [order.reachDate?.slice(5, 10), order.reachPeriod].filter(Boolean).join(' '),
    addTimeText: shortDateTime(order.addTime),
    goodsText: [...(order.goodsInfoList ?? []), ...(order.itemInfoList ?? [])]
      .map(({ name, num, unitName }) => `${name} ${num}${unitName}`)
      .join('、'),
    sendCost: yuan(order.sendCost),
    orderPrice: yuan(order.orderPrice),
    actPrice: yuan(order.actPrice),
    canFulfill,
    canSendWork: canFulfill && [0, 2].includes(Number(order.hasWork)),
    showDeliveryAction: canDeliver(order),
    deliveryActionText: deliveryActionText(order),
    showConfirmReachAction: canFulfill && status === sending,
    moreDisabled: tone === 'grey' || (isGroupBuy(order) && !canFulfill),
    runner: runnerButton(order),
    /** Paid online, while the money has not reached the shop's account yet. */
    showSettleTag:
      Number(order.payStatus) === 1 &&
      Number(order.payWay) === 0 &&
      Number(order.onlinePay) === 2 &&
      Number(order.settled) !== 1,
  }
}
