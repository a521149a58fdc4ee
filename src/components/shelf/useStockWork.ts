/*
 * Returns one function that opens the caller's dialog for either kind of work; the dialog then
 * checks the typed count and sends it through the callbacks it was given.
 */
import type { ShallowRef } from 'vue'
import { orderApi } from '@/api/order'
import { partApi } from '@/api/part'
import { useRequestId } from '@/app/useRequestId'
import { toast } from '@/platform/dialogs'
import { stockWork } from '@/records/material'
import type { Question } from '../forms/AskDialog.vue'

type Work = '报损' | '拆散'

/** Writes bundles of a flower off, or takes them apart: asks how many, and books each answer once. */
export function useStockWork(
  dialog: Readonly<ShallowRef<{ ask: (question: Question) => void } | null>>,
  noCount: (work: Work) => string,
) {
  const send = { 报损: useRequestId(orderApi.wastage), 拆散: useRequestId(partApi.partItem) }

  return (work: Work, flower: Parameters<typeof stockWork>[0]) => {
    // Done once per opening and not in send, so sending again from the same dialog doesn't start
    // anew.
    send[work].anew()
    dialog.value?.ask({
      title: `${work}数量`,
      // Text that isn't a number becomes NaN, which also fails this test; a check for zero or less
      // would let it pass.
      check: (count) => !(Number(count) > 0) && noCount(work),
      confirm: `确认${work}？`,
      async send(count) {
        await send[work](stockWork(flower, count), { loading: true })
        toast(`${work}成功`)
      },
    })
  }
}
