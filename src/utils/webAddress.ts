/**
 * The outside address that a page was given, or nothing when it is none: any other scheme would run inside the app,
 * beside the login. Some callers encode it once more than the page's query does.
 */
export function webAddress(given = ''): string {
  let address = given.trim()
  try {
    while (!/^https?:/i.test(address)) {
      const decoded = decodeURIComponent(address)
      if (decoded === address) return ''
      address = decoded
    }
    return new URL(address).href
  } catch {
    return ''
  }
}
