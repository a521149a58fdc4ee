import type { Reply } from '@/api/endpoint'
import { useRecord } from './useRecord'

const textsOf = (form: object): Record<string, string> =>
  Object.fromEntries(Object.entries(form).map(([field, value]) => [field, JSON.stringify(value)]))

/**
 * A record as a form, which may be open on a colleague's phone, too. Loaded again, as by `keepFresh`, it takes over what
 * was saved there, but for the fields that have been changed on this phone: so a save takes nothing back that a colleague
 * has done meanwhile.
 */
export function useSharedForm<Answer, Form extends object = Answer & object>(
  ask: () => Promise<Reply<Answer>>,
  read = (answer: Answer) => answer as unknown as Form,
) {
  let loaded: Record<string, string> = {}

  const { record, failed, load } = useRecord(ask, (answer: Answer): Form => {
    const now = textsOf(record.value ?? {})
    const changed = Object.entries(record.value ?? {}).filter(([field]) => now[field] !== loaded[field])
    const fresh = read(answer)
    loaded = textsOf(fresh)
    return { ...fresh, ...Object.fromEntries(changed) }
  })

  return {
    record,
    failed,
    load,
    /** After a save: the form takes over what the backend has made of it. */
    reload() {
      loaded = textsOf(record.value ?? {})
      return load()
    },
  }
}
