import { join, resolve, sep } from 'node:path'
import { loadImage } from '@napi-rs/canvas'
import { formatPrice } from '../../src/utils/money'
import { newSheet } from './sheet'
import { pictureKey, uploadFolder } from './uploads'

const ownPictures = resolve(import.meta.dirname, '../../public')

/** The goods' own picture, if there is one that can be drawn. */
async function coverPicture(cover: string) {
  const key = pictureKey(cover)
  if (key.endsWith('.mp4')) return undefined
  const folder = key.startsWith('uploads/') ? uploadFolder : ownPictures
  const file = join(folder, key.replace(/^uploads\//, ''))
  return file.startsWith(folder + sep) ? loadImage(file).catch(() => undefined) : undefined
}

const width = 1000
const margin = 60

/** Draws the poster of one goods and returns its path. */
export async function drawGoodsPoster(
  { name, cover, price }: { name: string; cover: string; price: number },
  shopName: string,
): Promise<string> {
  const { pen, write, keep } = newSheet(width, 1400)
  const picture = await coverPicture(cover)
  if (picture) {
    // The middle of it, as a square.
    const side = Math.min(picture.width, picture.height)
    const [left, top] = [(picture.width - side) / 2, (picture.height - side) / 2]
    pen.drawImage(picture, left, top, side, side, 0, 0, width, width)
  }
  write(name, 1095, 64, '#333', margin)
  write(`¥${formatPrice(price)}`, 1210, 76, '#ff2842', margin)
  write(shopName, 1320, 44, '#7a7a7a', margin)
  return keep()
}
