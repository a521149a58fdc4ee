import type { Endpoint } from '@/api/endpoint'
import { productApi } from '@/api/product'
import { usePage } from '@/app/usePage'
import { useRecord } from '@/app/useRecord'
import type { ClassMaterial } from '@/records/material'
import { changedIn } from '@/utils/changedFields'

type Field = 'inTurn' | 'shelfLife' | 'skAddPrice'
type Values = Pick<ClassMaterial, 'id'> & Partial<Record<Field, number>>

/** All flowers of the class that the page was opened with, and a table of these `fields` in which they are put right. */
export function useClassFlowers(fields: Field[] = []) {
  const page = usePage<{ classId?: string }>()
  const { classId } = page.option
  const ask = (number = 1) => productApi.productList({ classId, page: number, showPage: 1, pageSize: 2000 })

  const valuesOf = (row: ClassMaterial) =>
    Object.fromEntries([['id', row.id], ...fields.map((field) => [field, Number(row[field])])]) as Values
  /** What each flower had when it was loaded, and in each try that may have got no answer. */
  let earlier = new Map<number, Values[]>()
  const remember = (rows: Values[]) => (earlier = new Map(rows.map((row) => [row.id, [row]])))

  const flowers = useRecord(ask, ({ list }) => {
    remember(list.map(valuesOf))
    return list
  })

  /** Sends what was changed, and nothing else: a colleague may have saved the rest meanwhile. */
  async function save(send: Endpoint<{ addData: string }, void>) {
    const rows = flowers.record.value!.map(valuesOf)
    const changes = rows.map((row) => {
      const changed = ['id', ...changedIn(row, earlier.get(row.id)!)]
      return Object.fromEntries(changed.map((field) => [field, row[field as keyof Values]]))
    })
    for (const row of rows) earlier.get(row.id)!.push(row)
    const addData = JSON.stringify(changes.filter((change) => Object.keys(change).length > 1))
    const { msg } = await send({ addData }, { loading: true })
    remember(rows)
    return msg
  }

  return { page, ask, ...flowers, save }
}
