import type { Reply } from '@/api/endpoint'
import { changedIn } from '@/utils/changedFields'
import { useRecord } from './useRecord'

/**
 * A record as a form, which may be open on a colleague's phone, too. Loaded again, as by `keepFresh`, it takes over what
 * was saved there, but for the fields that have been changed on this phone: so a save takes nothing back that a colleague
 * has done meanwhile.
 */
export function useSharedForm<Answer, Form extends object = Answer & object>(
  ask: () => Promise<Reply<Answer>>,
  read = (answer: Answer) => answer as unknown as Form,
) {
  /** The form as it was loaded or saved. */
  let loaded: Form | undefined
  const copyOf = (form: Form): Form => JSON.parse(JSON.stringify(form))

  const { record, failed, load } = useRecord(ask, (answer: Answer): Form => {
    const form = record.value
    const changed = form && loaded ? changedIn(form, [loaded]) : []
    const fresh = read(answer)
    loaded = copyOf(fresh)
    return { ...fresh, ...Object.fromEntries(changed.map((field) => [field, form![field as keyof Form]])) }
  })

  return {
    record,
    failed,
    load,
    /** After a save: the form takes over what the backend has made of it. */
    reload() {
      loaded = record.value && copyOf(record.value)
      return load()
    },
  }
}
