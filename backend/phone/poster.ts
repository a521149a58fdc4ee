/*
 * Builds an SVG poster as text, with the goods' picture inside it, stores it in the upload folder
 * and returns its path under `/uploads/`. The cover is first turned into a data URL, or into
 * nothing where no usable file is found. The file's name comes from a hash of the finished text,
 * so an unchanged poster lands on the same file again.
 */
import { createHash } from 'node:crypto'
import { existsSync, readFileSync, writeFileSync } from 'node:fs'
import { extname, join, resolve, sep } from 'node:path'
import { html } from 'hono/html'
import { formatPrice } from '../../src/utils/money'
import { pictureKey, uploadFolder } from './uploads'

const ownPictures = resolve(import.meta.dirname, '../../public')
const types: Record<string, string> = {
  '.svg': 'svg+xml',
  '.jpg': 'jpeg',
  '.png': 'png',
  '.gif': 'gif',
  '.webp': 'webp',
}

/** A picture cannot load another one: the goods' own goes into the poster. */
function embedded(cover: string): string {
  const key = pictureKey(cover)
  const folder = key.startsWith('uploads/') ? uploadFolder : ownPictures
  // `uploads/a.png` becomes `a.png` in the upload folder. `resolve` also works out any `..`, so
  // the check below compares the final path.
  const file = resolve(folder, key.replace(/^uploads\//, ''))
  const type = types[extname(file)]
  if (!type || !file.startsWith(folder + sep) || !existsSync(file)) return ''
  return `data:image/${type};base64,${readFileSync(file).toString('base64')}`
}

/** Draws the poster of one goods and returns its path. */
export function drawPoster(goods: { name: string; cover: string; price: number }, shopName: string): string {
  const { name, cover, price } = goods
  // SVG text doesn't wrap: of 15 characters with a limit of 14, 13 stay and `…` follows.
  const line = (text: string, length: number) => (text.length > length ? `${text.slice(0, length - 1)}…` : text)
  const poster = String(html`
    <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 640 900" font-family="sans-serif">
      <rect width="640" height="900" fill="#fff" />
      <image href="${embedded(cover)}" width="640" height="640" preserveAspectRatio="xMidYMid slice" />
      <text x="40" y="716" font-size="40" font-weight="bold" fill="#333">${line(name, 14)}</text>
      <text x="40" y="784" font-size="48" font-weight="bold" fill="#ff2842">¥${formatPrice(price)}</text>
      <text x="40" y="852" font-size="28" fill="#999">${line(shopName, 20)}</text>
    </svg>
  `).trim()
  const file = `${createHash('sha256').update(poster).digest('hex').slice(0, 32)}.svg`
  writeFileSync(join(uploadFolder, file), poster)
  return `/uploads/${file}`
}
