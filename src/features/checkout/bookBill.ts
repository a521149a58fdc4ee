import { inject } from 'vue'
import { orderApi } from '@/api/order'
import { replacePage, topPage } from '@/app/pageStack'
import { pageKey } from '@/app/usePage'
import { chooseAction, toast } from '@/platform/dialogs'
import { type BillReply, type BookedBill, isFullyRefunded, OrderStatus, payWayText } from '@/records/order'
import { yuan } from '@/utils/money'
import { parse } from '@/utils/query'
import { type Answered, sendOnce } from './sendOnce'

/**
 * Books a bill, whichever page it comes from, and never twice (`sendOnce`). Where the order that has come of it already
 * isn't this bill, the florist decides; without a decision, and where prices are in question, the cart stays.
 *
 *   const { showBooked } = useBookedBill()
 *   const reply = await bookBill(`bill_${customId}`, bill)
 *   if (reply?.id) {
 *     cart.clear()
 *     await showBooked(reply)
 *   }
 */
export const bookBill = (cart: string, bill: Record<string, unknown>): Promise<BillReply | undefined> =>
  sendOnce(
    cart,
    async (requestId) => (await orderApi.createOrder({ ...bill, requestId }, { loading: true })).data,
    (data, isSoon) => (data.respondType ? 'none' : meant(data, isSoon, bill.modifyPrice)),
  )

/** Whether the order that has come of the bill is the one that was meant. */
async function meant(order: BookedBill, isSoon: boolean, amount: unknown): Promise<Answered> {
  const { known, status } = order
  if (!known) return 'that'
  if (status === OrderStatus.cancelled || isFullyRefunded(order)) return 'another'
  if (known.isSame && isSoon) return 'that'
  const { addTime, customName, orderPrice, payWay } = known
  const paid = status === OrderStatus.waitPay ? '待付款' : payWayText(payWay)
  const choice = await chooseAction(
    [
      `就是那单：${customName} ¥${yuan(orderPrice)}，${paid}`,
      `不是，另开这单${amount ? ` ¥${yuan(amount as string)}` : ''}`,
    ],
    `${addTime.slice(11, 16)} 已经开好一单`,
  )
  return (['that', 'another'] as const)[choice] ?? 'undecided'
}

/** Where a booked bill leads, in place of its page. Whoever has left the page meanwhile stays where they are. */
export function useBookedBill() {
  const page = inject(pageKey)

  async function goOn(url: string, query: Record<string, unknown>, done = '开单成功') {
    if (topPage.value === page) await replacePage(url + parse(query))
    else toast(done)
  }
  const showResult = (orderId: number, orderSn?: string) => goOn('/admin/billing/result', { orderId, orderSn })

  return {
    goOn,
    showResult,
    /** An unpaid bill waits for the customer's pay code. */
    showBooked: ({ id: orderId, orderSn, actPrice, status }: BookedBill) =>
      Number(status) === OrderStatus.waitPay
        ? goOn('/admin/billing/toPay', { orderId, orderSn, actPrice }, '已开单，等待付款')
        : showResult(orderId),
  }
}
