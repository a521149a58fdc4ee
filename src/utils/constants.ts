const env = import.meta.env

/** Hosts are settings of the build, without a trailing slash. Unset, the app talks to the host that served it. */
const origin = typeof location === 'undefined' ? '' : location.origin
const apiHost = env?.VITE_API_HOST || `${origin}/api`
const imgHost = env?.VITE_IMAGE_HOST || origin

export const socketApiHost: string = env?.VITE_SOCKET_HOST || (typeof location === 'undefined' ? '' : location.host)
/** The push channel has a port of its own; the local backend keeps it on a path of its one port. */
export const pushSocketHost: string = env?.VITE_SOCKET_HOST ? `${socketApiHost}:8282` : `${socketApiHost}/push`
export const WSSHOST: string = env?.VITE_CHAT_HOST || socketApiHost

/** Films and pictures that explain how payment accounts are opened. */
export const mediaUrl: string = env?.VITE_MEDIA_HOST || imgHost

/** The messaging-platform account of the customer service, to be copied into a search there. */
export const serviceWeChat: string = env?.VITE_SERVICE_WECHAT || 'petalyst'

/** The telephone of the customer service; without one, no page offers to call it. */
export const serviceTelephone: string = env?.VITE_SERVICE_TELEPHONE || ''

/** Where customers see a bill that was sent to them: its id follows. Without one, no bill is sent. */
export const billPage: string = env?.VITE_BILL_PAGE || ''

/** The trade's conference, for which the app sells tickets: its short name, and the whole one with its edition. */
const conferenceName: string = env?.VITE_CONFERENCE_NAME || '花店大会'
export const conference = { name: conferenceName, title: (env?.VITE_CONFERENCE_TITLE as string) || conferenceName }

export const appVersion = { name: '2.6.6', code: 266 }

export const constant = {
  imgUrl: imgHost as string,
  env: 'production',
  hostUrl: apiHost as string,
  formal: apiHost as string,
  source: 'hd' as string,
  firstHost: '',
}

/** The version of the messaging platform's mini-program for which the backend draws posters. */
export const getMiniEnvVersion = () => 'release'
