import { ref } from 'vue'
import { listen } from './events'
import { onShow } from './usePage'

/**
 * Guards an action against the second tap: busy from the tap to the reply, free again on failure, when the page shows
 * again, and when the florist has waited long enough.
 */
export function useSubmit<Args extends unknown[]>(action: (...args: Args) => Promise<unknown>) {
  const busy = ref(false)
  let round = 0
  const free = () => (busy.value = false)
  onShow(free)
  listen('waited', free)

  async function submit(...args: Args): Promise<void> {
    if (busy.value) return
    busy.value = true
    const mine = ++round
    try {
      await action(...args)
    } finally {
      if (mine === round) free()
    }
  }

  return Object.defineProperty(submit, 'busy', { get: () => busy.value }) as typeof submit & { readonly busy: boolean }
}
