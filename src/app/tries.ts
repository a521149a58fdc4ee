import { storage } from '@/platform/storage'
import { newRequestId } from '@/utils/requestId'

/**
 * A try is a booking that goes out under a name. The phone keeps the name in two places: beside the cart or form that it came
 * from, which sends the same name again, and in the list of those of which the florist hasn't read yet what became.
 *
 *   open   in both
 *   left   only in the list: the cart was emptied, the form closed
 *   read   only beside its cart or form
 */
const tryKey = 'requestId_'
export const keyOf = (what: string) => tryKey + what
export const nameAt = (key: string) => storage.get(key)
const tryKeys = () => storage.keys().filter((key) => key.startsWith(tryKey))
const keysWith = (name: string) => tryKeys().filter((key) => nameAt(key) === name)

/** The list outlives signing out, and holds the tries of all shops: a name begins with the one that alone knows it. */
export const leftKey = 'requestIds_unread'
const ofAllShops = () => storage.getJson<string[]>(leftKey) ?? []
const shopNow = () => `${storage.get('shopId')}:`
export const unread = () => ofAllShops().filter((name) => name.startsWith(shopNow()))
export const left = () => unread().filter((name) => !keysWith(name).length)

/** Whether an answer would still tell anybody something. */
export const isAwaited = (name: string) => ofAllShops().includes(name) || keysWith(name).length > 0

export function begin(key: string): string {
  const name = shopNow() + newRequestId()
  storage.setJson(leftKey, [...ofAllShops(), name])
  storage.set(key, name)
  return name
}

/** The florist has read that it was done. A cart that is still full keeps the name, and gets the first answer. */
export function markRead(name: string) {
  const others = ofAllShops().filter((other) => other !== name)
  storage.setJson(leftKey, others)
}

/** It was answered or called off: what its cart or form sends next is another try. */
export function end(name: string) {
  markRead(name)
  storage.remove(...keysWith(name))
}

/** The cart was emptied, the form opened anew. True when the florist has yet to learn what became of its try. */
export function leave(key: string): boolean {
  // A list can be tried in two ways, such as "list" and "list draft".
  const keys = tryKeys().filter((other) => `${other} `.startsWith(`${key} `))
  const names = keys.map(nameAt)
  storage.remove(...keys)
  return names.some((name) => unread().includes(name))
}

/** Before somebody signs out: the carts go, but not what was tried. */
export const leaveTries = () => storage.remove(...tryKeys())

// What an earlier version has kept, in its own way, is asked about before the next booking.
const earlier = [...(storage.getJson<string[]>('requestIds_left') ?? []), ...tryKeys().map(nameAt)]
if (earlier.length && !storage.get(leftKey)) {
  const names = earlier.map((name) => name.replace('told ', ''))
  storage.setJson(leftKey, names)
  leaveTries()
}
