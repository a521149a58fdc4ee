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
import { openState, state } from '../shop'
import { call, openShops } from '../testing'
import '../areas/chat'
import '../areas/push'
import { openSockets } from './sockets'

let server: Server

beforeEach(async () => {
  await openShops()
  server = createServer()
  openSockets(server)
  await new Promise<void>((opened) => server.listen(0, opened))
})
afterEach(() => server.close())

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
  const socket = connect(path)
  socket.on('open', () => send(socket))
  await end(socket)
  const next = connect('/push')
  expect(String(await new Promise((heard) => next.on('message', heard)))).toContain('client_id')
  next.close()
})

it('ends the line on which a message came that could not be kept, so that the phone sends it again', async () => {
  const file = join(mkdtempSync(join(tmpdir(), 'shop-')), 'shop.jsonl')
  openState(file, openDemoShops)
  const shop = state.shops[0]!
  const { token } = (await call(merchantApi.appLogin, { mobile: '13800000001', password: demoPassword })).data
  const customer = Buffer.from(JSON.stringify({ c_id: shop.customers[0]!.id })).toString('base64url')
  const socket = connect('/room', [`p0-${customer}`, token])
  await new Promise((opened) => socket.on('open', opened))
  const before = chats(shop).length
  socket.send(JSON.stringify({ message: '你好' }))
  await vi.waitFor(() => expect(chats(shop)).toHaveLength(before + 1))
  // Nothing can be saved from here on, as on a full disk.
  appendFileSync(file, ' ')
  socket.send(JSON.stringify({ message: '在吗' }))
  await end(socket)
  expect(chats(shop)).toHaveLength(before + 1)
})
