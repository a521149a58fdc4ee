/** Values that found no room on the phone. They are kept until the app closes, so that a full phone stops no sale. */
const unsaved = new Map<string, string>()

/** The phone's key-value storage. Values are texts; `getJson` and `setJson` keep records and lists. */
export const storage = {
  get: (key: string): string => unsaved.get(key) ?? localStorage.getItem(key) ?? '',

  set(key: string, value: string | number) {
    unsaved.delete(key)
    try {
      localStorage.setItem(key, String(value))
    } catch (reason) {
      console.error(reason)
      // The old value must not come back at the next start.
      localStorage.removeItem(key)
      unsaved.set(key, String(value))
    }
  },

  getJson<T>(key: string): T | undefined {
    const text = storage.get(key)
    if (!text) return undefined
    try {
      return JSON.parse(text) as T
    } catch {
      return undefined
    }
  },

  setJson(key: string, value: unknown) {
    storage.set(key, JSON.stringify(value))
  },

  remove(...keys: string[]) {
    for (const key of keys) {
      unsaved.delete(key)
      localStorage.removeItem(key)
    }
  },

  keys: () => [...Object.keys(localStorage), ...unsaved.keys()],
}
