import { type Ref, ref } from 'vue'
import { useSharedForm } from './useSharedForm'

/**
 * A dialog that changes a row of a list, or adds one: `open(row)`, `open()`. What colleagues have saved in the row since it
 * was listed stays, so `find` asks for it once more before `save` sends the form. After a success the dialog closes.
 */
export function useRowDialog<Row extends { id: number }, Form extends object>(
  find: (row: Row) => Promise<Row | undefined>,
  formOf: (row: Partial<Row>) => Form,
) {
  const show = ref(false)
  let row: Partial<Row> = {}
  const { record, begin, ...form } = useSharedForm(async () => {
    // The backend says so when it has been deleted.
    const data = (await find(row as Row)) ?? row
    return { code: 1, msg: '', data }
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
  <Row extends { id: number }>(ask: () => Promise<{ data: Row[] }>) =>
  async ({ id }: Row) =>
    (await ask()).data.find((row) => row.id === id)
