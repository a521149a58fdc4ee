import { createHash } from 'node:crypto'
import { readFileSync, writeFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { join } from 'node:path'
import { prepareZXingModule, writeBarcode } from 'zxing-wasm/writer'
import { uploadFolder } from './uploads'

// The writer would fetch its program from a public network; it is here already.
const program = createRequire(import.meta.url).resolve('zxing-wasm/writer/zxing_writer.wasm')

/** Draws the code that leads to an address, and returns the picture's path. */
export async function drawCode(address: string): Promise<string> {
  const file = `${createHash('sha256').update(address).digest('hex').slice(0, 32)}.png`
  prepareZXingModule({ overrides: { wasmBinary: new Uint8Array(readFileSync(program)).buffer } })
  const { image, error } = await writeBarcode(address, { format: 'QRCode', scale: 12 })
  if (!image) throw new Error(error)
  writeFileSync(join(uploadFolder, file), Buffer.from(await image.arrayBuffer()))
  return `/uploads/${file}`
}

/** The code that customers scan to pay this shop. */
export const payCode = (origin: string, shopId: number): Promise<string> =>
  drawCode(`${origin}/#/pagesShare/pay?store=${shopId}`)
