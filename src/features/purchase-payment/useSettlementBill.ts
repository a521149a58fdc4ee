import { computed, watch } from 'vue'
import { clearApi } from '@/api/clear'
import { keepFresh } from '@/app/keepFresh'
import { usePage } from '@/app/usePage'
import { useRecord } from '@/app/useRecord'
import { ClearStatus } from '@/records/supplierAccount'
import { useCountdown } from './useCountdown'

/** So many seconds before its end a bill is no longer offered: a payment needs its time. */
const margin = 15

/** The settlement bill of a payment page, which gives way to the result once the bill is settled. */
export function useSettlementBill() {
  const page = usePage<{ id?: string }>()
  const { id = '' } = page.option
  const { left, countFrom } = useCountdown()
  const {
    record: bill,
    failed,
    load,
  } = useRecord(
    () => clearApi.detail({ id }),
    (reply) => {
      countFrom(reply.status === ClearStatus.open ? Number(reply.remainSecond) - margin : 0)
      return { ...reply, realPrice: reply.actPrice }
    },
  )
  keepFresh(load, [clearApi.detail], () => true)

  const isSettled = computed(() => Number(bill.value?.status) === ClearStatus.settled)
  watch(isSettled, (settled) => settled && page.leadOn('/pagesPurchase/gatherResult', { id }, '结账单已付款'))

  return { id, bill, failed, load, left, isSettled }
}
