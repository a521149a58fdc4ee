/*
 * Takes the push channel through connecting, messages, outages and closing, under fake timers and
 * with a FakeSocket that records each connection. A test plays the backend through last(): open,
 * say and close run the channel's handlers at once, and the effects show in bind, playSound,
 * toast, the sent texts or the paths heard by follow('called'). The channel keeps its socket,
 * retry count and pending news in module variables, so each test starts with priceSocketFun and
 * ends with closePriceSocket.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { CallFailure } from '@/api/endpoint'
import { merchantApi } from '@/api/merchant'
import { toast } from '@/platform/dialogs'
import { playSound } from '@/platform/player'
import { anyChange, emit, follow } from './events'
import { closePriceSocket, priceSocketFun } from './pushSocket'

vi.mock('@/platform/player', () => ({ playSound: vi.fn(async () => undefined) }))
vi.mock('@/platform/dialogs', () => ({ toast: vi.fn(), showLoading: vi.fn(() => vi.fn()), hideLoading: vi.fn() }))
vi.mock('./pageStack', () => ({ topPage: {} }))
/**
 * clearAllMocks forgets the calls but keeps this answer, so binding succeeds unless a test queues
 * a rejection first.
 */
const bind = vi.spyOn(merchantApi, 'initSocket').mockResolvedValue({ code: 1, data: undefined, msg: '' })

class FakeSocket {
  /**
   * The module compares readyState with these constants of the stubbed global. Without them an
   * open line would count as lost and be replaced.
   */
  static readonly OPEN = 1
  static readonly CONNECTING = 0
  static all: FakeSocket[] = []
  readyState = FakeSocket.CONNECTING
  sent: string[] = []
  onopen?: () => void
  onclose?: () => void
  onmessage?: (event: { data: string }) => void
  constructor(readonly url: string) {
    FakeSocket.all.push(this)
  }
  open() {
    this.readyState = FakeSocket.OPEN
    this.onopen?.()
  }
  /**
   * Runs onclose before returning, where a browser would do so later. As closePriceSocket unsets
   * the module's socket first, the handler finds another value there and starts no reconnect.
   */
  close() {
    this.readyState = 3
    this.onclose?.()
  }
  send(text: string) {
    this.sent.push(text)
  }
  /**
   * Strings go out as they are, so that text which isn't JSON can be sent too.
   */
  say(message: unknown) {
    this.onmessage?.({ data: typeof message === 'string' ? message : JSON.stringify(message) })
  }
}
const last = () => FakeSocket.all.at(-1)!

// The fake timers and the stub must be in place before priceSocketFun, which creates a socket and
// a timer at once, and does so only if a token is stored.
beforeEach(() => {
  vi.useFakeTimers()
  vi.stubGlobal('WebSocket', FakeSocket)
  vi.clearAllMocks()
  FakeSocket.all = []
  localStorage.setItem('token', 'mine')
  priceSocketFun()
})
afterEach(() => {
  closePriceSocket()
  vi.useRealTimers()
})

// Text that can't be parsed, a parsed null and an unknown type must pass without a sound. The
// relative url is resolved against constant.imgUrl, while a full one stays as it is.
it('binds itself at every init and plays what it is told', async () => {
  last().open()
  last().say('no JSON')
  last().say('null')
  last().say({ type: 'init', client_id: 'a' })
  last().say({ type: 'money', url: '/audio/money.wav' })
  last().say({ type: 'new_order', url: 'https://sounds.example/new.mp3' })
  last().say({ type: 'other', url: '/x.wav' })
  await vi.advanceTimersByTimeAsync(0)
  expect(bind.mock.calls).toEqual([['a']])
  const played = vi.mocked(playSound).mock.calls.map(([url]) => url)
  expect(played).toEqual([expect.stringMatching(/^http.*\/audio\/money\.wav$/), 'https://sounds.example/new.mp3'])
})

it('opens another line when the answer to binding it got lost', async () => {
  // This failure counts as unanswered, so bind closes the line itself. That sets off the usual 5 s
  // retry, and the second socket binds with its own id.
  bind.mockRejectedValueOnce(new CallFailure({ statusCode: 0 }))
  last().open()
  last().say({ type: 'init', client_id: 'a' })
  await vi.advanceTimersByTimeAsync(5000)
  last().open()
  last().say({ type: 'init', client_id: 'b' })
  expect(bind.mock.calls).toEqual([['a'], ['b']])
})

it('shows an announcement that can’t be heard', async () => {
  vi.mocked(playSound).mockRejectedValueOnce(new Error('blocked until the first tap'))
  last().open()
  last().say({ type: 'money', url: '/audio/money.wav' })
  await vi.advanceTimersByTimeAsync(0)
  expect(toast).toHaveBeenCalledWith('收到一笔收款')
})

it('passes on what a colleague has changed, so that pages load it, also while the line was down', async () => {
  const changed: string[] = []
  follow('called', (path) => changed.push(path))
  last().open()
  last().say({ type: 'init', client_id: 'a' })
  last().say({ type: 'change', path: '/product/update-price' })
  await vi.advanceTimersByTimeAsync(100)
  changed.length = 0
  last().close()
  await vi.advanceTimersByTimeAsync(5000)
  last().say({ type: 'init', client_id: 'b' })
  last().say({ type: 'change', path: '/product/update-price' })
  await vi.advanceTimersByTimeAsync(100)
  // The path comes first although init was sent before it: anyChange is added only after
  // initSocket has answered, the path at once.
  expect(changed).toEqual(['/product/update-price', anyChange])
})

// The first round goes out after 100 ms, the next ones 5 s apart, at 5.1, 10.1 and 15.1 s. The
// last one carries the sale of second 11; at 20.1 s there is no news, so the rounds stop. The set
// keeps each path once per round.
it('passes on a busy day’s sales every few seconds, with all that belongs to them', async () => {
  const told: Record<number, string[]> = {}
  const start = Date.now()
  follow('called', (path) => (told[Math.floor((Date.now() - start) / 1000)] ??= []).push(path))
  last().open()
  for (let second = 0; second < 12; second++) {
    last().say({ type: 'money' })
    last().say({ type: 'change', path: '/order/create-order' })
    await vi.advanceTimersByTimeAsync(1000)
  }
  await vi.advanceTimersByTimeAsync(20_000)
  const sale = ['/order/new', '/order/create-order']
  expect(told).toEqual({ 0: sale, 5: sale, 10: sale, 15: sale })
})

it('keeps what happens for a phone that lies in the pocket', async () => {
  const changed: string[] = []
  follow('called', (path) => changed.push(path))
  const seen = vi.spyOn(document, 'visibilityState', 'get').mockReturnValue('hidden')
  last().open()
  last().say({ type: 'change', path: '/order/create-order' })
  // The timer does fire while the page is hidden, but tell returns before it empties the news.
  // Becoming visible sets a new timer of 100 ms.
  await vi.advanceTimersByTimeAsync(60_000)
  expect(changed).toEqual([])
  seen.mockRestore()
  document.dispatchEvent(new Event('visibilitychange'))
  await vi.advanceTimersByTimeAsync(100)
  expect(changed).toEqual(['/order/create-order'])
})

// The message at 9 s restarts the interval, so pings go out at 19, 29 and 39 s, three by 44 s.
// Without the restart there would be four.
it('keeps the line awake while nothing arrives', () => {
  last().open()
  vi.advanceTimersByTime(9_000)
  last().say({ type: 'money' })
  vi.advanceTimersByTime(35_000)
  expect(last().sent).toEqual(Array(3).fill('"ping"'))
})

// Opening resets the retry count, so even 30 outages don't reach the slower pace.
it('comes back 5 s after a close, as often as it takes', () => {
  for (let outage = 1; outage <= 30; outage++) {
    last().open()
    last().close()
    vi.advanceTimersByTime(4_999)
    expect(FakeSocket.all).toHaveLength(outage)
    vi.advanceTimersByTime(1)
    expect(FakeSocket.all).toHaveLength(outage + 1)
  }
})

// No socket opens here, so the count grows: 20 closes are each followed by a 5 s wait, the 21st by
// 60 s. 'answered' helps only beyond 20 retries, and the reconnect it causes sets the count back
// to 0; 'online' works at any count.
it('tries once a minute after 20 tries in a row, and at once when something tells that the line is back', () => {
  const after = (seconds: number) => {
    last().close()
    vi.advanceTimersByTime(seconds * 1000)
    return FakeSocket.all.length
  }
  for (let tries = 2; tries <= 21; tries++) expect(after(5)).toBe(tries)
  expect(after(59)).toBe(21)
  vi.advanceTimersByTime(1000)
  expect(FakeSocket.all).toHaveLength(22)
  after(1)
  emit('answered')
  expect(FakeSocket.all).toHaveLength(23)
  after(1)
  dispatchEvent(new Event('online'))
  expect(FakeSocket.all).toHaveLength(24)
})

it('has the pages load again after an outage that its line has outlived', () => {
  const called = vi.fn()
  follow('called', called)
  last().open()
  dispatchEvent(new Event('online'))
  vi.advanceTimersByTime(100)
  expect(called.mock.calls).toEqual([[anyChange]])
  expect(FakeSocket.all).toHaveLength(1)
})

// Without a token nothing connects, and 'online' finds no socket to replace.
it('has one line at a time, and none after the login', () => {
  const first = last()
  first.open()
  priceSocketFun()
  expect(first.readyState).toBe(3)
  last().open()
  localStorage.clear()
  closePriceSocket()
  priceSocketFun()
  dispatchEvent(new Event('online'))
  vi.advanceTimersByTime(60_000)
  expect(FakeSocket.all.map(({ readyState }) => readyState)).toEqual([3, 3])
})
