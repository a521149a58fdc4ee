import { timeout } from './client'

const wait = (milliseconds: number) => new Promise((resolve) => setTimeout(resolve, milliseconds))

/**
 * Loads once for all that is heard at the same moment, and again only when that is done. On a slow line the answers to a
 * busy day's changes would otherwise push each other aside, and none would ever show. `atOnce` doesn't wait, and others
 * then wait for it. What takes much, of the phone or of the backend, says with its answer how many milliseconds to rest.
 */
export function inTurn(load: () => unknown) {
  let underWay: Promise<unknown> = Promise.resolve()
  let isWaiting = false
  let round = 0

  function atOnce(begin = load) {
    const loading = begin()
    // Where nothing was due, an earlier load may still be under way.
    if (!loading) return
    // What was heard before this is in its answer, too.
    round++
    isWaiting = false
    const rested = Promise.resolve(loading).then((rest) => typeof rest === 'number' && rest > 0 && wait(rest))
    // Calls whose login has ended are never answered.
    underWay = Promise.race([rested, wait(timeout)])
  }

  async function follow() {
    if (isWaiting) return
    isWaiting = true
    const mine = round
    await underWay.catch(() => undefined)
    if (mine !== round) return
    isWaiting = false
    atOnce()
  }

  return Object.assign(() => void follow(), { atOnce })
}
