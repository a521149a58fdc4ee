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
  const [left, top] = [tapped.clientX - 24, tapped.clientY - 24]
  cover.style.cssText = `position:fixed;z-index:99999;width:48px;height:48px;left:${left}px;top:${top}px`
  // What has opened keeps its cursor.
  cover.onmousedown = (event) => event.preventDefault()
  document.body.append(cover)
  setTimeout(() => cover.remove(), time)
}

/** Whether the back arrow was tapped last. It stands at the same spot on each page, and counts each time. */
export const isByArrow = () => !!(tapped?.target as Element | undefined)?.closest('.bar > .back')
