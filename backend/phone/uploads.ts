import { randomUUID } from 'node:crypto'
import { existsSync, mkdirSync, rmSync, statSync, writeFileSync } from 'node:fs'
import { basename, join, resolve } from 'node:path'
import type { StoredPicture } from '../../src/records/picture'
import { refuse } from '../on'
import { every, type ShopBooks, state, storedForAll } from '../shop'
import { dotsOf } from './pictureSize'

export const uploadFolder = resolve(process.env.UPLOADS || join(import.meta.dirname, '../../.data/uploads'))
mkdirSync(uploadFolder, { recursive: true })

/** What a file is shows in its first bytes, whatever its sender calls it. */
const signatures: [extension: string, start: RegExp][] = [
  ['jpg', /^\xff\xd8\xff/],
  ['png', /^\x89PNG/],
  ['gif', /^GIF/],
  ['webp', /^RIFF.{4}WEBP/s],
  ['heic', /^.{4}ftyp(hei|mif1|msf1)/s],
  ['mp4', /^.{4}ftyp/s],
]

/** Copies are kept in these widths, beside the pictures. */
export const widths = [300, 1000]
export const copyOf = (name: string, width: number) => join(uploadFolder, 'small', `${width}-${name}.webp`)

const fileOf = (key: string) => join(uploadFolder, key.slice('uploads/'.length))

const limit = 10 * 1024 * 1024
/** Whoever unpacks a picture needs time and memory for each, however small the file. Phones take up to 50 million. */
const mostDots = 50 * 1024 * 1024

const mostFiles = 50

/** Files that come at once, and whatever else takes time, are counted by their marks before anybody takes them apart. */
export function countMarks(
  sent: Buffer | string,
  mark: string,
  most = mostFiles,
  msg = `一次最多上传${mostFiles}个文件`,
) {
  let count = 0
  for (let at = sent.indexOf(mark); at >= 0; at = sent.indexOf(mark, at + 1)) {
    if (++count > most) refuse(msg)
  }
}

/** Whose a file is stands in its name; those of guests belong to nobody. */
export const guests = { id: 0 }
const ownPrefix = ({ id }: Pick<ShopBooks, 'id'>) => `uploads/${id}-`

export function keepFile(shop: Pick<ShopBooks, 'id'>, bytes: Buffer): StoredPicture {
  if (bytes.length > limit) refuse('文件不能超过10M')
  const start = bytes.toString('latin1', 0, 12)
  const extension = signatures.find(([, known]) => known.test(start))?.[0] ?? refuse('只能上传图片或视频')
  // Some phones keep their photos so, and no page can show them.
  if (extension === 'heic') refuse('HEIC格式的照片无法显示，请换成JPG再传')
  const dots = dotsOf(bytes, extension)
  if (!dots && extension !== 'mp4') refuse('图片已损坏，请换一张')
  if (dots > mostDots) refuse('图片尺寸太大，请缩小后再传')
  const key = `${ownPrefix(shop)}${randomUUID()}.${extension}`
  // Nobody answers for a guest's picture: it stays only if a record takes it up.
  if (shop === guests) unwanted().push(key)
  const file = fileOf(key)
  try {
    writeFileSync(file, bytes)
  } catch (fault) {
    rmSync(file, { force: true })
    throw fault
  }
  return storedPicture(key)
}

/** A picture sent as a data URL, or as its bare base64 text. */
export const keepPicture = (shop: Pick<ShopBooks, 'id'>, content: string): StoredPicture =>
  keepFile(shop, Buffer.from(content.slice(content.indexOf(',') + 1), 'base64'))

/**
 * The short path under which records keep a picture, from whatever a page sends: an address with host and resizing
 * query, a path, or the short path itself.
 */
export const pictureKey = (address: string): string =>
  address
    .replace(/^https?:\/\/[^/]*/, '')
    .replace(/[?#][^]*/, '')
    .replace(/^\/+/, '')

/** The address of a picture as rows show it. What was uploaded may be as large as a phone takes it. */
export const smallPicture = (url: string): string =>
  /^\/uploads\/[^?]+\.(jpg|png|webp)$/.test(url) ? `${url}?x-oss-process=image/resize,w_300` : url

export function storedPicture(shortUrl: string): StoredPicture {
  const url = `/${pictureKey(shortUrl)}`
  return { url, smallUrl: smallPicture(url), bigUrl: url, shortUrl: url.slice(1) }
}

/** Whether this is a file that the shop has uploaded, however its path is written. */
export function isOwnFile(shop: ShopBooks, address: string): boolean {
  const key = pictureKey(address)
  return key.startsWith(ownPrefix(shop)) && /^uploads\/[\w-]+\.\w+$/.test(key)
}

const unwanted = storedForAll('unwantedFiles', (): string[] => [])

/** Files that are needed no more. They go when the server starts: looking for them in all records takes long. */
export function removeFiles(addresses: string[]) {
  const keys = new Set(addresses.map(pictureKey))
  for (const key of unwanted()) keys.delete(key)
  unwanted().push(...[...keys].filter((key) => existsSync(fileOf(key))))
}

const hour = 3600_000

const isOfGuest = (key: string) => key.startsWith(ownPrefix(guests))

/** A guest may still be filling in the form that a picture is for. */
const isDue = (key: string) =>
  !isOfGuest(key) || Date.now() - (statSync(fileOf(key), { throwIfNoEntry: false })?.mtimeMs ?? 0) >= hour

/**
 * Removes these files, but for those that a record still names: another goods, an old order, a flower in the stock of
 * whoever has bought it here.
 */
export function removeUnwanted(isAsked = isDue) {
  const marked = unwanted().splice(0)
  const keys = marked.filter(isAsked)
  const named = new Set(keys.length ? JSON.stringify(state).match(/uploads\/[\w-]+\.\w+/g) : [])
  for (const key of keys) {
    if (named.has(key)) continue
    const copies = widths.map((width) => copyOf(basename(key), width))
    for (const file of [fileOf(key), ...copies]) rmSync(file, { force: true })
  }
  unwanted().push(...marked.filter((key) => !keys.includes(key)))
}

// Guests could fill the disk long before the next start.
const isGuestsDue = (key: string) => isOfGuest(key) && isDue(key)
every(hour, () => unwanted().some(isGuestsDue) && removeUnwanted(isGuestsDue))
