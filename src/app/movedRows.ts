import { nextTick } from 'vue'

/** So long a thumb is on its way to where something stood. */
const reaction = 350
/** What the florist's own tap has changed, or a way back has shown again, moves as expected. */
const ownTap = 1000

let lastTap = -Infinity
let movedAt = -Infinity

const rowOf = (element?: EventTarget | null) => (element as Element | null)?.closest('.listed')

addEventListener(
  'click',
  (event) => {
    const isLate = performance.now() - movedAt < reaction && rowOf(event.target)
    if (!isLate) return void (lastTap = performance.now())
    event.stopImmediatePropagation()
    event.preventDefault()
  },
  true,
)

addEventListener('popstate', () => (lastTap = performance.now()))

/**
 * Changes the rows of a list. Where a colleague's sale moves them, a tap that comes right after it is meant for another
 * row: it does nothing.
 */
export async function changeRows(change: () => void) {
  const row = rowOf(document.elementFromPoint(innerWidth / 2, innerHeight / 2))
  const top = () => row!.getBoundingClientRect().top
  const before = row && top()
  change()
  if (!row || performance.now() - lastTap < ownTap) return
  await nextTick()
  // Browsers hold the rows of a page that has been scrolled, a frame later.
  requestAnimationFrame(() => requestAnimationFrame(() => top() !== before && (movedAt = performance.now())))
}
