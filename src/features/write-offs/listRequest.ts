import { newRequestId } from '@/app/useRequestId'
import { storage } from '@/platform/storage'
import type { Selection } from '@/selection'

/** So long after a lost reply the same list means the same thing. */
const patience = 10 * 60_000

interface Sent {
  requestId: string
  product: string
  since: number
}

/**
 * The name under which a chosen list goes out. Like the list, it outlives the page until an answer has come, so that a
 * second try after a lost reply books nothing twice, also when the app was opened anew meanwhile.
 */
export function listRequest({ profile }: Selection, customId: string | number = 0) {
  const key = `requestId_${profile.type}_${customId}`
  return {
    idFor(product: string): string {
      const last = storage.getJson<Sent>(key)
      const isSame = last?.product === product && Date.now() - last.since < patience
      const sent = isSame ? last : { requestId: newRequestId(), product, since: Date.now() }
      storage.setJson(key, sent)
      return sent.requestId
    },
    done: () => storage.remove(key),
  }
}
