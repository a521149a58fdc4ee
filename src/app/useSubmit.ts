import { ref } from 'vue'
import { onShow } from './usePage'

/**
 * Guards an action against the second tap: busy from the tap until all is done, free again on failure and when the page
 * shows again.
 */
export function useSubmit<Args extends unknown[]>(action: (...args: Args) => Promise<unknown>) {
  const busy = ref(false)
  let round = 0
  const free = () => (busy.value = false)
  onShow(free)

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
