/** A number as a record carries it: the backend may send digits as text. */
export type Code = number | string

/** The texts of a coded field, with the one that any other value reads as; a page may have its own. */
export function texts(table: Record<string, string>, other = '') {
  return (code: Code | null | undefined, unknown = other): string => table[String(code ?? '')] ?? unknown
}
