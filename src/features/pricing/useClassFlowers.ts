import type { Endpoint } from '@/api/endpoint'
import { productApi } from '@/api/product'
import { usePage } from '@/app/usePage'
import { useRecord } from '@/app/useRecord'
import { showLoading } from '@/platform/dialogs'
import type { ClassMaterial } from '@/records/material'
import { changedIn } from '@/utils/changedFields'
import { changeColumn } from './columns'

type Field = 'inTurn' | 'shelfLife' | 'skAddPrice'
type Values = Pick<ClassMaterial, 'id'> & Partial<Record<Field, number>>

/** All flowers of the class that the page was opened with, and a table of these `fields` in which they are put right. */
export function useClassFlowers(fields: Field[] = []) {
  const page = usePage<{ classId?: string }>()
  const { classId } = page.option
  const ask = (number = 1) => productApi.productList({ classId, page: number, showPage: 1, pageSize: 2000 })

  const valuesOf = (row: ClassMaterial) =>
    Object.fromEntries((['id', ...fields] as const).map((field) => [field, row[field]])) as Values
  /** What each flower had when it was loaded, and in each try that may have got no answer. */
  let earlier = new Map<number, Values[]>()
  const remember = (rows: Values[]) => (earlier = new Map(rows.map((row) => [row.id, [row]])))

  function typedIn(row: Values): Values {
    const changed = changedIn(row, earlier.get(row.id) ?? [])
    return Object.fromEntries(['id', ...changed].map((field) => [field, row[field as keyof Values]])) as Values
  }

  const flowers = useRecord(ask, ({ list }): ClassMaterial[] => {
    // What has been typed while it loaded again stays.
    const typed = new Map(flowers.record.value?.map((row) => [row.id, typedIn(valuesOf(row))]))
    remember(list.map(valuesOf))
    return list.map((row) => ({ ...row, ...typed.get(row.id) }))
  })

  /** Adds to a whole column, or sets it. A colleague may have changed what is added to. */
  async function changeAll(field: Field, style: 'add' | 'update', value: string) {
    await flowers.load().finally(showLoading())
    changeColumn(flowers.record.value!, field, style, value)
  }

  /** Sends what was changed, and nothing else: a colleague may have saved the rest meanwhile. */
  async function save(send: Endpoint<{ addData: string }, void>) {
    const rows = flowers.record.value!.map(valuesOf)
    const changes = rows.map(typedIn).filter((row) => Object.keys(row).length > 1)
    for (const row of rows) earlier.get(row.id)!.push(row)
    const numbers = (row: Values) =>
      Object.fromEntries(Object.entries(row).map(([field, value]) => [field, Number(value)]))
    const addData = JSON.stringify(changes.map(numbers))
    const { msg } = await send({ addData }, { loading: true })
    remember(rows)
    return msg
  }

  return { page, ask, ...flowers, changeAll, save }
}
