import { randomUUID } from 'node:crypto'
import type { WebSocket } from 'ws'
import { merchantApi } from '../../src/api/merchant'
import { on, refuse } from '../on'
import { findCaller, rememberPhone } from '../people/sessions'
import { onNotice, onSocket } from '../phone/sockets'
import { remindToStockIn } from '../purchases/stockInNotices'
import { every } from '../shop'

/** Every open app, by the id that it is told; `token` is the login that it has bound itself to. */
const clients = new Map<string, { socket: WebSocket; token?: string }>()

onSocket('/push', (socket) => {
  const clientId = randomUUID()
  clients.set(clientId, { socket })
  socket.on('close', () => clients.delete(clientId))
  socket.send(JSON.stringify({ type: 'init', client_id: clientId }))
})

on(merchantApi.initSocket, ({ clientId, deviceId }, { token, account, shop }) => {
  const client = clients.get(clientId ?? '') ?? refuse('连接已断开')
  rememberPhone(account, deviceId)
  client.token = token
  remindToStockIn(shop)
})

/** Reminds every shop of which an app is open. */
export function remindOpenApps() {
  const listeners = [...clients.values()].map(({ token }) => token && findCaller(token))
  for (const shop of new Set(listeners.map((listener) => listener && listener.shop))) if (shop) remindToStockIn(shop)
}

// Apps stay open from one day to the next.
every(60_000, remindOpenApps)

const sounds = { money: '/audio/money.wav', new_order: '/audio/new-order.wav' }

// The login is looked up at every notice: it may have ended or moved to another shop since it was bound.
onNotice((shopId, notice) => {
  const { type } = notice
  const message =
    type === 'notice' ? notice : type === 'change' ? { type, path: notice.path } : { type, url: sounds[type] }
  for (const { socket, token } of clients.values()) {
    const listener = token ? findCaller(token) : undefined
    if (listener?.shop.id !== shopId || (type === 'new_order' && !listener.staff.remind)) continue
    if (type === 'change' && token === notice.token) continue
    socket.send(JSON.stringify(message))
  }
})
