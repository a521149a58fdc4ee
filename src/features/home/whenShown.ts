import { inject, watch } from 'vue'
import type { Endpoint } from '@/api/endpoint'
import { concerns, listen } from '@/app/events'
import { inTurn } from '@/app/inTurn'
import { topPage } from '@/app/pageStack'
import { pageKey } from '@/app/usePage'

/**
 * Each time the page comes to the top, when a new day begins, and after calls that may have changed what these endpoints
 * answer, of which `load` is told. A panel that joins a page which is there already, as after signing in, begins at once.
 */
export function whenShown(load: (hasChanged: boolean) => Promise<unknown>, shown: Pick<Endpoint, 'changedBy'>[] = []) {
  const page = inject(pageKey)
  const areas = new Set(['day', ...shown.flatMap(({ changedBy }) => changedBy)])

  const follow = inTurn(() => topPage.value === page && load(true))
  watch(
    () => topPage.value === page,
    (shown) => shown && follow.atOnce(() => load(false)),
    { immediate: true },
  )
  listen('called', (path) => void (concerns(path, areas) && follow()))
}
