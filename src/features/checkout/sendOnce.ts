import { newRequestId } from '@/app/useRequestId'
import { storage } from '@/platform/storage'

/** A second try so soon after the first means the same, not one more for the next customer. */
const soon = 60_000

interface Name {
  requestId: string
  since: number
}

/**
 * What an answer is to whoever has sent a cart: the order that was meant, another one, one of which nobody has said what it
 * is, or none yet.
 */
export type Answered = 'that' | 'another' | 'undecided' | 'none'

/**
 * Sends a cart off, and never twice: it has a name, which stays with it until an order has come of it, over reloads and
 * changes of the cart too. Undefined where the user has left open what the order is.
 */
export async function sendOnce<R>(
  cart: string,
  send: (requestId: string) => Promise<R>,
  judge: (answer: R, isSoon: boolean) => Answered | Promise<Answered>,
): Promise<R | undefined> {
  const key = `requestId_${cart}`
  const { requestId, since } = storage.getJson<Name>(key) ?? { requestId: newRequestId(), since: Date.now() }
  storage.setJson(key, { requestId, since } satisfies Name)
  const answer = await send(requestId)
  const answered = await judge(answer, Date.now() - since < soon)
  if (answered === 'none') return answer
  if (answered === 'undecided') return undefined
  storage.remove(key)
  return answered === 'that' ? answer : sendOnce(cart, send, judge)
}
