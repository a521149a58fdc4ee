import { onScopeDispose, ref } from 'vue'
import { onHide } from '@/app/usePage'
import { toast } from '@/platform/dialogs'
import { storage } from '@/platform/storage'
import { WSSHOST } from '@/utils/constants'
import { buildWebSocketProtocols, type ChatIdentity, identityFault } from './handshake'

const heartbeat = '*hb*'
const heartbeatEvery = 30_000
const retryAfter = 3_000
const maxReconnectCount = 5
/** So long a line may take to open, or to answer. */
const patience = 10_000
/** The backend knows no such conversation, or not this login. */
const refused = 1008

interface Listener {
  /** The line is open: what was written meanwhile has to be asked for. */
  opened: () => void
  received: (text: string) => void
}

/** The line to one customer, open while the page shows. */
export function useChatSocket({ opened, received }: Listener) {
  let socket: WebSocket | undefined
  /** Who talks, while the page shows. */
  let identity: ChatIdentity | undefined
  let reconnectCount = 0
  let heartbeatTimer: ReturnType<typeof setInterval> | undefined
  let reconnectTimer: ReturnType<typeof setTimeout> | undefined
  let silenceTimer: ReturnType<typeof setTimeout> | undefined
  /** Only of a backend that answers heartbeats can silence tell anything. */
  let answers = false
  /** All attempts are used up. */
  const isLost = ref(false)

  function connectWebSocket() {
    // Of a former connection nothing counts any more.
    disconnectWebSocket()
    const connection = new WebSocket(
      `${location.protocol === 'http:' ? 'ws' : 'wss'}://${WSSHOST}/room`,
      buildWebSocketProtocols(identity!, storage.get('token')),
    )
    socket = connection
    expectAnswer()
    connection.onopen = () => {
      if (connection !== socket) return
      heard()
      reconnectCount = 0
      isLost.value = false
      heartbeatTimer = setInterval(beat, heartbeatEvery)
      beat()
      opened()
    }
    connection.onmessage = ({ data }) => {
      if (connection !== socket) return
      if (data !== heartbeat) return received(String(data))
      heard()
      answers = true
    }
    connection.onclose = ({ code }) => {
      if (connection !== socket) return
      if (code === refused) reconnectCount = maxReconnectCount
      reconnectWebSocket()
    }
  }

  function heard() {
    clearTimeout(silenceTimer)
    silenceTimer = undefined
  }

  /** A line that was cut may look open for minutes. */
  function expectAnswer() {
    silenceTimer ??= setTimeout(reconnectWebSocket, patience)
  }

  function beat() {
    if (send(heartbeat) && answers) expectAnswer()
  }

  function reconnectWebSocket() {
    disconnectWebSocket()
    if (reconnectCount >= maxReconnectCount) {
      isLost.value = true
      return toast('连接失败，请检查网络', 3000)
    }
    reconnectCount++
    reconnectTimer = setTimeout(connectWebSocket, retryAfter)
  }

  /** Opens the line, or opens it anew: whoever comes back has all attempts again. */
  function open(as: ChatIdentity) {
    const fault = identityFault(as)
    if (fault) return toast(fault)
    identity = as
    reconnectCount = 0
    isLost.value = false
    connectWebSocket()
  }

  function disconnectWebSocket() {
    clearInterval(heartbeatTimer)
    clearTimeout(reconnectTimer)
    heard()
    const open = socket
    socket = undefined
    open?.close()
  }

  const isOpen = () => socket?.readyState === WebSocket.OPEN

  /** Says whether it has left. */
  function send(text: string): boolean {
    if (!isOpen()) return false
    socket!.send(text)
    return true
  }

  /** Says whether there is a line; whether it still leads anywhere, the heartbeat behind the message finds out. */
  function sendMessage(text: string): boolean {
    const sent = send(text)
    if (sent) beat()
    return sent
  }

  /** What arrives at a phone that was put away counts as unread. Taken up again, it needn't wait for the next attempt. */
  function followPhone() {
    if (!identity) return
    if (document.visibilityState === 'hidden') disconnectWebSocket()
    else if (!isOpen()) open(identity)
  }
  document.addEventListener('visibilitychange', followPhone)
  addEventListener('online', followPhone)

  function leave() {
    identity = undefined
    disconnectWebSocket()
  }
  onHide(leave)
  onScopeDispose(() => {
    leave()
    document.removeEventListener('visibilitychange', followPhone)
    removeEventListener('online', followPhone)
  })

  return { open, sendMessage, isOpen, isLost }
}
