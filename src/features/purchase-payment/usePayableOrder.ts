import { computed, watch } from 'vue'
import { purchaseApi } from '@/api/purchase'
import { keepFresh } from '@/app/keepFresh'
import { usePage } from '@/app/usePage'
import { useRecord } from '@/app/useRecord'
import { OrderStatus } from '@/records/order'
import type { PurchaseDetail } from '@/records/purchase'
import { yuan } from '@/utils/money'
import { useCountdown } from './useCountdown'

export const isPaidStatus = (status: unknown): boolean =>
  [OrderStatus.waitSend, OrderStatus.sending, OrderStatus.complete].some((code) => code === Number(status))

/** What the shop's balance at the supplier lacks for an order. */
export const missingFor = ({ status, realPrice, customNetBalance, balance }: PurchaseDetail): number =>
  isPaidStatus(status) ? 0 : Math.max(0, yuan(yuan(realPrice) - yuan(customNetBalance ?? balance)))

/** The order of a payment page. Once it is paid, in whichever way, the page gives way to its result. */
export function usePayableOrder() {
  const page = usePage<{ id?: string; salt?: string }>()
  const { id = '', salt } = page.option
  const { left, countFrom } = useCountdown()
  const {
    record: order,
    failed,
    load,
  } = useRecord(
    () => purchaseApi.getDetail({ id, salt }),
    (detail) => {
      countFrom(Number(detail.remainPayTime))
      return detail
    },
  )
  const isPaid = computed(() => isPaidStatus(order.value?.status))
  let done = false

  function finish() {
    if (done) return
    done = true
    void page.leadOn('/pagesPurchase/particulars', { id, salt }, `订单尾号${order.value!.orderSn.slice(-4)}已付款`)
  }
  watch(isPaid, (paid) => paid && finish())
  // Whoever is invited pays without a login; the shop's people need theirs for their balance.
  keepFresh(load, [purchaseApi.getDetail], () => true, { forGuests: true })

  /** Pays, and looks again when that fails: the reply may be all that got lost. */
  async function paying<R>(pay: () => Promise<R>): Promise<R> {
    try {
      return await pay()
    } catch (reason) {
      await load()
      throw reason
    }
  }

  return { id, salt, order, failed, load, left, isPaid, finish, paying, page }
}
