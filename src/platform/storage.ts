/** The phone's key-value storage. Values are texts; `getJson` and `setJson` keep records and lists. */
export const storage = {
  get: (key: string): string => localStorage.getItem(key) ?? '',

  set(key: string, value: string | number) {
    localStorage.setItem(key, String(value))
  },

  getJson<T>(key: string): T | undefined {
    const text = localStorage.getItem(key)
    if (!text) return undefined
    try {
      return JSON.parse(text) as T
    } catch {
      return undefined
    }
  },

  setJson(key: string, value: unknown) {
    localStorage.setItem(key, JSON.stringify(value))
  },

  remove(...keys: string[]) {
    for (const key of keys) localStorage.removeItem(key)
  },

  keys: () => Object.keys(localStorage),
}
