import { parse } from '@/utils/query'
import { backBy, leaveTabQuery, openPage, pageStack, replacePage, restartAt, switchTab } from './pageStack'

export interface Target {
  url?: string
  query?: Record<string, any>
  /** 2 replaces the page, 3 closes all others, 4 switches to a tab; anything else opens on top. */
  type?: number | string
  /** Called first. */
  funtion?: () => void
}

/** From when on a tap counts that leads to another page, by a clock that nobody sets back. */
let acceptsFrom = 0

/** Whether it counts now. */
export function accept(): boolean {
  const now = performance.now()
  if (now < acceptsFrom) return false
  acceptsFrom = now + 600
  return true
}

let choices = 0

/**
 * Whether a tap counts that chooses something on a page: not as the second half of the one that has opened it, wherever it
 * lands. A quick thumb waits for its turn, and of several rows the last one is meant.
 */
export async function isMeant(): Promise<boolean> {
  const wait = acceptsFrom - performance.now()
  if (wait > 350) return false
  const mine = ++choices
  await new Promise((resolve) => setTimeout(resolve, Math.ceil(wait)))
  return mine === choices
}

/**
 * The app's one way to another page: a number goes back that many pages, a text opens that address. A second call
 * within 600 ms is taken for a double tap and ignored, whatever page makes it.
 */
export function pageTo(target: number | string | Target): false | void {
  if (!accept()) return false
  if (typeof target === 'number') {
    void backBy(target)
    return false
  }
  if (typeof target === 'string') {
    void openPage(target)
    return false
  }
  target.funtion?.()
  if (!target.url) return
  const url = target.url + parse(target.query, target.url.includes('?'))
  switch (Number(target.type)) {
    case 2:
      return void replacePage(url)
    case 3:
      return void restartAt(url)
    case 4:
      leaveTabQuery(target.url, target.query ?? {})
      return void switchTab(target.url)
    default:
      return void openPage(url)
  }
}

/** Back to the page below. Whoever has opened this one by its address, or loaded it anew, finds `url` in its place. */
export const backOr = (url: string) => pageTo(pageStack.value.length > 1 ? 1 : { url, type: 2 })
