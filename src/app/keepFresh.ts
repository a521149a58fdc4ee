import { watch } from 'vue'
import type { Endpoint } from '@/api/endpoint'
import { useLoginStore } from '@/stores/login'
import { quietly } from './client'
import { concerns, listen } from './events'
import { inTurn } from './inTurn'
import { loginByToken } from './session'
import { onHide, onShow, usePage } from './usePage'
import { isUnanswered, useRetry } from './useRetry'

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
  /** A call got lost: nobody knows what the next load still misses. */
  let isUnsure = false

  function check(wanted = false) {
    if (!isShown || !(login.isSignedIn || forGuests) || !(changed || wanted)) return undefined
    const hasChanged = changed
    changed = false
    return Promise.resolve(load(hasChanged)).catch((reason) => {
      // Records and lists ask again by themselves; what a page loads by hand waits for an answer here.
      if (isUnanswered(reason)) changed = true
      retry.failed(reason)
      throw reason
    })
  }
  // Nobody has asked for what follows a change: only whoever opens a page reads that the line is down.
  const follow = inTurn(() => quietly(check))
  const retry = useRetry(() => follow.atOnce())

  function answered(path: string) {
    if (!concerns(path, areas)) return false
    changed = true
    follow()
    return true
  }

  listen('called', answered)
  listen('refused', answered)
  listen('lost', (path) => {
    if (answered(path)) isUnsure = true
  })
  onShow(() => {
    isShown = true
    changed ||= isUnsure
    isUnsure = false
    follow.atOnce(() => check(!!due()))
  })
  onHide(() => (isShown = false))
  // What was asked by a login that has ended meanwhile is never answered.
  watch(
    () => login.isSignedIn,
    (isSignedIn) => isSignedIn || (changed = true),
  )
  // The shop's own people see more, once their login has been taken up.
  if (forGuests) onShow(() => void loginByToken())
  else usePage().init(() => follow.atOnce(check))
}
