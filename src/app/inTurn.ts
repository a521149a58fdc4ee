import { timeout } from './client'

/**
 * Loads once for all that is heard at the same moment, and again only when that is done. On a slow line the answers to a
 * busy day's changes would otherwise push each other aside, and none would ever show.
 */
export function inTurn(load: () => unknown) {
  let isWanted = false
  let isBusy = false
  return async function run() {
    isWanted = true
    if (isBusy) return
    isBusy = true
    try {
      await undefined
      isWanted = false
      // Calls whose login has ended are never answered.
      await Promise.race([load(), new Promise((resolve) => setTimeout(resolve, timeout))])
    } finally {
      isBusy = false
      if (isWanted) void run()
    }
  }
}
