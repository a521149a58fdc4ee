let tapped: MouseEvent | undefined
let tappedAt = 0
addEventListener(
  'click',
  (event) => {
    tapped = event.detail ? event : undefined
    tappedAt = performance.now()
  },
  true,
)

/**
 * What has come by a tap, or has closed by it, takes no second one at the same spot for a moment; taps elsewhere, and keys,
 * count at once. What closes later, after an answer or by a key, leaves the next tap alone.
 */
export function coverTap(opens = true) {
  const time = opens ? 400 : tappedAt + 400 - performance.now()
  if (!tapped || time <= 0) return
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
