import { randomUUID } from 'node:crypto'
import { existsSync, mkdirSync, rmSync, writeFileSync } from 'node:fs'
import { join, resolve, sep } from 'node:path'
import type { StoredPicture } from '../../src/records/picture'
import { refuse } from '../on'

export const uploadFolder = resolve(process.env.UPLOADS || join(import.meta.dirname, '../../.data/uploads'))
mkdirSync(uploadFolder, { recursive: true })

/** What a file is shows in its first bytes, whatever its sender calls it. */
const signatures: [extension: string, test: (bytes: Buffer) => boolean][] = [
  ['jpg', (bytes) => bytes.subarray(0, 3).equals(Buffer.from([0xff, 0xd8, 0xff]))],
  ['png', (bytes) => bytes.subarray(1, 4).toString('latin1') === 'PNG'],
  ['gif', (bytes) => bytes.subarray(0, 3).toString('latin1') === 'GIF'],
  ['webp', (bytes) => bytes.subarray(8, 12).toString('latin1') === 'WEBP'],
  ['mp4', (bytes) => bytes.subarray(4, 8).toString('latin1') === 'ftyp'],
]

const limit = 10 * 1024 * 1024

export function keepFile(bytes: Buffer): StoredPicture {
  if (bytes.length > limit) refuse('文件不能超过10M')
  const extension = signatures.find(([, test]) => test(bytes))?.[0] ?? refuse('只能上传图片或视频')
  const name = `${randomUUID()}.${extension}`
  writeFileSync(join(uploadFolder, name), bytes)
  return storedPicture(`uploads/${name}`)
}

/** A picture sent as a data URL, or as its bare base64 text. */
export const keepPicture = (content: string): StoredPicture =>
  keepFile(Buffer.from(content.slice(content.indexOf(',') + 1), 'base64'))

/**
 * The short path under which records keep a picture, from whatever a page sends: an address with host and resizing
 * query, a path, or the short path itself.
 */
export const pictureKey = (address: string): string =>
  address
    .replace(/^https?:\/\/[^/]*/, '')
    .replace(/[?#].*$/, '')
    .replace(/^\/+/, '')

export function storedPicture(shortUrl: string): StoredPicture {
  const url = `/${pictureKey(shortUrl)}`
  return { url, smallUrl: url, bigUrl: url, shortUrl: url.slice(1) }
}

/** Removes an uploaded file. A path that leads anywhere else is refused, however it is written. */
export function removeFile(address: string) {
  const key = pictureKey(address)
  const file = resolve(uploadFolder, key.replace(/^uploads\//, ''))
  if (!key.startsWith('uploads/') || !file.startsWith(uploadFolder + sep)) refuse('文件不存在')
  if (existsSync(file)) rmSync(file)
}
