// @vitest-environment node
import { createCanvas } from '@napi-rs/canvas'
import { expect, it } from 'vitest'
import { dotsOf } from './pictureSize'

/** A WebP file of the picture's own part alone, as most programs write it. */
function bare(webp: Buffer): Buffer {
  const start = webp.indexOf(/VP8[ L]/.exec(webp.toString('latin1', 16))![0], 16, 'latin1')
  return Buffer.concat([webp.subarray(0, 12), webp.subarray(start)])
}

it('reads how large a picture is from the head of its file', async () => {
  const canvas = createCanvas(300, 70)
  const [lossy, exact] = [await canvas.encode('webp', 80), await canvas.encode('webp', 100)]
  const pictures: [string, Buffer][] = [
    ['png', await canvas.encode('png')],
    ['jpg', await canvas.encode('jpeg')],
    ['gif', await canvas.encode('gif')],
    ['webp', lossy],
    ['webp', bare(lossy)],
    ['webp', bare(exact)],
  ]
  for (const [extension, picture] of pictures) expect(dotsOf(picture, extension), extension).toBe(300 * 70)
  expect(dotsOf(Buffer.from([0xff, 0xd8, 0xff, 0xe0]), 'jpg')).toBe(0)

  // A mark without a length before the head, and a frame that is larger than the screen, or stands beside it.
  const [png, jpeg, gif] = [pictures[0]![1], pictures[1]![1], Buffer.from(pictures[2]![1])]
  const marked = Buffer.concat([jpeg.subarray(0, 2), Buffer.from([0xff, 0x01]), jpeg.subarray(2)])
  expect(dotsOf(marked, 'jpg')).toBe(300 * 70)
  gif.writeUInt32LE(0x0001_0001, 6)
  expect(dotsOf(gif, 'gif')).toBe(300 * 70)
  const frame = gif.indexOf(Buffer.from([0x2c, 0, 0, 0, 0, 300 % 256, 1]))
  gif.writeUInt16LE(1000, frame + 1)
  expect(dotsOf(gif, 'gif')).toBe(1300 * 70)

  // Whoever unpacks it passes by a part that stands before the head.
  const part = Buffer.from('\0\0\0\x08zzZz\0\0\0\x01\0\0\0\x01\0\0\0\0', 'latin1')
  expect(dotsOf(Buffer.concat([png.subarray(0, 8), part, png.subarray(8)]), 'png')).toBe(0)
})
