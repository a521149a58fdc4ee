import type { AutoShipRow } from '@/records/shop'

/** A row as the dialog edits it: what is typed stays the text that it is. */
export interface AutoFhRow {
  sendType: number
  name: string
  hours: string
}

const longest = 168

export const defaultAutoFhRows = (): AutoFhRow[] => [
  { sendType: 0, name: '送货上门', hours: '1' },
  { sendType: 1, name: '到店自取', hours: '1' },
  { sendType: 2, name: '跑腿', hours: '8' },
  { sendType: 3, name: '物流', hours: '8' },
  { sendType: 4, name: '快递', hours: '8' },
]

/** The shop's hours in the dialog's order; a kind that the reply lacks keeps its usual ones. */
export function applyAutoFhRows(rows: AutoShipRow[] | undefined): AutoFhRow[] {
  const given = Array.isArray(rows) ? rows : []
  return defaultAutoFhRows().map((row) => {
    const found = given.findLast(({ sendType }) => Number(sendType) === row.sendType)
    return found ? { ...row, hours: String(found.hours), name: found.name || row.name } : row
  })
}

/** Digits and one point, with at most two decimals. */
export function clipAutoFhHours(text: string): string {
  const [whole = '', ...rest] = text.replace(/[^\d.]/g, '').split('.')
  return rest.length ? `${whole}.${rest.join('').slice(0, 2)}` : whole
}

/** What is wrong with the first faulty row, or an empty text. Tidies the rows on the way. */
export function checkAutoFhRows(rows: AutoFhRow[]): string {
  for (const row of rows) {
    row.hours = row.hours.trim().replace(/(\d)\.$/, '$1')
    if (!/^(\d+(\.\d{1,2})?)?$/.test(row.hours)) return `${row.name}请输入合法小时数，最多两位小数`
    if (Number(row.hours) > longest) return `${row.name}最长 ${longest} 小时`
  }
  return ''
}

/** The rows as the backend takes them. */
export const autoFhHoursText = (rows: AutoFhRow[]): string =>
  JSON.stringify(Object.fromEntries(rows.map(({ sendType, hours }) => [sendType, hours || '0'])))
