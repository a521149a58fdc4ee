import type { IncomingMessage } from 'node:http'
import type { WebSocket } from 'ws'
import { onceSaved } from '../shop'
import { isReplayed } from '../time'

type Accept = (socket: WebSocket, request: IncomingMessage) => void

const accepts = new Map<string, Accept>()

/** Takes the sockets that are opened at a path, "/" for the bare host: `onSocket('/chat', (socket) => …)`. */
export function onSocket(path: string, accept: Accept) {
  accepts.set(path, accept)
}

export const socketFor = (request: IncomingMessage): Accept | undefined =>
  accepts.get((request.url ?? '/').replace(/\?.*/, ''))

/** What the backend announces to the people of a shop as it happens. */
export type Notice = { type: 'new_order'; orderId: number } | { type: 'money'; amount: number; orderId: number }

type Listener = (shopId: number, notice: Notice) => void

const listeners = new Set<Listener>()

/** Whoever carries notices to phones listens here. */
export function onNotice(listener: Listener) {
  listeners.add(listener)
}

/** Announces what a call does, once it is done. What is only played through again is no news. */
export function notify(shopId: number, notice: Notice) {
  if (isReplayed()) return
  onceSaved(() => {
    for (const listener of listeners) listener(shopId, notice)
  })
}
