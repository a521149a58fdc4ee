import { computed } from 'vue'
import type { Endpoint } from '@/api/endpoint'
import { productApi } from '@/api/product'
import { usePage } from '@/app/usePage'
import { useSharedForm } from '@/app/useSharedForm'
import { showLoading } from '@/platform/dialogs'
import type { ClassMaterial } from '@/records/material'
import { changedIn } from '@/utils/changedFields'
import { changeColumn } from './columns'

type Field = 'inTurn' | 'shelfLife' | 'skAddPrice'
type Row = Pick<ClassMaterial, 'id' | 'name' | Field>

/** All flowers of the class that the page was opened with, and a table of these `fields` in which they are put right. */
export function useClassFlowers(fields: Field[] = []) {
  const page = usePage<{ classId?: string }>()
  const { classId } = page.option
  const ask = (number = 1) => productApi.productList({ classId, page: number, showPage: 1, pageSize: 2000 })

  const rowOf = (flower: ClassMaterial) =>
    Object.fromEntries((['id', 'name', ...fields] as const).map((field) => [field, flower[field]])) as unknown as Row
  const { record, failed, load, update } = useSharedForm(
    () => ask(),
    ({ list }) => ({ rows: list.map(rowOf) }),
    { tables: { rows: { by: 'id' } } },
  )

  /** Adds to a whole column, or sets it. A colleague may have changed what is added to. */
  async function changeAll(field: Field, style: 'add' | 'update', value: string) {
    await load().finally(showLoading())
    changeColumn(record.value!.rows, field, style, value)
  }

  /** Sends what was changed, and nothing else: a colleague may have saved the rest meanwhile. */
  const save = (send: Endpoint<{ addData: string }, void>) =>
    update(async ({ rows }, known) => {
      const changes = rows.map((row) => {
        const earlier = known.flatMap((one) => one.rows.filter(({ id }) => id === row.id))
        return (['id', ...changedIn(row, earlier)] as Field[]).map((field) => [field, Number(row[field])])
      })
      const changed = changes.filter(({ length }) => length > 1).map((fields) => Object.fromEntries(fields))
      return (await send({ addData: JSON.stringify(changed) }, { loading: true })).msg
    })

  return { page, ask, rows: computed(() => record.value?.rows), failed, load, changeAll, save }
}
