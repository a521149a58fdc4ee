/*
 * Sends five frames past three registered watchers and counts the calls. It covers the match by
 * type, the additional filter, and frames that are no message objects.
 */
import { expect, it, vi } from 'vitest'
import { deliver, MESSAGE_TYPE, MessageWatcher } from './messageHandler'

it('offers each message to those who watch for its type', () => {
  const [cart, picky, all] = [vi.fn(), vi.fn(), vi.fn()]
  const watchers = [
    new MessageWatcher([MESSAGE_TYPE.CART], cart),
    new MessageWatcher([MESSAGE_TYPE.CART], picky, (_type, data) => data === 'b'),
    new MessageWatcher([], all),
  ]
  for (const watcher of watchers) watcher._register()
  // Types are compared as texts, so 1 and "1" both reach `cart`, and the filter leaves `picky` the
  // one with "b". An empty list of types takes even 'hello' and 'null', which arrive without a
  // type.
  for (const frame of ['{"type":1,"data":"a"}', '{"type":"1","data":"b"}', '{"type":2}', 'hello', 'null'])
    deliver(frame)
  expect([cart, picky, all].map(({ mock }) => mock.calls.length)).toEqual([2, 1, 5])
})
