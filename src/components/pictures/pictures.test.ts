/*
 * Checks picture addresses and the refusal of files by size and type.
 */
import { expect, it } from 'vitest'
import { constant } from '@/utils/constants'
import { pictureAddress, refusalOf, uploadLimit } from './pictures'

const host = constant.imgUrl

it.each([
  ['uploads/a.jpg', 0, `${host}/uploads/a.jpg`],
  ['/uploads/a.jpg', 150, `${host}/uploads/a.jpg?x-oss-process=image/resize,w_150`],
  ['https://shop/a.jpg', 800, 'https://shop/a.jpg?x-oss-process=image/resize,w_800'],
  ['', 800, ''],
])('shows "%s", %i wide, from %s', (path, width, address) => expect(pictureAddress(path, width)).toBe(address))

// Exactly the limit still passes. Only the part after the last dot counts, in either case, and a
// name without a dot passes.
it.each([
  ['rose.jpg', uploadLimit, ''],
  ['rose.jpg', uploadLimit + 1, '过滤不能大于1.5m的文件'],
  ['rose.jpg.EXE', 1, '过滤不符合规范文件'],
  ['rose.html', 1, '过滤不符合规范文件'],
  ['rose', 1, ''],
])('%s of %i bytes: "%s"', (name, size, refusal) => expect(refusalOf({ name, size })).toBe(refusal))
