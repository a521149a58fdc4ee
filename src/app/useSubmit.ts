import { ref } from 'vue'
import { listen } from './events'
import { onShow } from './usePage'

/**
 * Guards an action against the second tap: busy from the tap until all is done, free again on failure, when the page shows
 * again, and while an answer takes longer than the florist can wait.
 */
export function useSubmit<Args extends unknown[]>(action: (...args: Args) => Promise<unknown>) {
  const busy = ref(false)
  let round = 0
  let isUnderWay = false
  const free = () => (busy.value = isUnderWay = false)
  onShow(free)
  listen('waited', (isOver) => (busy.value = isUnderWay && !isOver))

  async function submit(...args: Args): Promise<void> {
    if (busy.value) return
    busy.value = isUnderWay = true
    const mine = ++round
    try {
      await action(...args)
    } finally {
      if (mine === round) free()
    }
  }

  return Object.defineProperty(submit, 'busy', { get: () => busy.value }) as typeof submit & { readonly busy: boolean }
}
