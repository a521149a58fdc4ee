/*
 * Plays both sounds on a stubbed `Audio` and a faked clock; './sound' is imported afresh in each
 * test, because it keeps its player and last play time.
 */
import { beforeEach, expect, it, vi } from 'vitest'

const play = vi.fn(async () => undefined)
const players: string[] = []

beforeEach(() => {
  vi.useFakeTimers()
  vi.resetModules()
  play.mockClear()
  players.length = 0
  vi.stubGlobal(
    'Audio',
    class {
      currentTime = 9
      play = play
      constructor(file: string) {
        players.push(file)
      }
    },
  )
})

it('sounds once however fast the taps are, the refusal once a second', async () => {
  const { hitRemind, noStockRemind } = await import('./sound')
  for (let ms = 0; ms < 1000; ms += 50) {
    hitRemind()
    noStockRemind()
    vi.advanceTimersByTime(50)
  }
  // Calls come at 0, 50 … 950 ms: a gap of 100 lets 10 through, one of 1000 only the first.
  expect(play).toHaveBeenCalledTimes(10 + 1)
  expect(players).toEqual(['./static/hit.mp3', './static/noStock.mp3'])
})

it('takes a new player after one that failed', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => undefined)
  const { hitRemind } = await import('./sound')
  play.mockRejectedValueOnce(new Error('no sound device'))
  hitRemind()
  // Lets the rejection drop the player, and the 100 ms gap pass.
  await vi.advanceTimersByTimeAsync(200)
  hitRemind()
  expect(players).toHaveLength(2)
})
