import { useLoginStore } from '@/stores/login'
import { listen } from './events'
import { onHide, onShow, usePage } from './usePage'

/**
 * Loads when the page first shows to somebody signed in, and again after any call that may have changed what it shows,
 * or was refused because that is out of date: at once while it is on top, else as soon as it comes back. After a call that
 * got lost it does both: old figures invite a second try, and the line may still be down. `due` is asked on each show
 * whether to load even so. The area "day" is for what depends on the day: it loads again after midnight.
 */
export function keepFresh(load: () => unknown, areas: string[], due: () => unknown = () => false) {
  const login = useLoginStore()
  let shown = false
  let changed = true

  function check(wanted = false) {
    if (!shown || !login.isSignedIn || !(changed || wanted)) return
    changed = false
    void load()
  }

  const concerned = (path: string) => areas.includes(path.split('/')[1]!)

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
    shown = true
    check(!!due())
  })
  onHide(() => (shown = false))
  usePage().init(() => check())
}
