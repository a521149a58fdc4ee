import { storage } from '@/platform/storage'

/** Keeps a value on the phone. A full storage must not stand in the way of a sale. */
export function save(key: string, value: unknown) {
  try {
    storage.setJson(key, value)
  } catch (reason) {
    console.error(reason)
  }
}
