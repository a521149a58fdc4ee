/*
 * Keeps icon collections by name in one map for the whole app, with the built-in one registered as
 * "default" from the start.
 */
import { icons, palette } from './collection'

export interface IconCollection {
  /** Each icon's SVG document and the place of its colour in the palette. */
  icons: Record<string, [svg: string, colour: number]>
  currentColor: string
  $_colorPalette: string[]
}

interface IconRegistry {
  getCollection(name?: string): IconCollection
  registerCollection(name: string, source: IconCollection | IconRegistry): void
}

const collections = new Map<string, IconCollection>([['default', { icons, currentColor: '', $_colorPalette: palette }]])

export const SvgIconLib: IconRegistry = {
  getCollection(name = 'default') {
    const found = collections.get(name)
    if (!found) throw new Error(`没有找到名为 ${name} 的图标库。`)
    return found
  },

  registerCollection(name, source) {
    // The first registration of a name wins; later ones are ignored without an error, so "default"
    // can't be replaced.
    if (collections.has(name)) return
    collections.set(name, 'registerCollection' in source ? source.getCollection() : source)
  },
}
