import { BarcodeDetector, prepareZXingModule } from 'barcode-detector/ponyfill'
import wasm from 'zxing-wasm/reader/zxing_reader.wasm?url'

// The reader would fetch its program from a public network; the app brings it along.
prepareZXingModule({ overrides: { locateFile: (path: string) => (path.endsWith('.wasm') ? wasm : path) } })

const detector = new BarcodeDetector({
  formats: ['qr_code', 'data_matrix', 'code_128', 'code_39', 'ean_13', 'ean_8', 'upc_a', 'itf', 'codabar'],
})

/** The text of the first code in a picture, or empty. */
export async function readCode(picture: ImageBitmapSource): Promise<string> {
  const [found] = await detector.detect(picture)
  return found?.rawValue ?? ''
}
