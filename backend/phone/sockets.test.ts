// @vitest-environment node
import { appendFileSync, mkdtempSync } from 'node:fs'
import { createServer, type Server } from 'node:http'
import type { AddressInfo } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { WebSocket } from 'ws'
import { merchantApi } from '../../src/api/merchant'
import { chats } from '../people/chats'
import { openDemoShops } from '../seed'
import { demoPassword } from '../seed/people'
import { change, openState, state } from '../shop'
import { call, openShops } from '../testing'
import '../areas/chat'
import '../areas/push'
import { openSockets } from './sockets'

/**
 * Every test gets a server of its own, which connect finds through this variable, so no socket can
 * be opened before beforeEach is through.
 */
let server: Server

beforeEach(async () => {
  await openShops()
  server = createServer()
  openSockets(server)
  // Port 0 lets the system pick a free one. Without the wait, address() would still be null when
  // connect asks for the port.
  await new Promise<void>((opened) => server.listen(0, opened))
})
afterEach(() => server.close())

/**
 * The empty listener matters: an 'error' event that nobody listens to is thrown, and would end the
 * run instead of leading on to 'close'.
 */
const connect = (path: string, protocols: string[] = []) =>
  new WebSocket(`ws://localhost:${(server.address() as AddressInfo).port}${path}`, protocols).on('error', () => {})

const end = (socket: WebSocket) => new Promise((ended) => socket.on('close', ended))

// What nobody catches ends a server, and this run.
it.each<[string, string, (socket: WebSocket) => void]>([
  ['a path that is no address', '//', () => {}],
  ['a frame that is none', '/push', (socket) => (socket as any)._socket.write(Buffer.alloc(9, 255))],
  [
    'the same in a conversation without a login',
    '/room',
    (socket) => (socket as any)._socket.write(Buffer.alloc(9, 255)),
  ],
  ['a book', '/push', (socket) => socket.send(Buffer.alloc(1_000_000))],
])('ends the line of a guest who sends %s, and goes on', async (_, path, send) => {
  // A close may come with or without an open before it: '//' is dropped during the handshake, so
  // send never runs for it.
  const socket = connect(path)
  socket.on('open', () => send(socket))
  await end(socket)
  // A second guest who is greeted shows that the server itself has survived.
  const next = connect('/push')
  expect(String(await new Promise((heard) => next.on('message', heard)))).toContain('client_id')
  next.close()
})

/** A phone of the first shop, in the conversation with its first customer. */
async function converse(mobile = '13800000001') {
  const { token } = (await call(merchantApi.appLogin, { mobile, password: demoPassword })).data
  // The customer and the token travel as subprotocols. These may hold no "/" or "=", hence
  // base64url.
  const customer = Buffer.from(JSON.stringify({ c_id: state.shops[0]!.customers[0]!.id })).toString('base64url')
  const socket = connect('/room', [`p0-${customer}`, token])
  await new Promise((opened) => socket.on('open', opened))
  return socket
}

it.each([
  ['nothing can be saved, as on a full disk', '13800000001', (file: string) => appendFileSync(file, ' ')],
  [
    'its sender has sent too much that day',
    '13800000002',
    () => change(() => (state.more.long = 'x'.repeat(49_999_000)), 2),
  ],
])('ends the line on which a message came that is not kept, since %s', async (_, mobile, hinder) => {
  const file = join(mkdtempSync(join(tmpdir(), 'shop-')), 'shop.jsonl')
  openState(file, openDemoShops)
  const shop = state.shops[0]!
  const socket = await converse(mobile)
  const before = chats(shop).length
  socket.send(JSON.stringify({ message: '你好' }))
  // The first message has to be kept before hinder runs, so that the end of the line can only come
  // from the second one.
  await vi.waitFor(() => expect(chats(shop)).toHaveLength(before + 1))
  hinder(file)
  // These 2000 characters are 6000 bytes, far below maxPayload, so length is not what ends the
  // line.
  socket.send(JSON.stringify({ message: '在吗'.repeat(1000) }))
  await end(socket)
  expect(chats(shop)).toHaveLength(before + 1)
})

it('ends the line of a phone that reads nothing, and no other one', async () => {
  const [writer, reader, silent] = [await converse(), await converse(), await converse()]
  // A paused socket takes nothing in, so what is sent to it piles up, first in the system's
  // buffers and then in the server's bufferedAmount.
  silent.pause()
  // Some megabytes wait outside of the process.
  for (let at = 0; at < 1000; at++) {
    // Each text is 15,000 bytes, about 15 MB after all rounds: more than the system's buffers are
    // expected to take, while each message stays below maxPayload.
    writer.send(JSON.stringify({ message: '花'.repeat(5000) }))
    // Waiting for the reader each time keeps its own line from filling up like the silent one.
    await new Promise((heard) => reader.once('message', heard))
  }
  // While paused, the socket would not notice its end either, and 'close' would never come.
  silent.resume()
  await end(silent)
  expect([writer.readyState, reader.readyState]).toEqual([WebSocket.OPEN, WebSocket.OPEN])
}, 30_000)
