import { type Ref, ref } from 'vue'
import type { Paged, Reply } from '@/api/endpoint'
import { useSharedForm } from './useSharedForm'

/**
 * A dialog that changes a row of a list, or adds one: `open(row)`, `open()`. What colleagues have saved in the row since it
 * was listed stays, so `find` asks for it once more before `save` sends the form. After a success the dialog closes.
 */
export function useRowDialog<Row extends { id: number }, Form extends object>(
  find: (row: Row) => Promise<Reply<Partial<Row> | undefined>>,
  formOf: (row: Partial<Row>) => Form,
) {
  const show = ref(false)
  let row: Partial<Row> = {}
  const { record, begin, ...form } = useSharedForm(async () => {
    const reply = await find(row as Row)
    // The backend says so when it has been deleted.
    return { ...reply, data: reply.data?.id ? reply.data : row }
  }, formOf)
  begin(formOf(row))

  function open(opened: Partial<Row> = {}) {
    row = opened
    begin(formOf(row), row.id)
    show.value = true
  }

  const save: typeof form.save = async (...how) => {
    const saved = row
    const reply = await form.save(...how)
    // An answer that came late closes no other.
    if (row === saved) show.value = false
    return reply
  }

  return { show, form: record as Ref<Form>, open, save }
}

/** For lists that come whole. */
export const among =
  <Row extends { id: number }>(ask: () => Promise<Reply<Row[]>>) =>
  async ({ id }: Row) => {
    const reply = await ask()
    return { ...reply, data: reply.data.find((row) => row.id === id) }
  }

/** For lists that come page by page, where a colleague may have moved it. */
export const amongPages =
  <Row extends { id: number }>(ask: (page: number) => Promise<Reply<Paged<Row>>>) =>
  async ({ id }: Row) => {
    for (let page = 1; ; page++) {
      const reply = await ask(page)
      const data = reply.data.list.find((row) => row.id === id)
      if (data || !reply.data.moreData) return { ...reply, data }
    }
  }
