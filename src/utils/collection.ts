/** A deep copy made through JSON text: dates become texts, functions drop out. */
export function copyObject<T>(value: T): T {
  return (typeof value === 'object' ? JSON.parse(JSON.stringify(value)) : undefined) as T
}

/** Removes, in place, every later record whose `classId` an earlier one has. */
export function unique<T extends { classId: unknown }>(rows: T[]): T[] {
  const seen = new Set<unknown>()
  const kept = rows.filter(({ classId }) => !seen.has(classId) && seen.add(classId))
  rows.splice(0, rows.length, ...kept)
  return rows
}

const cutAddress = (address: string) => {
  const plain = address.split('?')[0]!
  return plain.slice(Math.max(0, plain.indexOf('uploads/')))
}

/** Picture addresses as the backend stores them: from "uploads/" on, without a query. */
export function imgSubstr(address: string): string
export function imgSubstr(address: string[]): string[]
export function imgSubstr(address: string | string[]): string | string[] {
  if (!address?.length) return []
  return Array.isArray(address) ? address.map(cutAddress) : cutAddress(address)
}
