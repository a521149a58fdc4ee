let tapped: MouseEvent | undefined
addEventListener('click', (event) => (tapped = event.detail ? event : undefined), true)

/**
 * What has come by a tap, or has closed by it, takes no second one at the same spot for a moment; taps elsewhere, and keys,
 * count at once.
 */
export function coverTap(opens = true) {
  if (!tapped) return
  // What closes later, after an answer, leaves the next tap alone.
  const time = opens ? 400 : tapped.timeStamp + 400 - performance.now()
  if (time <= 0) return
  const cover = document.createElement('i')
  const { clientX, clientY } = tapped
  cover.style.cssText = `position:fixed;z-index:99999;left:${clientX}px;top:${clientY}px;padding:24px;margin:-24px`
  // What has opened keeps its cursor.
  cover.onmousedown = (event) => event.preventDefault()
  document.body.append(cover)
  setTimeout(() => cover.remove(), time)
}

/** Whether the back arrow was tapped last. It stands at the same spot on each page, and counts each time. */
export const isByArrow = () => !!(tapped?.target as Element | undefined)?.closest('.bar > .back')
