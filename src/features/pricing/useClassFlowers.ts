import { computed } from 'vue'
import type { Endpoint } from '@/api/endpoint'
import { productApi } from '@/api/product'
import { usePage } from '@/app/usePage'
import { useSharedForm } from '@/app/useSharedForm'
import { showLoading } from '@/platform/dialogs'
import { changedIn } from '@/utils/changedFields'
import { changeColumn } from './columns'

type Field = 'inTurn' | 'shelfLife' | 'skAddPrice'

/** All flowers of the class that the page was opened with, and the rows of a table in which they are put right. */
export function useClassFlowers() {
  const page = usePage<{ classId?: string }>()
  const { classId } = page.option
  const ask = (number = 1) => productApi.productList({ classId, page: number, showPage: 1, pageSize: 2000 })

  const { record, failed, load, update } = useSharedForm(
    ask,
    ({ list }) => ({
      rows: list.map(({ id, name, inTurn, shelfLife, skAddPrice }) => ({ id, name, inTurn, shelfLife, skAddPrice })),
    }),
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
      const changed = rows.flatMap((row) => {
        const earlier = known.flatMap((one) => one.rows.filter(({ id }) => id === row.id))
        const fields = changedIn(row, earlier).map((field) => [field, Number(row[field as Field])])
        return fields.length ? { id: row.id, ...Object.fromEntries(fields) } : []
      })
      return (await send({ addData: JSON.stringify(changed) }, { loading: true })).msg
    })

  return { page, ask, rows: computed(() => record.value?.rows), failed, load, changeAll, save }
}
