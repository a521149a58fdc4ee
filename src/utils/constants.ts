const env = import.meta.env

/** Hosts are settings of the build, without a trailing slash. Unset, the app talks to the host that served it. */
const origin = typeof location === 'undefined' ? '' : location.origin
const apiHost = env?.VITE_API_HOST || `${origin}/api`
const imgHost = env?.VITE_IMAGE_HOST || origin

export const socketApiHost: string = env?.VITE_SOCKET_HOST || (typeof location === 'undefined' ? '' : location.host)
/** The push channel has a port of its own; the local backend keeps it on a path of its one port. */
export const pushSocketHost: string = env?.VITE_SOCKET_HOST ? `${socketApiHost}:8282` : `${socketApiHost}/push`
export const WSSHOST: string = env?.VITE_CHAT_HOST || socketApiHost

/** The messaging-platform account of the customer service, to be copied into a search there. */
export const serviceWeChat: string = env?.VITE_SERVICE_WECHAT || 'petalyst'

export const appVersion = { name: '2.6.6', code: 266 }

export const constant = {
  imgUrl: imgHost as string,
  env: 'production',
  hostUrl: apiHost as string,
  formal: apiHost as string,
  source: 'hd' as string,
  firstHost: '',
}

interface Entry {
  label: string
  value: number
}

const table = (...labels: [number, string][]): Entry[] => labels.map(([value, label]) => ({ label, value }))

const tables = {
  INVITE_STATUS: table([0, '待下单'], [1, '待兑奖'], [2, '已完成']),
  COUPON_STATUS: table([0, '未使用'], [1, '已使用'], [2, '过期,失效']),
  PROXY_STATUS: table([0, '审核中'], [1, '试用中'], [2, '审核未通过'], [3, '已付费'], [4, '已到期']),
  ORDER_STATUS: table([1, '待付款'], [2, '待发货'], [3, '配送中'], [4, '已完成'], [5, '已取消']),
  SEND_STATUS: table([0, '待接单'], [1, '已接单']),
}

export type ConstantTable = keyof typeof tables

export function getDefined(name: ConstantTable): Entry[] {
  if (!Object.hasOwn(tables, name)) throw new Error(`constant dosen't find ${name}`)
  return tables[name]
}

export const getDefinedCopy = (name: ConstantTable): Entry[] => structuredClone(getDefined(name))

export const constMapToArray = getDefined

export function getDefinedValue(name: ConstantTable, value: string | number, field: keyof Entry = 'value') {
  return getDefined(name).find((entry) => String(entry[field]) === String(value)) ?? {}
}

/** The label of a status number, for views. */
export function constFilter(value: string | number, name: ConstantTable): string | undefined {
  return getDefined(name).find((entry) => String(entry.value) === String(value))?.label
}

/** The version of the messaging platform's mini-program for which the backend draws posters. */
export const getMiniEnvVersion = () => 'release'
