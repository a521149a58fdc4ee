import { shallowRef } from 'vue'
import { CallFailure, type Paged, type Reply } from '@/api/endpoint'
import { onShow } from '@/app/usePage'
import { useRecord } from '@/app/useRecord'
import { toast } from '@/platform/dialogs'

/**
 * Rows that `SortList` puts in order. All of them come before the first may move: those that were missing would land
 * between the others. One save at a time, the newest order follows. After a failure the backend's order shows again.
 */
export function useSorting<Row extends { id: number }>(
  ask: (page: number) => Promise<Reply<Paged<Row>>>,
  send: (places: { id: number; inTurn: number }[]) => Promise<unknown>,
) {
  const rows = shallowRef<Row[]>()
  let taken: Row[] | undefined
  let saving = false
  /** Rows that are shown while they load again can't be moved. */
  const { failed, loading, load } = useRecord(askAll, (all) => (rows.value = taken = all))

  async function askAll() {
    const found = new Map<number, Row>()
    // The first page tells how many there are; the others are asked for side by side.
    for (let page = 0, pages = 1; page < pages;) {
      const replies = await Promise.all(Array.from({ length: pages - page }, () => ask(++page)))
      for (const { data } of replies) for (const row of data.list) found.set(row.id, row)
      const { moreData, totalPage } = replies.at(-1)!.data
      if (moreData) pages = Math.max(page + 1, Number(totalPage) || 0)
    }
    return { data: [...found.values()] }
  }

  async function save() {
    if (saving) return
    saving = true
    try {
      while (rows.value && rows.value !== taken) {
        const order = rows.value
        await send(order.map(({ id }, place) => ({ id, inTurn: order.length - place })))
        taken = order
      }
    } catch (reason) {
      if (!(reason instanceof CallFailure)) throw reason
      rows.value = taken
      toast('排序更新失败')
      // It may have been taken all the same, and only the answer got lost.
      await load()
      if (failed.value) rows.value = undefined
    } finally {
      saving = false
    }
  }

  // A call whose login has ended is never answered: whoever has signed in again saves the order that they see.
  onShow(() => {
    if (!saving) return
    saving = false
    void save()
  })

  return { rows, failed, loading, load, save }
}
