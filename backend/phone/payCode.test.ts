// @vitest-environment node
import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { basename, join } from 'node:path'
import { expect, it } from 'vitest'
import { prepareZXingModule, readBarcodes } from 'zxing-wasm/reader'
import { payCode } from './payCode'
import { uploadFolder } from './uploads'

it('a phone reads where a shop is paid', async () => {
  const program = createRequire(import.meta.url).resolve('zxing-wasm/reader/zxing_reader.wasm')
  prepareZXingModule({ overrides: { wasmBinary: new Uint8Array(readFileSync(program)).buffer } })
  const picture = readFileSync(join(uploadFolder, basename(await payCode('https://shop.example', 7))))
  const [code] = await readBarcodes(new Uint8Array(picture))
  expect(code?.text).toBe('https://shop.example/#/pagesShare/pay?store=7')
})
