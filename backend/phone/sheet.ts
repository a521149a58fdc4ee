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

  /** The text in so many lines, and the size at which they have room: as wide as the sheet, two full lines high. */
  function inLines(text: string, count: number, size: number, room: number) {
    const letters = [...text]
    const length = Math.ceil(letters.length / count)
    const lines = Array.from({ length: count }, (_, at) => letters.slice(at * length, (at + 1) * length).join(''))
    pen.font = `${size}px Poster`
    const widest = Math.max(...lines.map((line) => pen.measureText(line).width))
    return { lines, fitting: Math.min(size, (size * room) / widest, (2 * size) / count) }
  }

  return {
    pen,

    /**
     * Text from the margin on, or in the middle. All of a long one is there: written a little smaller, or in as many
     * lines as make it readable.
     */
    write(text: string, y: number, size: number, colour: string, margin: number, align: 'left' | 'center' = 'left') {
      const ways = [1, 2, 3, 4].map((count) => inLines(text, count, size, width - 2 * margin))
      const largest = Math.max(...ways.map(({ fitting }) => fitting))
      const { lines, fitting } = ways.find((way) => way.fitting >= Math.min(largest, 0.7 * size))!
      pen.font = `${fitting}px Poster`
      pen.textAlign = align
      pen.fillStyle = colour
      for (const [at, line] of lines.entries()) {
        const below = (at - (lines.length - 1) / 2) * 1.15 * fitting
        pen.fillText(line, align === 'left' ? margin : width / 2, y + below)
      }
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
