import { inject, watch } from 'vue'
import { listen } from '@/app/events'
import { topPage } from '@/app/pageStack'
import { pageKey } from '@/app/usePage'

/**
 * Each time the page comes to the top, and when a new day begins. A panel that joins a page which is there already, as
 * after signing in, begins at once.
 */
export function whenShown(load: () => Promise<unknown>) {
  const page = inject(pageKey)

  watch(
    () => topPage.value === page,
    (shown) => void (shown && load()),
    { immediate: true },
  )
  listen('called', (path) => void (path === '/day/new' && topPage.value === page && load()))
}
