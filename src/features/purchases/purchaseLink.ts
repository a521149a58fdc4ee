import { decoded } from '@/utils/query'

export interface PurchaseLink {
  id?: string
  salt?: string
  /** The address behind a code that was scanned. */
  q?: string
}

/** Which purchase a page was opened for, and the salt that opens it to guests. */
export function parsePurDetailsQuery({ id, salt, q }: PurchaseLink) {
  const link = q ? decoded(q) : ''
  const scanned = new URLSearchParams(link.slice(link.lastIndexOf('?') + 1))
  return { id: id || scanned.get('id') || 0, salt: salt || scanned.get('salt') || '' }
}
