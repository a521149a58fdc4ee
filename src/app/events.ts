import mitt from 'mitt'
import { onScopeDispose } from 'vue'

/** The events that pages send each other. A room adds its own here. */
export type Events = {
  /** An order has changed: its new state, as far as the sender knows it. */
  updateOrderStatus: { id: string | number; status?: number; sendStatus?: number }
  /**
   * The backend has changed something, for this phone or a colleague's: the path of the call. News from the push channel
   * reads "/order/new", and "/day/new" says that "今天" is another day.
   */
  called: string
  /** The backend has refused a change: its path. A colleague may have been quicker than what the pages show. */
  refused: string
  /** Nobody knows whether a change has arrived: its path. */
  lost: string
  /** The backend has answered something: the line stands. */
  answered: void
  /** Somebody is signed in: 1 by the stored login, with nothing typed. */
  login: 0 | 1
  /** The backend has ended the login. */
  loginEnded: void
  /** The whole program is about to be loaded again: for somebody else, for another shop or for nobody. */
  restart: void
  /** A code scanned by a handset's own scanner. */
  listenGetScanCode: string
}

/** As the path of a call: nobody knows what has been changed meanwhile. */
export const anyChange = '/any/change'

/** Whether a call to this path may have changed what these areas of the backend show. */
export const concerns = (path: string, areas: Set<string>): boolean =>
  areas.has(path.split('/')[1]!) || (path === anyChange && areas.size > 0)

const channel = mitt<Events>()

export const emit = channel.emit
/** Listens for as long as the app runs. */
export const follow = channel.on

/** Listens for as long as the component lives. */
export function listen<Name extends keyof Events>(name: Name, handler: (event: Events[Name]) => void) {
  channel.on(name, handler)
  onScopeDispose(() => channel.off(name, handler))
}
