import { onScopeDispose, ref } from 'vue'
import { onHide } from '@/app/usePage'
import { toast } from '@/platform/dialogs'
import { storage } from '@/platform/storage'
import { WSSHOST } from '@/utils/constants'
import { buildWebSocketProtocols, type ChatIdentity, identityFault } from './handshake'

const heartbeatEvery = 30_000
const retryAfter = 3_000
const maxReconnectCount = 5

interface Listener {
  /** The line is open: what was written meanwhile has to be asked for. */
  opened: () => void
  received: (text: string) => void
}

/** The line to one customer, open while the page shows. */
export function useChatSocket({ opened, received }: Listener) {
  let socket: WebSocket | undefined
  let identity: ChatIdentity | undefined
  let reconnectCount = 0
  let heartbeatTimer: ReturnType<typeof setInterval> | undefined
  let reconnectTimer: ReturnType<typeof setTimeout> | undefined
  /** All attempts are used up. */
  const isLost = ref(false)

  function connectWebSocket() {
    // Of a former connection nothing counts any more.
    const former = socket
    socket = undefined
    former?.close()
    clearTimeout(reconnectTimer)
    const connection = new WebSocket(
      `${location.protocol === 'http:' ? 'ws' : 'wss'}://${WSSHOST}/room`,
      buildWebSocketProtocols(identity!, storage.get('token')),
    )
    socket = connection
    connection.onopen = () => {
      if (connection !== socket) return
      reconnectCount = 0
      isLost.value = false
      startHeartbeat()
      opened()
    }
    connection.onmessage = ({ data }) => connection === socket && received(String(data))
    connection.onclose = () => connection === socket && reconnectWebSocket()
  }

  function startHeartbeat() {
    clearInterval(heartbeatTimer)
    heartbeatTimer = setInterval(() => send('*hb*'), heartbeatEvery)
  }

  function reconnectWebSocket() {
    clearInterval(heartbeatTimer)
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

  /** A phone that slept finds its line cut, and needn't wait for the next attempt. */
  function wakeUp() {
    const rests = !socket || isOpen() || socket.readyState === WebSocket.CONNECTING
    if (!rests && identity && document.visibilityState === 'visible') open(identity)
  }
  document.addEventListener('visibilitychange', wakeUp)
  addEventListener('online', wakeUp)

  onHide(disconnectWebSocket)
  onScopeDispose(() => {
    disconnectWebSocket()
    document.removeEventListener('visibilitychange', wakeUp)
    removeEventListener('online', wakeUp)
  })

  return { open, send, isOpen, isLost }
}
