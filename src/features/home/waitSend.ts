import { isGroupBuying, type OrderRow, SendType } from '@/records/order'

/** A runner has the order, or had it: it moves along with what the platform reports. */
const isWithRunner = ({ sendType, sendStatus }: OrderRow): boolean =>
  Number(sendType) === SendType.runner && [-1, 0, 1, 2, 4, 5].includes(Number(sendStatus))

/** Why an order can't be shipped together with others, or an empty text. */
export function unshippableText(order: OrderRow): string {
  if (isGroupBuying(order)) return '拼团未成功不能发货'
  return isWithRunner(order) ? '跑腿送货无需确认' : ''
}
