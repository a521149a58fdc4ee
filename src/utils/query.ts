import { isEmpty } from './check'

/**
 * The query string of a record: empty values dropped, a list as one pair an item, everything percent-encoded.
 * Starts with "?", or with "&" when it continues a query.
 */
export function parse(params: Record<string, unknown> = {}, continues = false): string {
  const pairs = Object.entries(params)
    .filter(([, value]) => !isEmpty(value))
    .flatMap(([key, value]) => (Array.isArray(value) ? value : [value]).map((item) => [key, item]))
    .map((pair) => pair.map((part) => encodeURIComponent(String(part))).join('='))
  return pairs.length ? (continues ? '&' : '?') + pairs.join('&') : ''
}

/** A form body: records and lists with bracketed keys, null as an empty value, missing values left out. */
export function formBody(data: Record<string, unknown>): string {
  const pairs: string[] = []
  const open = new Set<object>()
  const encode = (text: string) =>
    encodeURIComponent(text).replace(/[!'()*]/g, (mark) => `%${mark.charCodeAt(0).toString(16).toUpperCase()}`)

  function add(key: string, value: unknown) {
    if (value === undefined || typeof value === 'function') return
    if (value instanceof Date) return add(key, value.toISOString())
    if (value === null || typeof value !== 'object') {
      pairs.push(`${encode(key)}=${value === null ? '' : encode(String(value))}`)
      return
    }
    if (open.has(value)) throw new RangeError('Cyclic object value')
    open.add(value)
    for (const [name, inner] of Object.entries(value)) add(key ? `${key}[${name}]` : name, inner)
    open.delete(value)
  }

  add('', data)
  return pairs.join('&')
}

/** A text that may have been percent-encoded once more; one with a stray "%" is read as it stands. */
export function decoded(text: string): string {
  try {
    return decodeURIComponent(text)
  } catch {
    return text
  }
}
