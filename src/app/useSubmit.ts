import { ref } from 'vue'
import { onShow } from './usePage'

/**
 * Guards an action against the second tap: busy from the tap to the reply, free again on failure and when the page
 * shows again.
 */
export function useSubmit<Args extends unknown[]>(action: (...args: Args) => Promise<unknown>) {
  const busy = ref(false)
  onShow(() => (busy.value = false))

  async function submit(...args: Args): Promise<void> {
    if (busy.value) return
    busy.value = true
    try {
      await action(...args)
    } finally {
      busy.value = false
    }
  }

  return Object.defineProperty(submit, 'busy', { get: () => busy.value }) as typeof submit & { readonly busy: boolean }
}
