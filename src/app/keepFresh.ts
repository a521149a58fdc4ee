import type { Endpoint } from '@/api/endpoint'
import { useLoginStore } from '@/stores/login'
import { concerns, listen } from './events'
import { onHide, onShow, usePage } from './usePage'

/**
 * Loads when the page first shows to somebody signed in, and again after any call that may have changed what these
 * endpoints answer: at once while the page is on top, else as soon as it comes back. A refused call counts, too, for the
 * page may be out of date. After a call that got lost it loads both times: old figures invite a second try, and the line
 * may still be down. `due` is asked on each show whether to load even so; `load` is told whether anything has changed.
 *
 * "day" among the endpoints makes it load again after midnight. `forGuests` is for pages that open without a login.
 */
export function keepFresh(
  load: (hasChanged: boolean) => unknown,
  shown: (Pick<Endpoint, 'changedBy'> | 'day')[],
  due: () => unknown = () => false,
  { forGuests = false } = {},
) {
  const login = useLoginStore()
  const areas = new Set(shown.flatMap((one) => (one === 'day' ? one : one.changedBy)))
  let isShown = false
  let changed = true

  function check(wanted = false) {
    if (!isShown || !(login.isSignedIn || forGuests) || !(changed || wanted)) return
    const hasChanged = changed
    changed = false
    void load(hasChanged)
  }

  const concerned = (path: string) => concerns(path, areas)

  function answered(path: string) {
    if (!concerned(path)) return
    changed = true
    check()
  }

  listen('called', answered)
  listen('refused', answered)
  listen('lost', (path) => {
    answered(path)
    changed ||= concerned(path)
  })
  onShow(() => {
    isShown = true
    check(!!due())
  })
  onHide(() => (isShown = false))
  usePage().init(() => check())
}
