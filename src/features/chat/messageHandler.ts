import { pushSocketHost } from '@/utils/constants'

export const MESSAGE_TYPE = Object.freeze({ CART: 1 })

interface Message {
  type?: unknown
  data?: unknown
  source?: unknown
  target?: unknown
}
type Callback<Result> = (type: unknown, data: unknown, source: unknown, target: unknown) => Result

/** One listener for messages of some types. */
export class MessageWatcher {
  static readonly collection = new Map<number, MessageWatcher>()
  private static lastId = 999

  readonly _id = ++MessageWatcher.lastId

  constructor(
    readonly types: unknown[],
    readonly cb: Callback<void>,
    readonly filter?: Callback<boolean>,
  ) {}

  _register() {
    MessageWatcher.collection.set(this._id, this)
  }

  receive({ type, data, source, target }: Message = {}) {
    if (this._isNeedReceiveMessage(type, data, source, target)) this.cb(type, data, source, target)
  }

  _isNeedReceiveMessage: Callback<boolean> = (type, ...rest) => {
    if (!this.types.length) return true
    if (!this.types.some((one) => String(one) === String(type))) return false
    return this.filter ? this.filter(type, ...rest) : true
  }
}

/** Offers a frame to every watcher, the oldest first. */
export function deliver(frame: string) {
  let message: any
  try {
    message = JSON.parse(frame)
  } catch {
    message = frame
  }
  for (const watcher of MessageWatcher.collection.values()) watcher.receive(message ?? undefined)
}

/** Delivers what arrives on a line of its own to who watches for it. */
export function createMessageHandler() {
  let socket: WebSocket | undefined
  let watcher: MessageWatcher | undefined

  function destroy() {
    socket?.close()
    if (watcher) MessageWatcher.collection.delete(watcher._id)
    socket = watcher = undefined
  }

  function watch(type: unknown, cb: Callback<void>, filter?: Callback<boolean>) {
    // One line at a time: a second one would stay open for good.
    destroy()
    socket = new WebSocket(`${location.protocol === 'http:' ? 'ws' : 'wss'}://${pushSocketHost}`)
    socket.onmessage = ({ data }) => deliver(String(data))
    watcher = new MessageWatcher([type], cb, filter)
    watcher._register()
    return watcher
  }

  return { MESSAGE_TYPE, watch, destroy }
}
