import { inject } from 'vue'
import { orderApi } from '@/api/order'
import { timeout } from '@/app/client'
import { replacePage, topPage } from '@/app/pageStack'
import { pageKey } from '@/app/usePage'
import { confirmed, toast } from '@/platform/dialogs'
import { storage } from '@/platform/storage'
import { type BillReply, type BookedBill, OrderStatus, type OrderRow } from '@/records/order'
import { yuan } from '@/utils/money'
import { parse } from '@/utils/query'

const none = { token: '', since: 0 }
/** The bill on its way. A call that ends the login never comes back; the next login bills anew. */
let underway = none

/**
 * Books a bill, whichever page it comes from, and never twice: when the reply to the customer's last bill was lost,
 * with the line or in a reload, it first looks whether that one has arrived after all, and asks. Gives nothing while
 * another bill is on its way. Rejects as every call does.
 *
 *   const { showBooked } = useBookedBill()
 *   const reply = await bookBill(bill)
 *   if (reply?.id) {
 *     cart.clear()
 *     await showBooked(reply)
 *   }
 */
export async function bookBill(bill: Record<string, unknown>): Promise<BillReply | undefined> {
  const token = storage.get('token')
  if (underway.token === token && Date.now() - underway.since < timeout) {
    return void toast('上一单正在提交，请稍候')
  }
  const start = () => (underway = { token, since: Date.now() })
  const customId = Number(bill.customId) || 0
  start()
  try {
    const order = await findSent(customId)
    if (order) {
      // Whoever leaves the page leaves the question unanswered; the next bill must not wait for that.
      underway = none
      const isThisOne = await confirmed(aboutSent(order))
      forget(customId, order.id)
      if (isThisOne) return { ...order, orderId: order.id }
      start()
    }
    return await send(customId, bill)
  } finally {
    underway = none
  }
}

/** What is remembered of a bill until the backend has said what became of it. */
interface SentBill {
  amount: number
  /** The last order before it, as far as this device knows. */
  after: number
}

const sentKey = (customId: number) => `sentBill_${customId}`
const lastKey = 'lastBookedOrder'

/** The customer's last bill is settled, as this order if there is one. */
function forget(customId: number, orderId?: number) {
  storage.remove(sentKey(customId))
  if (orderId) storage.set(lastKey, orderId)
}

async function newestOrder(): Promise<number> {
  const { data } = await orderApi.getList({ page: 1, pageSize: 1 }, { loading: true })
  return Number(data.list[0]?.id ?? 0)
}

async function send(customId: number, bill: Record<string, unknown>): Promise<BillReply> {
  const after = Number(storage.get(lastKey)) || (await newestOrder())
  storage.setJson(sentKey(customId), { amount: yuan(bill.modifyPrice as string), after } satisfies SentBill)
  try {
    const { data } = await orderApi.createOrder(bill, { loading: true })
    forget(customId, data.id)
    return data
  } catch (reason) {
    // A refusal has a code. Without one nobody knows whether there is an order.
    if ((reason as { code?: number }).code !== undefined) forget(customId)
    throw reason
  }
}

/** The order that has come of the customer's last bill, when its reply was lost. */
async function findSent(customId: number): Promise<OrderRow | undefined> {
  const sent = storage.getJson<SentBill>(sentKey(customId))
  if (!sent) return undefined
  const { data } = await orderApi.getList({ page: 1, customId: customId || '' }, { loading: true })
  return data.list.find(
    (row) => Number(row.id) > sent.after && Number(row.customId) === customId && yuan(row.orderPrice) === sent.amount,
  )
}

const aboutSent = ({ addTime, orderPrice }: OrderRow) => ({
  title: '这单已经开好了',
  content: `${addTime.slice(11, 16)} 的 ¥${yuan(orderPrice)} 没收到回复，但订单已经生成，不用再开。`,
  okText: '查看这单',
  cancelText: '另开一单',
})

/** Where a booked bill leads, in place of its page. Whoever has left the page meanwhile stays where they are. */
export function useBookedBill() {
  const page = inject(pageKey)

  async function goOn(url: string, query: Record<string, unknown>) {
    if (topPage.value === page) await replacePage(url + parse(query))
    else toast('开单成功')
  }
  const showResult = (orderId: number, orderSn?: string) => goOn('/admin/billing/result', { orderId, orderSn })

  return {
    goOn,
    showResult,
    /** An unpaid bill waits for the customer's pay code. */
    showBooked: ({ id: orderId, orderSn, actPrice, status }: BookedBill) =>
      Number(status) === OrderStatus.waitPay
        ? goOn('/admin/billing/toPay', { orderId, orderSn, actPrice })
        : showResult(orderId),
  }
}
