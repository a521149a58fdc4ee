/*
 * Checks how a page's options are completed from a scene, and that a login token goes to its own
 * storage entry.
 */
import { describe, expect, it } from 'vitest'
import { launchOptions, readScene } from './launchOptions'

describe('the scene of a QR code', () => {
  it.each([
    [{ scene: '12345' }, { id: '12345' }],
    [{ scene: 'id=7&salt=ab=c' }, { id: '7', salt: 'ab=c' }],
    [{ scene: 'id=7,mergeId=9' }, { id: '7', mergeId: '9' }],
    [{ scene: 'id%3D7%26salt%3Dx' }, { id: '7', salt: 'x' }],
    [{ scene: 'id=7%' }, { id: '7%' }],
    [{ scene: 'salt=&other=1' }, {}],
    [
      { scene: 'id=9&salt=new', id: '1' },
      { id: '1', salt: 'new' },
    ],
  ])('%j', (options, read) => {
    // `scene` itself stays in the result. An empty value adds nothing, and an `id` already given,
    // 1, wins over the 9 in the scene.
    expect(readScene(options)).toEqual({ ...options, ...read })
  })
})

it('a login in the address is stored, and kept out of the page history', () => {
  localStorage.setItem('token', 'old')
  launchOptions({ token: 'new', account: '7', id: '3' })
  expect(localStorage.getItem('token')).toBe('new')
  expect(JSON.parse(localStorage.getItem('currentQuery')!)).toEqual({ account: '7', id: '3' })
})
