import { createHash } from 'node:crypto'
import { readFileSync, writeFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { join } from 'node:path'
import { prepareZXingModule, writeBarcode } from 'zxing-wasm/writer'
import { uploadFolder } from './uploads'

// The writer would fetch its program from a public network; it is here already.
const program = createRequire(import.meta.url).resolve('zxing-wasm/writer/zxing_writer.wasm')

/** The code that leads to an address, as a PNG file. */
export async function codePicture(address: string): Promise<Buffer> {
  prepareZXingModule({ overrides: { wasmBinary: new Uint8Array(readFileSync(program)).buffer } })
  const { image, error } = await writeBarcode(address, { format: 'QRCode', scale: 12 })
  if (!image) throw new Error(error)
  return Buffer.from(await image.arrayBuffer())
}

/** Draws the code that leads to an address, and returns the picture's path. */
export async function drawCode(address: string): Promise<string> {
  const file = `${createHash('sha256').update(address).digest('hex').slice(0, 32)}.png`
  writeFileSync(join(uploadFolder, file), await codePicture(address))
  return `/uploads/${file}`
}

/** Where customers pay a shop. */
export const payAddress = (origin: string, shopId: number) => `${origin}/#/pagesShare/pay?store=${shopId}`

/** The code that customers scan to pay this shop. */
export const payCode = (origin: string, shopId: number): Promise<string> => drawCode(payAddress(origin, shopId))
