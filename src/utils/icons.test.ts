import { existsSync } from 'node:fs'
import { expect, test } from 'vitest'
import { iconSrc, iconStyle } from './icons'

test.each(['phone', 'home-flour', 'home-花束', 'home-绿植', 'home-利润表-filled', 'home-设置-filled', 'home-收款码'])(
  'the icon "%s" has a picture',
  (name) => expect(existsSync(`public${iconSrc(name)}`)).toBe(true),
)

test('no name gives no address', () => expect(iconSrc('')).toBe(''))

test.each([
  [[24], { width: '24px', height: '24px' }],
  [['2em', 10], { width: '2em', height: '10px' }],
] as const)('size %j', ([width, height]: readonly [number | string, number?], style) =>
  expect(iconStyle(width, height)).toEqual(style),
)
