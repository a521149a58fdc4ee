/*
 * Checks the styles that cut an icon out of its sheet, and the sheet's address.
 */
import { expect, it } from 'vitest'
import { constant } from '@/utils/constants'
import { getSpriteSheetUrl, resolveSprite, spriteImageStyle } from './sprite'

// Width 28 scales the 50 by 48 icon by 0.56: height 26.88 rounds to 27, and the 500 wide sheet
// becomes 280, or 2.8rem. A usable height takes precedence: 30 / 48 = 0.625. Unusable sizes fall
// back to width 48.
it.each([
  [28, '', 'width: 0.28rem; height: 0.27rem', 'left: -0.0504rem; top: -0.0224rem; width: 2.8rem; height: 2.8rem'],
  [28, 'tall', 'width: 0.28rem; height: 0.27rem', 'width: 2.8rem; height: 2.8rem'],
  [28, '30', 'width: 0.31rem; height: 0.3rem', 'width: 3.125rem; height: 3.125rem'],
  [-1, 0, 'width: 0.48rem; height: 0.46rem', 'width: 4.8rem; height: 4.8rem'],
  ['big', '', 'width: 0.48rem; height: 0.46rem', 'width: 4.8rem; height: 4.8rem'],
])('cuts an icon out for size %j, height %j', (size, height, outer, inner) => {
  const styles = spriteImageStyle('write', size, '', height)
  expect(styles.outer).toContain(outer)
  expect(styles.inner).toContain(inner)
})

it('draws nothing for what no sheet holds', () => {
  // toString exists on plain objects by inheritance and must not pass for an icon or a sheet.
  for (const [name, sheet] of [
    ['', ''],
    ['nothing', ''],
    ['write', 'other'],
    ['toString', ''],
    ['write', 'toString'],
  ]) {
    expect(resolveSprite(name!, sheet)).toBeUndefined()
    expect(spriteImageStyle(name!, 28, sheet).outer).toBe('')
  }
  expect(getSpriteSheetUrl('other')).toBe('')
})

it('joins the host and the path with one slash', () => {
  const host = constant.imgUrl
  constant.imgUrl = 'https://img.shop/'
  expect(getSpriteSheetUrl()).toBe('https://img.shop/sprite_icon/main_index.webp')
  // The constant is shared, so the host is put back.
  constant.imgUrl = host
})
