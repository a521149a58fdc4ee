/*
 * Checks which letters initials gives for Chinese characters, Latin letters, digits and
 * punctuation.
 */
import { expect, it } from 'vitest'
import { initials } from './pinyin'

it('knows the first letter of every syllable', () => {
  expect(initials('安八才大鹅发高海家开老马你哦跑七人三天我小要在')).toBe('ABCDEFGHJKLMNOPQRSTWXYZ')
  expect(initials('日燃软弱若 撒洒三色')).toBe('RRRRRSSSS')
  expect(initials('向日葵 A级（20支）')).toBe('XRKAJ20Z')
})
