import { merchantApi } from '@/api/merchant'
import { toast } from '@/platform/dialogs'
import { type NoticeContent, showNotice } from '@/platform/notices'
import { playSound } from '@/platform/player'
import { storage } from '@/platform/storage'
import { constant, pushSocketHost } from '@/utils/constants'
import { quietly, timeout } from './client'
import { anyChange, emit, follow } from './events'
import { isUnanswered } from './useRetry'

/**
 * The backend's channel to the open app: money received and new orders, each with a sound to play, notices, and the calls
 * by which colleagues have changed something.
 */
interface Message {
  type?: 'init' | 'money' | 'new_order' | 'notice' | 'change'
  client_id?: string
  url?: string
  path?: string
  text?: string
  payload?: NoticeContent['payload']
}

const heartbeatEvery = 10_000
const retryAfter = 5_000
const retries = 20
const laterEvery = 60_000

let socket: WebSocket | undefined
let heartbeat: ReturnType<typeof setInterval> | undefined
let reconnectHandler: ReturnType<typeof setTimeout> | undefined
let retryTime = 0
/** Calls of colleagues of which the pages have yet to hear. */
const news = new Set<string>()
let telling: ReturnType<typeof setTimeout> | undefined

/** Opens the channel for the login that is stored, in place of one that is open. */
export function priceSocketFun() {
  closePriceSocket()
  if (storage.get('token')) connectSocket()
}

export function closePriceSocket() {
  const open = socket
  socket = undefined
  retryTime = 0
  clearInterval(heartbeat)
  clearTimeout(reconnectHandler)
  clearTimeout(telling)
  telling = undefined
  news.clear()
  open?.close()
}

function connectSocket() {
  const connection = new WebSocket(`${location.protocol === 'http:' ? 'ws' : 'wss'}://${pushSocketHost}`)
  socket = connection
  const patience = setTimeout(() => connection.close(), timeout)
  connection.onopen = () => {
    clearTimeout(patience)
    retryTime = 0
    startHeartbeat()
  }
  connection.onmessage = ({ data }) => {
    if (connection !== socket) return
    startHeartbeat()
    receive(data, connection)
  }
  connection.onclose = () => {
    clearTimeout(patience)
    if (connection === socket) reconnect()
  }
}

/** Every 10 s while nothing arrives, so that no station on the way takes the line for dead. */
function startHeartbeat() {
  clearInterval(heartbeat)
  heartbeat = setInterval(() => socket?.send(JSON.stringify('ping')), heartbeatEvery)
}

function reconnect() {
  clearInterval(heartbeat)
  reconnectHandler = setTimeout(connectSocket, retryTime++ < retries ? retryAfter : laterEvery)
}

/** The phone froze the app or lost its network, and the line with it: no need to wait for the next try. */
function wakeUp() {
  if (document.visibilityState !== 'visible') return
  const lost = socket && socket.readyState !== WebSocket.OPEN && socket.readyState !== WebSocket.CONNECTING
  if (lost) priceSocketFun()
  else telling ??= setTimeout(tell, 100)
}
document.addEventListener('visibilitychange', wakeUp)
addEventListener('online', () => {
  // The line may have outlived a short outage, in which pages failed to load.
  if (socket?.readyState === WebSocket.OPEN) passOn(anyChange)
  else wakeUp()
})
// Phones don't notice every outage.
follow('answered', () => retryTime > retries && wakeUp())

function receive(text: string, connection: WebSocket) {
  let message: Message | null
  try {
    message = JSON.parse(text)
  } catch {
    return
  }
  if (message?.type === 'money' || message?.type === 'new_order') passOn('/order/new')
  switch (message?.type) {
    case 'change':
      return passOn(message.path ?? '')
    case 'init':
      return void bind(connection, message.client_id)
    case 'money':
      return void createPlayHandlerFun(message.url, '收到一笔收款')
    case 'new_order':
      return void createPlayHandlerFun(message.url, '您有新的订单')
    case 'notice':
      return showNotice(message.text ?? '', { payload: message.payload })
  }
}

/** Tells the pages in a moment, with what comes along; on a busy day all that has come in five seconds. */
function passOn(path: string) {
  news.add(path)
  telling ??= setTimeout(tell, 100)
}

function tell() {
  telling = undefined
  // A phone in the pocket needs no news before it is taken out.
  if (!news.size || document.visibilityState !== 'visible') return
  const paths = [...news]
  news.clear()
  for (const path of paths) emit('called', path)
  telling = setTimeout(tell, 5000)
}

async function bind(connection: WebSocket, clientId?: string) {
  try {
    await quietly(() => merchantApi.initSocket(clientId))
  } catch (reason) {
    // Nothing comes over a line that isn't bound. The next one has another try.
    if (isUnanswered(reason)) connection.close()
    throw reason
  }
  // Before, while the line was down or the phone asleep, nobody told of changes.
  passOn(anyChange)
}

/** Plays the sound at once, beside others. One that can't be heard is shown instead, so that no announcement is lost. */
async function createPlayHandlerFun(url = '', text: string) {
  try {
    await playSound(new URL(url, `${constant.imgUrl}/`).href)
  } catch (reason) {
    console.error(reason)
    toast(text)
  }
}
