import { createHash } from 'node:crypto'
import { writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { createCanvas, GlobalFonts, loadImage } from '@napi-rs/canvas'
import { codePicture } from './payCode'
import { uploadFolder } from './uploads'

// Machines without Chinese characters would print the name as boxes.
GlobalFonts.registerFromPath(join(import.meta.dirname, 'font/NotoSansSC-Bold.woff2'), 'Poster')

const width = 1000
/** Beside the name. The code brings free space of its own. */
const margin = 80

/**
 * Draws a code with the shop's name, to be printed or sent, and returns the picture's path. With a title it is a sheet of
 * 100 by 150 mm.
 */
export async function drawCodePoster(address: string, shopName: string, title = ''): Promise<string> {
  const height = title ? 1500 : 1160
  const top = title ? 300 : 20
  const canvas = createCanvas(width, height)
  const pen = canvas.getContext('2d')
  pen.fillStyle = '#fff'
  pen.fillRect(0, 0, width, height)
  pen.textAlign = 'center'
  pen.textBaseline = 'middle'

  /** A long line is written smaller, so that all of it is there. */
  function write(text: string, y: number, size: number, colour: string) {
    pen.font = `${size}px Poster`
    const fitting = Math.min(size, (size * (width - 2 * margin)) / pen.measureText(text).width)
    pen.font = `${fitting}px Poster`
    pen.fillStyle = colour
    pen.fillText(text, width / 2, y)
  }

  if (title) {
    pen.fillStyle = '#09c567'
    pen.fillRect(0, 0, width, 260)
    write(title, 130, 110, '#fff')
  }
  const side = width - 40
  pen.imageSmoothingEnabled = false
  pen.drawImage(await loadImage(await codePicture(address)), 20, top, side, side)
  write(shopName, (top + side + height) / 2, 76, '#333')

  const file = `${createHash('sha256').update([address, shopName, title].join('\n')).digest('hex').slice(0, 32)}.png`
  writeFileSync(join(uploadFolder, file), canvas.toBuffer('image/png'))
  return `/uploads/${file}`
}
