/*
 * Takes one key through a refused write, a later successful one and a removal.
 */
import { expect, it, vi } from 'vitest'
import { storage } from './storage'

it('keeps what a full phone refuses until the app closes, and lets no old value come back after it', () => {
  vi.spyOn(console, 'error').mockImplementation(() => undefined)
  // The stub reads and removes through this, so that only writing fails.
  const phone = localStorage
  storage.setJson('cart', ['rose'])
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => phone.getItem(key),
    removeItem: (key: string) => phone.removeItem(key),
    setItem() {
      throw new DOMException('full', 'QuotaExceededError')
    },
  })
  storage.setJson('cart', ['rose', 'lily'])
  expect(storage.getJson('cart')).toEqual(['rose', 'lily'])
  expect(storage.keys()).toContain('cart')
  expect(phone.getItem('cart')).toBeNull()

  // With room again, a write must also drop the copy in memory, which `get` reads first.
  vi.unstubAllGlobals()
  storage.setJson('cart', ['lily'])
  expect([storage.get('cart'), phone.getItem('cart')]).toEqual(['["lily"]', '["lily"]'])
  storage.remove('cart')
  expect(storage.get('cart')).toBe('')
})
