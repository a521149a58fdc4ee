import { orderApi } from '@/api/order'
import { keepFresh } from '@/app/keepFresh'
import { useRecord } from '@/app/useRecord'
import { readOrder } from '@/records/order'

/**
 * An order and the record of its way to the receiver, newest step first. Both load each time that the page shows, and
 * after each step that is taken.
 */
export function useShipping(id: string) {
  const { record: order, failed, load: loadOrder } = useRecord(() => orderApi.getDetB({ id }), readOrder)
  const { record: steps, failed: stepsFailed, load: loadSteps } = useRecord(() => orderApi.orderSendDet({ id }))
  const load = () => Promise.all([loadOrder(), loadSteps()])
  keepFresh(load, [orderApi.getDetB], () => true)
  return { order, failed, steps, stepsFailed, load }
}
