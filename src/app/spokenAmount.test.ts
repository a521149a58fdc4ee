/*
 * Checks the order of the clips that make up a spoken amount, and that amounts asked for together
 * are played one by one.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { toast } from '@/platform/dialogs'
import { playSound } from '@/platform/player'
import { amountClips, playPriceAudio } from './spokenAmount'

vi.mock('@/platform/player', () => ({ playSound: vi.fn() }))
vi.mock('@/platform/dialogs', () => ({ toast: vi.fn() }))

beforeEach(() => {
  vi.clearAllMocks()
})

it.each([
  [0, '0'],
  [7, '7'],
  [20, '2 shi 0'],
  [105, '1 bai 0 shi 5'],
  [1234.5, '1 qian 2 bai 3 shi 4 . 5'],
  [123456, '1 2 wan 3 qian 4 bai 5 shi 6'],
  ['0.50', '0 . 5 0'],
  ['.5', '0 . 5'],
  [0.05, '0 . 0 5'],
  [-5, ''],
  [-5.5, '. 5'],
])('%s is read as "%s"', (amount, read) => {
  // An amount that yields no clips, such as -5, leaves an empty string, which filter drops so that
  // no double space is expected.
  expect(amountClips(amount).join(' ')).toBe(['ccb', read, 'yuan'].filter(Boolean).join(' '))
})

it('reads one amount after another, and shows the one that can’t be heard', async () => {
  const heard: string[] = []
  vi.mocked(playSound).mockImplementation(async (url) => {
    const clip = url.split('/').pop()!
    if (clip === '3.wav') throw new Error('no such file')
    await new Promise((ended) => setTimeout(ended, 1))
    heard.push(clip)
  })
  // The 1 ms per clip would let the three mix if they didn't queue. The amount 3 breaks off after
  // its first clip and is shown, and 2 still follows.
  await Promise.all([playPriceAudio(1), playPriceAudio(3), playPriceAudio(2)])
  const around = (digit: string) => ['ccb.wav', `${digit}.wav`, 'yuan.wav']
  expect(heard).toEqual([...around('1'), 'ccb.wav', ...around('2')])
  expect(vi.mocked(toast).mock.calls).toEqual([['收款 3 元']])
})
