import { existsSync } from 'node:fs'
import { mkdir, readFile, writeFile } from 'node:fs/promises'
import { dirname, join } from 'node:path'
import { createCanvas, loadImage } from '@napi-rs/canvas'
import type { MiddlewareHandler } from 'hono'
import { copyOf, uploadFolder, widths } from './uploads'

/** The file of a smaller copy, made the first time that somebody asks for it. */
async function smallerCopy(name: string, width: number): Promise<string | undefined> {
  const file = copyOf(name, width)
  if (existsSync(file)) return file
  const picture = await loadImage(join(uploadFolder, name))
  if (picture.width <= width) return undefined
  const canvas = createCanvas(width, Math.round((picture.height * width) / picture.width))
  canvas.getContext('2d').drawImage(picture, 0, 0, canvas.width, canvas.height)
  await mkdir(dirname(file), { recursive: true })
  await writeFile(file, await canvas.encode('webp', 80))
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
