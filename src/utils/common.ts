import type { Endpoint } from '@/api/endpoint'
import { merchantApi } from '@/api/merchant'
import { constant } from './constants'
import { parse } from './query'

/** Small functions that a page may need one of; most of them once. */

export { checkMobile as verifiPhone } from './check'
export { copyObject as deepCopy } from './collection'
export { getFormatDate } from './date'

/** Sorts, in place, by ascending `level`; equal levels keep their order. */
export function bubbleSort<Row extends { level: number | string }>(rows: Row[]): Row[] | string {
  if (!Array.isArray(rows)) return 'array is not an Array!'
  return rows.sort((a, b) => Number(a.level) - Number(b.level))
}

const agent = () => navigator.userAgent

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

/** The straight line between two coordinates, in kilometres. */
export function calcDistanceFn(lat1: number, lng1: number, lat2: number, lng2: number): number {
  const rad = (degrees: number) => (degrees * Math.PI) / 180
  const half = (from: number, to: number) => Math.sin(rad(to - from) / 2) ** 2
  return (
    2 * 6371 * Math.asin(Math.sqrt(half(lat1, lat2) + Math.cos(rad(lat1)) * Math.cos(rad(lat2)) * half(lng1, lng2)))
  )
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
  if (reply.status !== 'success') throw reply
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
