import { timeout } from './client'

/**
 * Loads once for all that is heard at the same moment, and again only when that is done. On a slow line the answers to a
 * busy day's changes would otherwise push each other aside, and none would ever show.
 */
export function inTurn(load: () => unknown) {
  let last: Promise<unknown> = Promise.resolve()
  let isWaiting = false

  function run() {
    isWaiting = false
    // Calls whose login has ended are never answered.
    return Promise.race([load(), new Promise((resolve) => setTimeout(resolve, timeout))])
  }

  return () => {
    if (isWaiting) return
    isWaiting = true
    last = last.then(run, run)
  }
}
