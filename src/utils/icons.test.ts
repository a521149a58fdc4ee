/*
 * Checks that icon names lead to picture files under public, a path taken from the directory the
 * tests run in.
 */
import { existsSync } from 'node:fs'
import { expect, test } from 'vitest'
import { iconSrc } from './icons'

test.each(['phone', 'home-flour', 'home-花束', 'home-绿植', 'home-利润表-filled', 'home-设置-filled', 'home-收款码'])(
  'the icon "%s" has a picture',
  (name) => expect(existsSync(`public${iconSrc(name)}`)).toBe(true),
)

test('no name gives no address', () => expect(iconSrc('')).toBe(''))
