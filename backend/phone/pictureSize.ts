/** A JPEG's size stands behind data of any length: notes of the camera, a small copy of the picture. */
function sizeOfJpeg(bytes: Buffer): number[] {
  for (let at = 2; at + 9 <= bytes.length;) {
    const [start, kind] = [bytes[at]!, bytes[at + 1]!]
    if (start !== 0xff || kind === 0xff || !kind) at += 1
    // These stand alone, without a length.
    else if (kind === 0x01 || (kind >= 0xd0 && kind <= 0xd9)) at += 2
    // The frame's head, whichever way it is packed. The others of this row are tables.
    else if (kind >> 4 === 0xc && ![0xc4, 0xc8, 0xcc].includes(kind)) {
      return [bytes.readUInt16BE(at + 7), bytes.readUInt16BE(at + 5)]
    } else at += 2 + bytes.readUInt16BE(at + 2)
  }
  return []
}

/** Whoever unpacks a GIF makes the screen that it names as large as its first frame needs it. */
function sizeOfGif(bytes: Buffer): number[] {
  const pairAt = (at: number): [number, number] =>
    at + 4 <= bytes.length ? [bytes.readUInt16LE(at), bytes.readUInt16LE(at + 2)] : [0, 0]
  const [width, height] = pairAt(6)
  const colours = bytes[10]! & 0x80 ? 3 * 2 ** ((bytes[10]! & 7) + 1) : 0
  let at = 13 + colours
  // Notes come in blocks, each with its length; an empty one ends them.
  while (bytes[at] === 0x21) {
    for (at += 2; bytes[at]; at += 1 + bytes[at]!);
    at++
  }
  if (bytes[at] !== 0x2c) return [width, height]
  const [[left, top], [wide, high]] = [pairAt(at + 1), pairAt(at + 5)]
  return [Math.max(width, left + wide), Math.max(height, top + high)]
}

/** Its size comes first. What stands before it is passed by when it is unpacked, and would tell another one here. */
const sizeOfPng = (head: Buffer): number[] =>
  head.toString('latin1', 12, 16) === 'IHDR' ? [head.readUInt32BE(16), head.readUInt32BE(20)] : []

function sizeOfWebp(head: Buffer): number[] {
  const kind = head.toString('latin1', 12, 16)
  if (kind === 'VP8X') return [1 + head.readUIntLE(24, 3), 1 + head.readUIntLE(27, 3)]
  if (kind === 'VP8 ') return [head.readUInt16LE(26) % 2 ** 14, head.readUInt16LE(28) % 2 ** 14]
  const both = head.readUInt32LE(21)
  return [1 + (both % 2 ** 14), 1 + (Math.floor(both / 2 ** 14) % 2 ** 14)]
}

/** How many dots a picture has. Its head tells; unpacking a large one takes seconds. What names no size has none. */
export function dotsOf(bytes: Buffer, extension: string): number {
  const head = Buffer.alloc(32)
  bytes.copy(head)
  const sizes: Record<string, () => number[]> = {
    jpg: () => sizeOfJpeg(bytes),
    png: () => sizeOfPng(head),
    gif: () => sizeOfGif(bytes),
    webp: () => sizeOfWebp(head),
  }
  const [width = 0, height = 0] = sizes[extension]?.() ?? []
  return width * height
}
