import type { Profile } from './types'

export type ListId = string | number | null | undefined

/** The list's key in the store. */
export function storeKey({ type, keyed }: Profile, id?: ListId): string {
  if (keyed === 'job') return `${type}_${id || 0}`
  return keyed === 'supplier' && Number(id) > 0 ? `${type}_ghs_${id}` : type
}

/** The key of its copy in local storage; empty for a list that has none. */
export function storageKey(profile: Profile, id?: ListId): string {
  const { type, keyed, stored } = profile
  if (!stored || (keyed === 'supplier' && !(Number(id) > 0))) return ''
  return keyed === 'job' ? `selectList_${type}_target_${id || 0}` : `selectList${storeKey(profile, id)}`
}

/** The key of what is typed beside the list, such as a freight; empty where the list has no copy either. */
export function formKey(profile: Profile, id?: ListId): string {
  const key = storageKey(profile, id)
  return key && `form_${key}`
}

/** The key of the colour picks that go with the list; empty for a list that has none. */
export const picksKey = ({ clear }: Profile, id?: ListId): string => (clear.picks ? `${clear.picks}${id || 0}` : '')
