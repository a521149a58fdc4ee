/*
 * Checks the rules of the shared icon registry and how `SvgIcon` finds and draws what is in it.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import SvgIcon from './SvgIcon.vue'
import { SvgIconLib, type IconCollection } from './SvgIconLib'

const { icons, $_colorPalette } = SvgIconLib.getCollection()
const other: IconCollection = { icons: {}, currentColor: '', $_colorPalette: [] }

test('the default collection draws each icon in its one colour of the palette', () => {
  // All fills of a drawing are gathered, so an icon with a second coloured part, or with none,
  // fails as well as one in the wrong colour.
  for (const [svg, colour] of Object.values(icons))
    expect([...svg.matchAll(/ fill="([^"]+)"/g)].map(([, fill]) => fill)).toEqual([$_colorPalette[colour]])
})

test('a name is registered once; a registry stands for its default collection', () => {
  SvgIconLib.registerCollection('default', other)
  expect(SvgIconLib.getCollection().icons).toBe(icons)
  // The spread keeps `registerCollection`, the property by which a registry is told from a plain
  // collection. Its `getCollection` is then asked once, without a name.
  SvgIconLib.registerCollection('shop', { ...SvgIconLib, getCollection: () => other })
  expect(SvgIconLib.getCollection('shop')).toBe(other)
  expect(() => SvgIconLib.getCollection('x')).toThrow('没有找到名为 x 的图标库。')
})

test('icons are found whatever the case of their names; an unknown one draws nothing', async () => {
  const icon = mount(SvgIcon, { props: { icon: 'general-cartFull', width: 16, height: 16 } })
  await flushPromises()
  expect(icon.find('path').exists()).toBe(true)
  await icon.setProps({ icon: 'none' })
  expect(icon.find('path').exists()).toBe(false)
})
