import { ref } from 'vue'
import type { Reply } from '@/api/endpoint'
import { type OrderDetail, readOrder } from '@/records/order'

/**
 * The order of a page. `load` asks for it again: the last answer counts, and a refusal, which has been shown, leaves the
 * order as it was.
 */
export function useOrder(ask: () => Promise<Reply<OrderDetail>>) {
  const order = ref<OrderDetail>()
  const failed = ref(false)
  let round = 0

  async function load() {
    const mine = ++round
    failed.value = false
    try {
      const { data } = await ask()
      if (mine === round) order.value = readOrder(data)
    } catch (reason) {
      if (mine === round) failed.value = true
      if (reason instanceof Error) throw reason
    }
  }

  return { order, failed, load }
}
