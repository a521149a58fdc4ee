import { constant } from '@/utils/constants'

/** An icon on its sheet, in the sheet's own pixels. */
interface SpriteIcon {
  x: number
  y: number
  w: number
  h: number
}

interface SpriteSheet {
  path: string
  width: number
  height: number
  icons: Record<string, SpriteIcon>
}

const defaultSheet = 'main'

const sheets: Record<string, SpriteSheet> = {
  main: {
    path: '/sprite_icon/main_index.webp',
    width: 500,
    height: 500,
    icons: { write: { x: 9, y: 4, w: 50, h: 48 } },
  },
}

/** Icon name to sheet key. */
const sheetOf = new Map(
  Object.entries(sheets).flatMap(([key, { icons }]) => Object.keys(icons).map((name) => [name, key] as const)),
)

export function resolveSprite(name: string, sheetKey = '') {
  const key = sheetKey || sheetOf.get(name) || defaultSheet
  const sheet = Object.hasOwn(sheets, key) ? sheets[key]! : undefined
  if (!sheet || !Object.hasOwn(sheet.icons, name)) return undefined
  return { key, sheet, icon: sheet.icons[name]! }
}

export function getSpriteSheetUrl(key = defaultSheet): string {
  if (!Object.hasOwn(sheets, key)) return ''
  // A page that came over https may not show pictures that don't.
  const host = constant.imgUrl.replace(/\/$/, '').replace(/^http:/, location.protocol === 'http:' ? 'http:' : 'https:')
  return host + sheets[key]!.path
}

type Size = number | string

const above0 = (size: Size = '') => (Number(size) > 0 ? Number(size) : 0)
/** Units of which the screen is 750 wide. */
const rem = (units: number) => `${+(units / 100).toFixed(4)}rem`

/** The styles of the window, of the sheet behind it and of the sheet's picture; empty for an unknown icon. */
export function spriteImageStyle(name: string, size?: Size, sheetKey?: string, height?: Size) {
  const found = resolveSprite(name, sheetKey)
  if (!found) return { outer: '', inner: '', picture: '' }
  const { sheet, icon } = found
  const scale = above0(height) ? Math.round(above0(height)) / icon.h : (above0(size) || 48) / icon.w
  const shownWidth = above0(height) ? Math.round(icon.w * scale) : above0(size) || 48
  const shownHeight = Math.round(icon.h * scale)
  return {
    outer: `position: relative; overflow: hidden; width: ${rem(shownWidth)}; height: ${rem(shownHeight)}; line-height: 0`,
    inner:
      `position: absolute; left: ${rem(-icon.x * scale)}; top: ${rem(-icon.y * scale)}; ` +
      `width: ${rem(sheet.width * scale)}; height: ${rem(sheet.height * scale)}`,
    picture: 'display: block; width: 100%; height: 100%',
  }
}
