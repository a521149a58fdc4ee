/**
 * Draws the icon font, the icon pictures and SvgIcon's collection from icon-tables.mjs. The results are committed.
 */
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import pathKit from 'pathkit-wasm/bin/pathkit.js'
import { format, resolveConfig } from 'prettier'
import svg2ttf from 'svg2ttf'
import { compress } from 'wawoff2'
import { collection, font, palette, pictures } from './icon-tables.mjs'

const root = new URL('..', import.meta.url)
const require = createRequire(import.meta.url)
const set = require('@iconify-json/mingcute/icons.json')
const skia = await pathKit({ wasmBinary: readFileSync(require.resolve('pathkit-wasm/bin/pathkit.wasm')) })

function write(path, content) {
  const file = new URL(path, root)
  mkdirSync(new URL('.', file), { recursive: true })
  writeFileSync(file, content)
}

/** The inside of a drawing's SVG, in currentColor. */
function body(drawing) {
  if (drawing.startsWith('own:')) {
    const file = new URL(`glyphs/${drawing.slice(4)}.svg`, import.meta.url)
    // Only the outermost svg tag goes, and the file has to begin with it for the pattern to match.
    // Attributes on that tag are lost, so fills and strokes must stand on the shapes inside.
    return readFileSync(file, 'utf8')
      .replace(/^<svg[^>]*>|<\/svg>\s*$/g, '')
      .trim()
  }
  const icon = set.icons[drawing]
  if (!icon) throw new Error(`No drawing is named ${drawing}`)
  return icon.body
}

// ——— One outline from lines and fillings

const attribute = (tag, name) => tag.match(new RegExp(`\\s${name}="([^"]*)"`))?.[1]

// Skia works to a fixed length: drawn large, lines stay round; written small, an arc takes few curves.
const drawn = 16

/**
 * The nine numbers are a 3 by 3 matrix, row by row. transform changes the path it is called on, so
 * pass a path that nobody else needs at its old size.
 */
const scaled = (path, scale) => path.transform(scale, 0, 0, 0, scale, 0, 0, 0, 1)

/** The drawing as rings of points to be filled, as fonts need it; its grid is 1 wide. */
function outline(drawing, grid = 24) {
  const source = body(drawing)
  const whole = skia.NewPath()
  for (const [tag] of source.matchAll(/<path[^>]*>/g)) {
    const shape = scaled(skia.FromSVGString(attribute(tag, 'd')), drawn)
    // stroke turns its path into the outline of the line, so it works on a copy: the bare shape is
    // still needed for the filling below.
    if (attribute(tag, 'stroke')) whole.op(shape.copy().stroke(pen(tag)), skia.PathOp.UNION)
    if (attribute(tag, 'fill') === 'none') continue
    if (attribute(tag, 'fill-rule') === 'evenodd') shape.setFillType(skia.FillType.EVENODD)
    whole.op(shape, skia.PathOp.UNION)
  }
  if (whole.equals(skia.NewPath())) throw new Error(`${drawing} has no path`)
  const angle = (Number(source.match(/rotate\((-?\d+) 12 12\)/)?.[1] ?? 0) * Math.PI) / 180
  const [cos, sin, centre] = [Math.cos(angle), Math.sin(angle), 12 * drawn]
  // Turns about the grid's middle, 12 × 16 = 192: the third and sixth numbers bring that point
  // back to itself. Without a rotate in the source the angle is 0 and nothing moves.
  whole.transform(cos, -sin, centre * (1 - cos + sin), sin, cos, centre * (1 - sin - cos), 0, 0, 1)
  // A point at 12 was drawn at 192; divided by 16 and by 24 it ends at 0.5.
  return wound(readRings(scaled(whole, 1 / drawn / grid).toSVGString()))
}

const pen = (tag) => ({
  width: Number(attribute(tag, 'stroke-width') ?? 1) * drawn,
  cap: attribute(tag, 'stroke-linecap') === 'round' ? skia.StrokeCap.ROUND : skia.StrokeCap.BUTT,
  join: attribute(tag, 'stroke-linejoin') === 'round' ? skia.StrokeJoin.ROUND : skia.StrokeJoin.MITER,
})

/** A ring is a list of segments, a segment the points that its command names. */
function readRings(d) {
  const rings = []
  // "M0 0Q1 2 3 4Z" becomes [[[0, 0]], [[1, 2], [3, 4]]]. Z is dropped, since a filled ring closes
  // by itself and pathText writes it again.
  for (const [, verb, list] of d.matchAll(/([MLQC])([^MLQCZ]*)/g)) {
    const numbers = list
      .trim()
      .split(/[\s,]+/)
      .map(Number)
    if (verb === 'M') rings.push([])
    rings.at(-1).push(numbers.flatMap((x, i) => (i % 2 ? [] : [[x, numbers[i + 1]]])))
  }
  return rings
}

/** Fonts tell a hole by its direction: every ring runs against the one around it. */
function wound(rings) {
  const corners = rings.map((ring) => ring.flat())
  // Twice the signed area; at(-1) joins the first point to the last. The square 0,0 1,0 1,1 0,1
  // gives -2, so as an outer ring it is reversed.
  const area = (ring) => ring.reduce((sum, [x, y], i) => sum + x * ring.at(i - 1)[1] - ring.at(i - 1)[0] * y, 0)
  const holds = (ring, [x, y]) =>
    ring.reduce((inside, [ax, ay], i) => {
      const [bx, by] = ring.at(i - 1)
      // Flips for each edge crossed on the way to the right, so an odd count means inside. The
      // first test also keeps out flat edges, for which by - ay would be zero.
      return ay > y !== by > y && x < ((bx - ax) * (y - ay)) / (by - ay) + ax ? !inside : inside
    }, false)
  return rings.map((ring, index) => {
    // The rings come out of a union and don't cross, so one point tells what surrounds a ring.
    // Depth 0 is an outer ring, 1 a hole, 2 an island in the hole.
    const depth = corners.filter((other, i) => i !== index && holds(other, corners[index][0])).length
    return area(corners[index]) > 0 === (depth % 2 === 0) ? ring : reversed(ring)
  })
}

function reversed(ring) {
  // A curve's middle points must stay between the same ends: [[A], [B], [q, C]] becomes [[C], [q,
  // B], [A]].
  const points = ring.flat().reverse()
  const segments = [[points.shift()]]
  for (const { length } of ring.slice(1).reverse()) segments.push(points.splice(0, length))
  return segments
}

function pathText(rings, place) {
  const segment = (points, i) =>
    (i ? ['L', 'Q', 'C'][points.length - 1] : 'M') + points.map((p) => place(...p).join(' ')).join(' ')
  return rings.map((ring) => `${ring.map(segment).join('')}Z`).join('')
}

// ——— The font

const em = 1024
const descent = 128

function glyph([name, code, drawing]) {
  // Fonts count y upwards from the baseline: the drawing's top, y 0, lands at 896 and its bottom,
  // y 1, at -128.
  const d = pathText(outline(drawing), (x, y) => [Math.round(x * em), Math.round(em - descent - y * em)])
  return `<glyph glyph-name="${name}" unicode="&#x${code};" horiz-adv-x="${em}" d="${d}"/>`
}

const svgFont = `<svg xmlns="http://www.w3.org/2000/svg"><defs><font id="iconfont" horiz-adv-x="${em}">
<font-face font-family="iconfont" units-per-em="${em}" ascent="${em - descent}" descent="-${descent}"/>
<missing-glyph horiz-adv-x="${em}"/>${font.map(glyph).join('\n')}</font></defs></svg>`
// A fixed time keeps the file the same from build to build.
write('public/iconfont/iconfont.woff2', await compress(svg2ttf(svgFont, { ts: 0 }).buffer))

write(
  'src/app/styles/iconfont.css',
  `/* Made by scripts/build-icons.mjs. */
@font-face {
  font-family: iconfont;
  src: url('/iconfont/iconfont.woff2') format('woff2');
  font-display: block;
}

.iconfont {
  display: inline-block;
  vertical-align: middle;
  font: normal 0.16rem / 1 iconfont;
  font-family: iconfont !important;
  -webkit-font-smoothing: antialiased;
  -moz-osx-font-smoothing: grayscale;
}

${font.map(([name, code]) => `.${name}::before {\n  content: '\\${code}';\n}`).join('\n')}
`,
)

// ——— The pictures

for (const [name, drawing, colour] of pictures) {
  const single = /-(line|fill)$/.test(drawing)
  // A name without an ending stands for two drawings: the filling at a fifth of its strength
  // beneath, the line on top.
  const inside = single ? body(drawing) : `<g opacity=".2">${body(`${drawing}-fill`)}</g>${body(`${drawing}-line`)}`
  const coloured = inside.replaceAll('currentColor', colour)
  write(
    `public/static/icons/${name}.svg`,
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 24 24">${coloured}</svg>\n`,
  )
}

// ——— The collection

function entry([name, drawing, colour, { grid = [1024, 1024], size = [1024, 1024], paint = '' } = {}]) {
  const [width, height] = grid
  // A drawing of our own may fill a grid that is no square.
  const fits = drawing === 'own:huolala'
  // The drawing keeps its proportions within the shorter side and is centred across: a grid of 200
  // by 100 gives side 100 and left 50.
  const side = fits ? width : Math.min(width, height)
  const short = (value) => Number(value.toFixed(side < 100 ? 2 : 0))
  const left = (width - side) / 2
  const d = pathText(outline(drawing, fits ? width : 24), (x, y) => [short(left + x * side), short(y * side)])
  // Only undefined brings in the default size; null in the table leaves out class, width and
  // height.
  const nominal = size ? ` class="icon" width="${size[0]}" height="${size[1]}"` : ''
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${grid.join(' ')}"${nominal}><path fill="${palette[colour]}" ${paint}${paint && ' '}d="${d}"/></svg>`
  return `'${name}': ['${svg}', ${colour}]`
}

const module = `/** Made by scripts/build-icons.mjs: each icon's drawing and the place of its colour in the palette. */
export const palette = ${JSON.stringify(palette)}

export const icons: Record<string, [svg: string, colour: number]> = {${collection.map(entry).join(',')}}
`
/**
 * Prettier searches for its settings upwards from this path, as format itself is given only text.
 */
const collectionFile = new URL('src/components/icons/collection.ts', root)
write(
  'src/components/icons/collection.ts',
  await format(module, { ...(await resolveConfig(collectionFile)), parser: 'typescript' }),
)
