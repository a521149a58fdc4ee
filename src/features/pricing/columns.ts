import { isMoney } from '@/utils/check'
import { yuan } from '@/utils/money'

/** A column of a table in which a whole class is put right. */
export interface EditColumn<Field extends string = string> {
  field: Field
  head: string
  mode?: 'numeric' | 'decimal'
}

/** Adds an amount to a whole column, or sets it to that. */
export function changeColumn<Field extends string>(
  rows: Record<Field, unknown>[],
  field: Field,
  style: 'add' | 'update',
  amount: unknown,
) {
  for (const row of rows) row[field] = yuan((style === 'add' ? Number(row[field]) || 0 : 0) + Number(amount))
}

/** The last row with a value that is no amount, and the first such column in it. */
export function wrongValue<Row extends Record<string, any>>(rows: Row[], columns: EditColumn[]) {
  const wrongIn = (row: Row) => columns.find(({ field }) => !isMoney(String(row[field] ?? '')))
  const row = rows.findLast(wrongIn)
  return row && { row, column: wrongIn(row)! }
}
