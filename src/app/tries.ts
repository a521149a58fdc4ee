import { storage } from '@/platform/storage'

/** A name that no other request has. */
export const newRequestId = () => `${Date.now()}-${Math.random().toString(36).slice(2)}`

/** Keeps the name of a try until it has been answered. The name begins with the shop, which alone knows it. */
const tryKey = 'requestId_'
export const keyOf = (what: string) => tryKey + what

/** Tries that were given up without an answer. They wait until their shop is open again. */
export const leftKey = 'requestIds_left'
export const left = () => storage.getJson<string[]>(leftKey) ?? []

/** Takes the name of a try away from its cart or form. */
export function leave(key: string) {
  const name = storage.get(key)
  storage.remove(key)
  if (name) storage.setJson(leftKey, [...left(), name])
  return !!name
}

/** Before the app goes to another shop: the tries stay with this one. */
export function leaveTries() {
  for (const key of storage.keys()) if (key.startsWith(tryKey)) leave(key)
}
