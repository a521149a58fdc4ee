import { afterAll, vi } from 'vitest'

/** One process runs many test files, one after another: each finds modules, page, clock and storage as new. */
vi.resetModules()

const leftBehind: (() => void)[] = []

/** The app's modules listen as long as the app runs. In a test they would go on hearing what later files send. */
function noteListeners(target: EventTarget) {
  const listen = target.addEventListener
  target.addEventListener = (...listener: Parameters<typeof listen>) => {
    leftBehind.push(() => target.removeEventListener(...listener))
    listen.apply(target, listener)
  }
  leftBehind.push(() => (target.addEventListener = listen))
}
if (typeof document !== 'undefined') {
  noteListeners(window)
  noteListeners(document)
  // Toasts and dialogs live in it, also those that a test doesn't look at.
  document.body.innerHTML = '<div id="frame"></div>'
}

afterAll(async () => {
  // Modules that are still loading would take the next file's mocks for theirs.
  await vi.dynamicImportSettled()
  vi.useRealTimers()
  vi.unstubAllGlobals()
  if (typeof document === 'undefined') return
  for (const undo of leftBehind) undo()
  localStorage.clear()
  sessionStorage.clear()
  document.body.replaceChildren()
})
