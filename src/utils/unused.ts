import { CallFailure, type Endpoint } from '@/api/endpoint'
import { merchantApi } from '@/api/merchant'
import { constant } from './constants'
import { calcDistanceFn } from './distance'
import { parse } from './query'

/** What no page needs yet. Whoever needs one moves it beside its like, with its test. */

export { checkMobile as verifiPhone } from './check'
export { getFormatDate } from './date'

/** Sorts, in place, by ascending `level`; equal levels keep their order. */
export function bubbleSort<Row extends { level: number | string }>(rows: Row[]): Row[] | string {
  if (!Array.isArray(rows)) return 'array is not an Array!'
  return rows.sort((a, b) => Number(a.level) - Number(b.level))
}

const agent = () => navigator.userAgent

/** Whether this is a phone or a tablet. */
export const isMobile = () => /iphone|ipad|ipod|ios|android/i.test(agent())

export const isWxBrowser = () => false

/** Whether the page runs in a mini-program of the messaging platform; its web kit knows. */
export function isWxMiniapp(): Promise<boolean> {
  const kit = (window as any).wx?.miniProgram
  if (!/micromessenger/i.test(agent()) || !kit) return Promise.resolve(false)
  return new Promise((answer) => kit.getEnv((env: { miniprogram: boolean }) => answer(env.miniprogram)))
}

/** Now, in milliseconds, on the whole second. */
export const getTimestamp = () => Math.floor(Date.now() / 1000) * 1000

export const getDataTimestamp = (date: string | number | Date = new Date(), inSeconds = false) =>
  inSeconds ? Math.floor(new Date(date).getTime() / 1000) : new Date(date).getTime()

export const getUrlHref = () => constant.formal

/** The address of the page that is open, with this query; false when none is. */
export function getMiniAppUrl(query: Record<string, unknown> = {}, full = false): string | false {
  const route = location.hash.replace(/^#\/?/, '').split('?')[0]
  return route ? `${full ? `${constant.formal}/#/` : ''}${route}${parse(query)}` : false
}

export const loginParmas = (from: Record<string, unknown>) =>
  Object.fromEntries(
    ['owner_user_id', 'share_user_id', 'p_share_user_id', 'f']
      .filter((key) => from[key])
      .map((key) => [key, from[key]]),
  )

const roleTypes = ['普通用户', '装修公司', '材料商', '设计师', '项目经理/工长', '装修工人', '家居顾问']

export const isPersonRoleType = (type: number) => type !== 1 && type !== 2

export const getRoleTypeText = (type: number): string | undefined => roleTypes[type]

export function getRoleTypeId(text: string): number | undefined {
  const type = text === '项目经理' ? 4 : roleTypes.indexOf(text)
  return type < 0 ? undefined : type
}

interface Point {
  lat?: number | string
  latitude?: number | string
  lng?: number | string
  longitude?: number | string
}

/** The delivery fee between two points, or the whole kilometres alone. */
export function calcDistance(from: Point, to: Point, fee: { first: number; add: number }, distanceOnly = false) {
  if (!from || !to) return undefined
  const places = [to.lat ?? to.latitude, to.lng ?? to.longitude, from.lat ?? from.latitude, from.lng ?? from.longitude]
  if (places.some((place) => place === undefined || place === '')) return 0
  const [toLat, toLng, fromLat, fromLng] = places.map(Number) as [number, number, number, number]
  const distance = Math.trunc(calcDistanceFn(toLat, toLng, fromLat, fromLng))
  return distanceOnly ? distance : Math.max(0, distance - fee.first) * fee.add
}

// This form of the upload has its own fields.
const uploadPic: Endpoint = merchantApi.uploadPic

/** Uploads pictures by their content; resolves with their addresses. */
export async function upLoadImg(contents: string[]): Promise<string[]> {
  if (!contents.length) return contents
  const file = contents.length === 1 ? { content: contents[0] } : contents.map((content) => ({ content }))
  const reply = await uploadPic({ file, relative_path: 1 })
  if (reply.status !== 'success') throw new CallFailure(reply)
  return reply.data.image_url.toReversed()
}

/** A temporary address for a picture that is given as a data URL. */
export async function weixinBase64src(dataUrl: string): Promise<string> {
  const [, type, data] = /^data:image\/(\w+);base64,(.*)$/.exec(dataUrl) ?? []
  if (!type || !data) throw new Error('ERROR_BASE64SRC_PARSE')
  const bytes = Uint8Array.from(atob(data), (letter) => letter.charCodeAt(0))
  return URL.createObjectURL(new Blob([bytes], { type: `image/${type}` }))
}

export const getRandomNum = (min: number, max: number) => Math.floor(Math.random() * (max - min + 1)) + min

/** Runs the action once the calls have paused for that long. */
export function debounce<Args extends unknown[]>(action: (...args: Args) => void, wait = 300) {
  let timer: ReturnType<typeof setTimeout> | undefined
  return (...args: Args) => {
    clearTimeout(timer)
    timer = setTimeout(action, wait, ...args)
  }
}

/** A deep copy made through JSON text: dates become texts, functions drop out. */
export function copyObject<T>(value: T): T {
  return (typeof value === 'object' ? JSON.parse(JSON.stringify(value)) : undefined) as T
}

/** Removes, in place, every later record whose `classId` an earlier one has. */
export function unique<T extends { classId: unknown }>(rows: T[]): T[] {
  const seen = new Set<unknown>()
  const kept = rows.filter(({ classId }) => !seen.has(classId) && seen.add(classId))
  rows.splice(0, rows.length, ...kept)
  return rows
}

const cutAddress = (address: string) => {
  const plain = address.split('?')[0]!
  return plain.slice(Math.max(0, plain.indexOf('uploads/')))
}

/** Picture addresses as the backend stores them: from "uploads/" on, without a query. */
export function imgSubstr(address: string): string
export function imgSubstr(address: string[]): string[]
export function imgSubstr(address: string | string[]): string | string[] {
  if (!address?.length) return []
  return Array.isArray(address) ? address.map(cutAddress) : cutAddress(address)
}

export const deepCopy = copyObject

export const isArray = Array.isArray

export const isString = (value: unknown): value is string => typeof value === 'string'

/** Chinese characters, Latin letters and blanks, with middle dots between the parts of a name. */
export const checkName = (text: string): boolean =>
  /^[\u4e00-\u9fa5a-zA-Z ]+(\u00b7[\u4e00-\u9fa5a-zA-Z]+)*$/.test(text)

const length = (value: number | string) => (typeof value === 'number' ? `${value}px` : value)

export const iconStyle = (width: number | string, height = width) => ({ width: length(width), height: length(height) })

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

/** Status codes by name. The backend sends numbers as well as texts: compare with `String(status)`. */

/** The kind of a goods row; the in-bill price change has its own. */
export const COMMODITY_TYPE = { COMMON: '01', CHANGE: '02' } as const

/** The tabs of the stock-warning pages. */
export const STOCK_TYPE = { WARN: '01', MANAGE: '02' } as const

/** Stock-in. */
export const PUT_STATUS = { CONFIRM: '1', DONE: '2', CANCEL: '3' } as const

/** Stock-out. */
export const OUT_STATUS = { CONFIRM: '1', DONE: '2', CANCEL: '3' } as const

export const PURCHASE_ORDER_STATUS = { CONFIRM: '1', UNDIS: '2', DIS: '3', DONE: '4' } as const

/** Stock-taking. */
export const INVENTORY_STATUS = { DRAFT: '1', DONE: '2' } as const

/** Not an order's `status`, which is `OrderStatus` in records/order: these are the tabs of an older list. */
export const ORDER_STATUS = {
  ALL: '0',
  NOPAY: '1',
  UNDIS: '2',
  DIS: '3',
  NOTICE: '4',
  CANCEL: '5',
  DONE: '6',
} as const
