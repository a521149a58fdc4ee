import { afterAll, vi } from 'vitest'

/** One process runs many test files, one after another: each finds modules, page, clock and storage as new. */
vi.resetModules()
afterAll(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
  if (typeof document === 'undefined') return
  localStorage.clear()
  sessionStorage.clear()
  document.body.replaceChildren()
})
