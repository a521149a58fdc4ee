import { afterAll, vi } from 'vitest'

/** One process runs many test files, one after another: each finds modules, page, clock and storage as new. */
vi.resetModules()
afterAll(async () => {
  // What comes late would find the mocks of the next file.
  await vi.dynamicImportSettled()
  vi.useRealTimers()
  vi.unstubAllGlobals()
  if (typeof document === 'undefined') return
  localStorage.clear()
  sessionStorage.clear()
  document.body.replaceChildren()
})
