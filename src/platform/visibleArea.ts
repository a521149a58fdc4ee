import { reactive } from 'vue'

/** The part of the screen that the keyboard leaves free, in pixels from the top. */
export const visibleArea = reactive({ top: 0, height: window.innerHeight, covered: 0 })

function follow() {
  const { offsetTop, height } = window.visualViewport!
  const covered = Math.max(0, window.innerHeight - offsetTop - height)
  Object.assign(visibleArea, { top: offsetTop, height, covered })
}

window.visualViewport?.addEventListener('resize', follow)
window.visualViewport?.addEventListener('scroll', follow)
