import { storage } from '@/platform/storage'

/** Keeps the name of a try until it has been answered. The name begins with the shop, which alone knows it. */
const tryKey = 'requestId_'
export const keyOf = (what: string) => tryKey + what

/** Before the name of a try that had been done, and of which the florist has read. Its cart is still full. */
const told = 'told '
export const nameAt = (key: string) => storage.get(key).replace(told, '')
export const tryKeys = () => storage.keys().filter((key) => key.startsWith(tryKey))

/** What became of a try is known now. Its cart, if it still has one, remembers what has been done, and nothing else. */
export function settle(name: string, isDone: boolean) {
  storage.setJson(
    leftKey,
    left().filter((other) => other !== name),
  )
  for (const key of tryKeys()) {
    if (storage.get(key) !== name) continue
    if (isDone) storage.set(key, told + name)
    else storage.remove(key)
  }
}

/** Tries that were given up without an answer. They wait until their shop is open again. */
export const leftKey = 'requestIds_left'
export const left = () => storage.getJson<string[]>(leftKey) ?? []

/** Takes the name of a try away from its cart or form. */
export function leave(key: string) {
  const name = storage.get(key)
  storage.remove(key)
  const isOpen = !!name && !name.startsWith(told)
  if (isOpen) storage.setJson(leftKey, [...left(), name])
  return isOpen
}

/** Before somebody signs out: the carts go, but not what was tried. */
export function leaveTries() {
  for (const key of tryKeys()) leave(key)
}
