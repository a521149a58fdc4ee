import { existsSync } from 'node:fs'
import { mkdir, readFile, rename, writeFile } from 'node:fs/promises'
import { dirname, join } from 'node:path'
import { createCanvas, loadImage } from '@napi-rs/canvas'
import type { MiddlewareHandler } from 'hono'
import { copyOf, uploadFolder, widths } from './uploads'

let last: Promise<unknown> = Promise.resolve()

/** One after the other: a list asks for dozens at once, and a phone's photo takes up to 200 MB while it is unpacked. */
function oneByOne<Result>(make: () => Promise<Result>): Promise<Result> {
  const mine = last.then(make)
  last = mine.catch(() => undefined)
  return mine
}

/** The file of a smaller copy, made the first time that somebody asks for it. */
async function smallerCopy(name: string, width: number): Promise<string | undefined> {
  const file = copyOf(name, width)
  return existsSync(file) ? file : oneByOne(() => makeCopy(name, width, file))
}

async function makeCopy(name: string, width: number, file: string): Promise<string | undefined> {
  if (existsSync(file)) return file
  const picture = await loadImage(join(uploadFolder, name))
  if (picture.width <= width) return undefined
  const canvas = createCanvas(width, Math.round((picture.height * width) / picture.width))
  canvas.getContext('2d').drawImage(picture, 0, 0, canvas.width, canvas.height)
  await mkdir(dirname(file), { recursive: true })
  // Nobody is to read, and keep for a year, one that is half written.
  await writeFile(`${file}.new`, await canvas.encode('webp', 80))
  await rename(`${file}.new`, file)
  return file
}

/** Pages ask for a picture in the width that they show, as a storage service understands it. */
export const inWidth: MiddlewareHandler = async (c, next) => {
  const asked = Number(/resize,w_(\d+)$/.exec(c.req.query('x-oss-process') ?? '')?.[1])
  const width = widths.find((one) => one >= asked)
  const name = /^\/uploads\/([\w-]+\.(?:jpg|png|webp))$/.exec(c.req.path)?.[1]
  const file = width && name && (await smallerCopy(name, width).catch(() => undefined))
  if (!file) return next()
  c.header('Cache-Control', 'public, max-age=31536000, immutable')
  return c.body(await readFile(file), 200, { 'Content-Type': 'image/webp' })
}
