import type { IncomingMessage, Server } from 'node:http'
import { WebSocket, WebSocketServer } from 'ws'
import { attempt, onceSaved } from '../shop'
import { isReplayed } from '../time'

type Accept = (socket: WebSocket, request: IncomingMessage) => void

const accepts = new Map<string, Accept>()

/** Takes the sockets that are opened at a path, "/" for the bare host: `onSocket('/chat', (socket) => …)`. */
export function onSocket(path: string, accept: Accept) {
  accepts.set(path, accept)
}

export const socketFor = ({ url = '/' }: Pick<IncomingMessage, 'url'>): Accept | undefined =>
  accepts.get(url.replace(/\?.*/, ''))

const mostWaiting = 256 * 1024

/** A line ends when so much waits for a phone that doesn't read: all of it is in the memory. */
class Line extends WebSocket {
  override send(text: any) {
    if (this.bufferedAmount > mostWaiting) this.terminate()
    else super.send(text)
  }
}

/** Guests may open sockets, too: nothing they send may be long, or end the server. */
export function openSockets(server: Server) {
  const sockets = new WebSocketServer({ noServer: true, maxPayload: 100_000, WebSocket: Line })
  server.on('upgrade', (request: IncomingMessage, stream, head) => {
    const accept = socketFor(request)
    if (!accept) return stream.destroy()
    sockets.handleUpgrade(request, stream, head, (socket) => {
      socket.on('error', () => socket.terminate())
      attempt(() => accept(socket, request))
    })
  })
}

/** What the backend announces to the people of a shop as it happens. */
export type Notice =
  | { type: 'new_order'; orderId: number }
  | { type: 'money'; amount: number; orderId: number }
  /** A text that is tapped, and the page that it opens. */
  | { type: 'notice'; text: string; payload: { page: string; params: Record<string, unknown> } }
  /** A call by which somebody has changed something. Their own phone, signed in with `token`, knows it already. */
  | { type: 'change'; path: string; token?: string }

type Listener = (shopId: number, notice: Notice) => void

const listeners = new Set<Listener>()

/** Whoever carries notices to phones listens here. */
export function onNotice(listener: Listener) {
  listeners.add(listener)
}

/** Announces what a call does, once it is done. What is only played through again is no news. */
export function notify(shopId: number, notice: Notice) {
  if (!isReplayed()) onceSaved(() => announce(shopId, notice))
}

/** The same at once, for what is on the disk. */
export function announce(shopId: number, notice: Notice) {
  for (const listener of listeners) attempt(() => listener(shopId, notice))
}
