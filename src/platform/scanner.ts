import { toast } from './dialogs'
import { openOverlay } from './overlay'
import { askPermission } from './permissions'
import { isNative } from './shell'

/**
 * Reads a barcode or QR code with the camera; the text can be typed as well. Empty when the user closed the scanner.
 *
 *   const code = await scanCode({ title: '扫描付款码' })
 *   if (code) …
 */
export async function scanCode({ title = '扫一扫' } = {}): Promise<string> {
  try {
    const { default: Scanner } = await import('./Scanner.vue')
    const allowed = !isNative || (await askPermission('camera'))
    return (await openOverlay<string>(Scanner, { title, allowed })) ?? ''
  } catch (reason) {
    console.error(reason)
    toast('扫码打不开，请稍后重试')
    return ''
  }
}
