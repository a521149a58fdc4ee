// @vitest-environment node
import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { basename, join } from 'node:path'
import { expect, it } from 'vitest'
import { prepareZXingModule, readBarcodes } from 'zxing-wasm/reader'
import { drawCodePoster } from './codePoster'
import { payAddress, payCode } from './payCode'
import { uploadFolder } from './uploads'

// Both pictures must yield the same address: the code alone, and the code drawn onto a sheet with
// a title above it and the shop's name below.
it.each([
  ['code', () => payCode('https://shop.example', 7)],
  ['sheet', () => drawCodePoster(payAddress('https://shop.example', 7), '花漾时光·滨江店', '扫码付款')],
])('a phone reads from the %s where a shop is paid', async (_, draw) => {
  const program = createRequire(import.meta.url).resolve('zxing-wasm/reader/zxing_reader.wasm')
  prepareZXingModule({ overrides: { wasmBinary: new Uint8Array(readFileSync(program)).buffer } })
  // What `payCode` returns is a path like `/uploads/x.png`; only its last part names the file in
  // the upload folder.
  const picture = readFileSync(join(uploadFolder, basename(await draw())))
  const [code] = await readBarcodes(new Uint8Array(picture))
  expect(code?.text).toBe('https://shop.example/#/pagesShare/pay?store=7')
})
