const env = import.meta.env

/** Hosts are settings of the build, without a trailing slash. Unset, the app talks to the host that served it. */
const origin = typeof location === 'undefined' ? '' : location.origin
const apiHost = env?.VITE_API_HOST || `${origin}/api`
const imgHost = env?.VITE_IMAGE_HOST || origin

export const socketApiHost: string = env?.VITE_SOCKET_HOST || (typeof location === 'undefined' ? '' : location.host)
/** The push channel has a port of its own; the local backend keeps it on a path of its one port. */
export const pushSocketHost: string = env?.VITE_SOCKET_HOST ? `${socketApiHost}:8282` : `${socketApiHost}/push`
export const WSSHOST: string = env?.VITE_CHAT_HOST || socketApiHost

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
