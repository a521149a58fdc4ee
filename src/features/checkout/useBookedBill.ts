import { inject } from 'vue'
import { orderApi } from '@/api/order'
import { replacePage, topPage } from '@/app/pageStack'
import { pageKey } from '@/app/usePage'
import { useRequestId } from '@/app/useRequestId'
import { toast } from '@/platform/dialogs'
import { type Bill, type BillReply, type BookedBill, OrderStatus } from '@/records/order'
import { parse } from '@/utils/query'

/** Leads on in place of the page that it is used in. Whoever has left that meanwhile stays where they are. */
export function useGoOn() {
  const page = inject(pageKey)
  return async (url: string, query: Record<string, unknown>, done = '开单成功') => {
    if (topPage.value === page) await replacePage(url + parse(query))
    else toast(done)
  }
}

/**
 * Books a bill once, whichever page it comes from, and leads on from there.
 *
 *   const { book, showBooked } = useBookedBill(cart)
 *   const reply = await book(bill)
 *   if (reply.id) {
 *     cart.clear()
 *     await showBooked(reply)
 *   }
 */
export function useBookedBill(cart?: { key: string }) {
  const leadOn = useGoOn()
  const create = useRequestId(orderApi.createOrder, cart)
  /** The order that had been booked before the bill was changed: there the florist can change it, too. */
  let earlier: number | undefined

  async function book(bill: Bill): Promise<BillReply> {
    const { data, known } = await create(bill, { loading: true })
    earlier = known && data.id
    return data
  }

  const goOn: typeof leadOn = (url, query, done) =>
    earlier ? leadOn('/admin/order/detail', { id: earlier }) : leadOn(url, query, done)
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
