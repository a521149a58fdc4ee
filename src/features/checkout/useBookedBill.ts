import { orderApi } from '@/api/order'
import { usePage } from '@/app/usePage'
import { useRequestId } from '@/app/useRequestId'
import { type Bill, type BillReply, type BookedBill, OrderStatus } from '@/records/order'
import type { Selection } from '@/selection'

/**
 * Books a bill once, whichever page it comes from, and leads on from there.
 *
 *   const { book, showBooked } = useBookedBill(cart)
 *   const taken = cart.sending()
 *   const reply = await book(bill, `${customer.name} ¥${price.value}`)
 *   if (reply.id) {
 *     taken()
 *     await showBooked(reply)
 *   }
 */
export function useBookedBill(cart?: Selection) {
  const { leadOn } = usePage()
  const create = useRequestId(orderApi.createOrder, cart)
  /** The order that had been booked before the bill was changed: there the florist can change it, too. */
  let earlier: number | undefined
  /** Which of several sales an answer is about, for whoever has left before it came. */
  let sold = ''

  /** `words` say whose bill it is, and its amount. */
  async function book(bill: Bill, words = ''): Promise<BillReply> {
    const { data, known } = await create(bill, { loading: true }).catch(cart?.dropGone)
    sold = words
    earlier = known && data.id
    return data
  }

  const goOn: typeof leadOn = (url, query, done = '开单成功') => {
    const words = `${sold} ${done}`.trim()
    return earlier ? leadOn('/admin/order/detail', { id: earlier }, words) : leadOn(url, query, words)
  }
  const showResult = (orderId: number, orderSn?: string) => goOn('/admin/billing/result', { orderId, orderSn })

  return {
    book,
    anew: create.anew,
    goOn,
    showResult,
    /** An unpaid bill waits for the customer's pay code. */
    showBooked: ({ id: orderId, orderSn, actPrice, status }: BookedBill) =>
      Number(status) === OrderStatus.waitPay
        ? goOn('/admin/billing/toPay', { orderId, orderSn, actPrice }, '已开单，等待付款')
        : showResult(orderId),
  }
}
