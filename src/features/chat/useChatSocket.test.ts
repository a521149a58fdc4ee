/*
 * Runs the chat's line against a fake `WebSocket` and fake timers, so that silence and repeated
 * attempts pass at once. Before each test a small component is mounted and the first line is asked
 * for; `lines` collects the connections in the order they were made. The tests then play the
 * backend by calling `open`, `onmessage` and `close` on them.
 */
import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { pageKey } from '@/app/usePage'
import { useChatSocket } from './useChatSocket'

vi.mock('@/platform/dialogs', () => ({ toast: vi.fn() }))
vi.mock('@/platform/storage', () => ({ storage: { get: () => 'token' } }))

/**
 * Stands in for the browser's class, constants included, since `isOpen` compares with
 * `WebSocket.OPEN`.
 */
class Line {
  static readonly CONNECTING = 0
  static readonly OPEN = 1
  readyState = Line.CONNECTING
  sent: string[] = []
  onopen = () => {}
  onmessage!: (event: { data: string }) => void
  onclose!: (event: { code: number }) => void
  constructor() {
    lines.push(this)
  }
  open() {
    // Set before the handler runs: the first heartbeat leaves inside `onopen`, and only if the
    // line counts as open.
    this.readyState = Line.OPEN
    this.onopen()
  }
  send(text: string) {
    this.sent.push(text)
  }
  close(code = 1000) {
    this.readyState = 3
    // Called at once, also when the composable closes the line itself. It has let go of the socket
    // by then, so its handler ignores the call.
    this.onclose({ code })
  }
}

const identity = { userId: 1, customId: 2, shopId: 3, staffId: 4, username: 'Ann', avatar: '' }
let lines: Line[]
let page: ReturnType<typeof mount>
let socket: ReturnType<typeof useChatSocket>

beforeEach(() => {
  vi.useFakeTimers()
  vi.stubGlobal('WebSocket', Line)
  lines = []
  // The composable needs a component around it for its page hook and for the clean-up when the
  // scope ends.
  const setup = () => {
    socket = useChatSocket({ opened: vi.fn(), received: vi.fn() })
    return () => null
  }
  page = mount({ setup }, { global: { provide: { [pageKey as symbol]: { hooks: { hide: new Set() } } } } })
  socket.open(identity)
})
// Takes the listeners off `document` and the window, so that a former test's line doesn't answer
// the next test's events.
afterEach(() => page.unmount())

it('takes a line for lost that no longer answers, if it ever has', () => {
  lines[0]!.open()
  socket.sendMessage('a')
  // No heartbeat has come back yet, so silence proves nothing and the first line stays.
  vi.advanceTimersByTime(20_000)
  expect(lines).toHaveLength(1)
  lines[0]!.onmessage({ data: '*hb*' })
  socket.sendMessage('b')
  // 10 seconds of patience after the heartbeat behind "b", then 3 until the next attempt. The new
  // line is still connecting, so "c" can't leave.
  vi.advanceTimersByTime(13_000)
  expect(lines).toHaveLength(2)
  expect(socket.sendMessage('c')).toBe(false)
})

it('gives up after five attempts, and at once where it is refused', () => {
  // The first line and five more: the sixth close finds the attempts used up and makes no new
  // line.
  for (let attempt = 0; attempt <= 5; attempt++) {
    expect(socket.isLost.value).toBe(false)
    lines.at(-1)!.close(1006)
    vi.advanceTimersByTime(3000)
  }
  expect([lines.length, socket.isLost.value]).toEqual([6, true])
  socket.open(identity)
  lines.at(-1)!.open()
  // Opening had reset the count, yet 1008 uses up the attempts at once, so no eighth line follows.
  lines.at(-1)!.close(1008)
  expect([lines.length, socket.isLost.value]).toEqual([7, true])
})

it('has no line while the phone is put away', () => {
  lines[0]!.open()
  // `followPhone` reads the state when the event arrives, so the value has to be set before
  // dispatching.
  const state = vi.spyOn(document, 'visibilityState', 'get')
  for (const [now, count, open] of [
    ['hidden', 1, false],
    ['visible', 2, true],
  ] as const) {
    state.mockReturnValue(now)
    document.dispatchEvent(new Event('visibilitychange'))
    expect(lines).toHaveLength(count)
    if (open) lines[1]!.open()
    expect(socket.isOpen()).toBe(open)
  }
})
