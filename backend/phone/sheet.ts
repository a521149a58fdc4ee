import { createHash } from 'node:crypto'
import { writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { createCanvas, GlobalFonts } from '@napi-rs/canvas'
import { uploadFolder } from './uploads'

// Machines without Chinese characters would print them as boxes.
GlobalFonts.registerFromPath(join(import.meta.dirname, 'font/NotoSansSC-Bold.woff2'), 'Poster')

/** White paper to draw on, kept as a PNG file: phone albums take no SVG. */
export function newSheet(width: number, height: number) {
  const canvas = createCanvas(width, height)
  const pen = canvas.getContext('2d')
  pen.fillStyle = '#fff'
  pen.fillRect(0, 0, width, height)
  pen.textBaseline = 'middle'

  return {
    pen,

    /** A line from the margin on, or in the middle. A long one is written smaller, so that all of it is there. */
    write(text: string, y: number, size: number, colour: string, margin: number, align: 'left' | 'center' = 'left') {
      pen.font = `${size}px Poster`
      const fitting = Math.min(size, (size * (width - 2 * margin)) / pen.measureText(text).width)
      pen.font = `${fitting}px Poster`
      pen.textAlign = align
      pen.fillStyle = colour
      pen.fillText(text, align === 'left' ? margin : width / 2, y)
    },

    /** Returns the picture's path. */
    keep(): string {
      const picture = canvas.toBuffer('image/png')
      const file = `${createHash('sha256').update(picture).digest('hex').slice(0, 32)}.png`
      writeFileSync(join(uploadFolder, file), picture)
      return `/uploads/${file}`
    },
  }
}
