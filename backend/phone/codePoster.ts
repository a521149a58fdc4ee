import { loadImage } from '@napi-rs/canvas'
import { codePicture } from './payCode'
import { newSheet } from './sheet'

const width = 1000
/** Beside the name. The code brings free space of its own. */
const margin = 80

/**
 * Draws a code with the shop's name, to be printed or sent, and returns the picture's path. With a title it is a sheet of
 * 100 by 150 mm.
 */
export async function drawCodePoster(address: string, shopName: string, title = ''): Promise<string> {
  const height = title ? 1500 : 1160
  const top = title ? 300 : 20
  const { pen, write, keep } = newSheet(width, height)
  if (title) {
    pen.fillStyle = '#09c567'
    pen.fillRect(0, 0, width, 260)
    write(title, 130, 110, '#fff', margin, 'center')
  }
  const side = width - 40
  pen.imageSmoothingEnabled = false
  pen.drawImage(await loadImage(await codePicture(address)), 20, top, side, side)
  write(shopName, (top + side + height) / 2, 76, '#333', margin, 'center')
  return keep()
}
