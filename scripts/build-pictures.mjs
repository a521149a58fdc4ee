/**
 * Draws the fixed pictures that pages name, under public/ at the paths they name. Needs Chromium, ffmpeg and the font
 * Noto Sans CJK. The results are committed; `npx tsx scripts/build-pictures.mjs icon/` draws only those paths.
 */
import { execFileSync } from 'node:child_process'
import { mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { tmpdir } from 'node:os'
import { dirname, join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { prepareZXingModule, writeBarcode } from 'zxing-wasm/writer'
import { openDrawingBoard } from './drawing.mjs'
import * as f from './flowers.mjs'

const root = fileURLToPath(new URL('../public/', import.meta.url))
const require = createRequire(import.meta.url)
const { icons } = require('@iconify-json/mingcute/icons.json')
// Has to run before writeBarcode is called below. A Buffer can be a view into memory shared with
// others, so the copy into a new Uint8Array makes sure that .buffer holds the file's bytes alone.
prepareZXingModule({
  overrides: {
    wasmBinary: new Uint8Array(readFileSync(require.resolve('zxing-wasm/writer/zxing_writer.wasm'))).buffer,
  },
})

// ——— What the pictures are made of

const green = '#09c567'
const pale = '#e4f8ed'
const red = '#ff2842'

/**
 * x and y are the top left corner here, while dot, icon and mark take the centre.
 */
const box = (x, y, width, height, fill, corner = 0) =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="${corner}" fill="${fill}"/>`
const dot = (x, y, r, fill) => `<circle cx="${x}" cy="${y}" r="${r}" fill="${fill}"/>`
/**
 * Only defines the gradient; a shape has to ask for it with url(#id). The turn is in degrees
 * within the shape's own box: 0 runs left to right, the default 90 top to bottom. The drawings use
 * the id g, so each has room for one gradient.
 */
const shade = (id, from, to, turn = 90) =>
  `<linearGradient id="${id}" gradientTransform="rotate(${turn})"><stop stop-color="${from}"/><stop offset="1" stop-color="${to}"/></linearGradient>`
/**
 * The opacity is set on the group, not on each shape, so overlapping shapes fade as one and don't
 * show through each other.
 */
const faded = (opacity, ...inside) => `<g opacity="${opacity}">${inside.join('')}</g>`
/**
 * y is the baseline, so words that should look centred need a y below the middle: the number in a
 * claim panel has y + 62 on a dot at y + 50. The words go into the markup as they are, so an
 * ampersand or an angle bracket would have to be escaped first.
 */
const text = (x, y, size, words, fill = '#fff', anchor = 'middle') =>
  `<text x="${x}" y="${y}" font-size="${size}" font-weight="700" fill="${fill}" text-anchor="${anchor}" font-family="Noto Sans CJK SC">${words}</text>`

/** An icon of the app's set, `size` wide around a point. */
const icon = (name, x, y, size, colour) =>
  `<g transform="translate(${x - size / 2} ${y - size / 2}) scale(${size / 24})" color="${colour}">${icons[name].body}</g>`

/**
 * Without its svg tags the logo can sit inside another drawing. mark places it whole, and the
 * frames of the loading picture cut it into petals.
 */
const logo = readFileSync(join(root, 'static/logo.svg'), 'utf8').replace(/<\/?svg[^>]*>/g, '')
/**
 * The logo's grid is taken as 100 wide: mark(48, 48, 80) moves it by 8 and scales it by 0.8, so it
 * spans 8 to 88 with its middle on 48.
 */
const mark = (x, y, size) =>
  `<g transform="translate(${x - size / 2} ${y - size / 2}) scale(${size / 100})">${logo}</g>`

/** A loose meadow of flower heads: x, y, size. */
const heads = [
  f.rose(f.pink),
  f.daisy(f.white),
  f.eustoma(f.blush),
  f.rose(f.champagne),
  f.peony(f.white),
  f.lily(f.pink),
]
/**
 * The leaves of all places are laid down before the first head, so no leaf covers a neighbour's
 * flower. x doubles as a turn, which makes the flowers differ from each other yet come out the
 * same on each run. Heads are dealt in the order of the list, and a seventh place would start
 * again with the first.
 */
const meadow = (...places) =>
  places
    .map(([x, y, size]) =>
      [-70, 20, 140].map((turn) => f.at(x, y, f.at(0, -size * 0.32, f.lance(f.leaf), 0, size / 70), turn + x)).join(''),
    )
    .join('') + places.map(([x, y, size], i) => f.at(x, y, heads[i % heads.length], x, size / 100)).join('')

// ——— The pictures: path, width, height, markup

const tab = (name) => f.svg(96, 96, icon(name, 48, 48, 88, name.endsWith('fill') ? green : '#444'))
/**
 * The key goes into the file's name, the value is an icon without its ending. The pictures table
 * adds -line and -fill, so the icon set must have both.
 */
const tabs = { shop: 'store-2', order: 'clipboard', customer: 'group-2', my: 'user-3' }

/**
 * Dark and light for each level. The position gives the number, both in the picture and in the
 * file name: the first pair makes grade/1.png. All pairs get a badge and the first five a medal
 * too, so a pair put in the middle renumbers those after it.
 */
const levels = [
  ['#b9814f', '#e2b184'],
  ['#8b98a8', '#c3cdd8'],
  ['#e0a100', '#ffd45c'],
  ['#2b8fd6', '#7cc7f5'],
  ['#7a4fd0', '#b795f5'],
  ['#d6336c', '#f78fb3'],
  ['#333a45', '#6c7686'],
  ['#0b8f5a', '#4fd39b'],
  ['#8a1c3b', '#d9718f'],
]

/**
 * shade gets the light colour first, so the medal is brightest at the top. The rim is 6 wide and
 * half of it falls outside the path, within the margin of 6 that the path leaves above and below.
 */
const medal = ([dark, light], level) =>
  f.svg(
    160,
    160,
    shade('g', light, dark),
    `<path fill="url(#g)" d="M80 6L143 42V118L80 154L17 118V42Z" stroke="${dark}" stroke-width="6" stroke-linejoin="round"/>`,
    icon('vip-2-fill', 80, 62, 68, '#fff'),
    text(80, 130, 44, level),
  )

const badge = ([dark, light], level) =>
  f.svg(
    208,
    84,
    shade('g', light, dark, 20),
    box(2, 2, 204, 80, 'url(#g)', 40),
    icon('vip-2-fill', 54, 40, 56, '#fff'),
    text(138, 57, 42, `VIP${level}`),
  )

/**
 * Measures everything from the card's top left corner and returns bare markup to be put inside a
 * drawing. The flower's 78 is half of the card's width of 156.
 */
const card = (x, y, head, name, price) =>
  [
    box(x, y, 156, 190, '#fff', 12),
    box(x + 8, y + 8, 140, 112, pale, 8),
    f.at(x + 78, y + 66, head, 0, 0.9),
    text(x + 10, y + 146, 15, name, '#333', 'start'),
    text(x + 10, y + 174, 18, price, red, 'start'),
  ].join('')

/**
 * The cards stand in two columns, 16 + 156 + a gap of 16 = 188, and the last row ends at 444 + 190
 * = 634 of 640. The logo would vanish on the green header, so its green is replaced by white in
 * the markup. That colour is written out and has to follow the one in the logo's file.
 */
const template = () =>
  f.svg(
    360,
    640,
    box(0, 0, 360, 640, '#f5f5f5'),
    box(0, 0, 360, 150, green),
    mark(38, 44, 34).replace('#09c567', '#fff'),
    text(62, 52, 22, '我的花店', '#fff', 'start'),
    box(16, 76, 328, 40, '#fff', 20),
    icon('search-line', 40, 96, 22, '#999'),
    text(58, 102, 15, '搜索鲜花', '#999', 'start'),
    box(16, 130, 328, 96, '#fde3ea', 14),
    meadow([276, 168, 76], [318, 204, 60], [226, 206, 52]),
    text(36, 186, 26, '今日鲜花', '#b31257', 'start'),
    card(16, 240, f.rose(f.red), '红玫瑰花束', '¥168'),
    card(188, 240, f.sunflower(), '向日葵花束', '¥158'),
    card(16, 444, f.hydrangea(f.blue), '蓝绣球', '¥88'),
    card(188, 444, f.peony(f.pink), '粉芍药', '¥128'),
  )

/** An empty vase with what is left of its flower. */
const nothing = () =>
  f.svg(
    520,
    400,
    '<ellipse cx="260" cy="352" rx="190" ry="22" fill="#eef2ef"/>',
    f.at(
      260,
      350,
      f.line('M0-20Q14-150-8-196Q-26-240-70-226', '#8fb59b', 6) +
        f.at(-4, -160, f.lance(['#8fb59b', '#b9d6c1']), 62, 1.1),
    ),
    f.at(184, 136, f.daisy(['#d3dad5', '#f0f3f1', '#ffffff'], 12, ['#e0c27a', '#f2dca2']), -30, 0.92),
    f.at(260, 350, f.glass(), 0, 1.5),
    f.at(128, 346, f.path('M0 0C-14-8-14-22 0-34C14-22 14-8 0 0Z', '#fff', f.edge('#d3dad5', 2)), 74),
    f.at(392, 350, f.path('M0 0C-14-8-14-22 0-34C14-22 14-8 0 0Z', '#fff', f.edge('#d3dad5', 2)), -66),
  )

/**
 * Rings and words need separate groups: inside the first one the words would inherit the stroke
 * and grow fat. Both groups turn by the same angle about the same centre, so they stay aligned.
 */
const stamp = (words, colour) =>
  `<g transform="rotate(-16 200 200)" fill="none" stroke="${colour}"><circle cx="200" cy="200" r="176" stroke-width="12"/><circle cx="200" cy="200" r="154" stroke-width="4"/></g>` +
  `<g transform="rotate(-16 200 200)">${text(200, 232, 92, words, colour)}</g>`

const defaultGoods = () => f.svg(300, 300, box(0, 0, 300, 300, '#f1f4f2'), icon('rose-line', 150, 150, 150, '#c3cfc7'))
/**
 * All measures follow from size: for 146 the figure is 122.64 wide and its centre lies at 80.3, a
 * little below the middle.
 */
const person = (size, ground, colour) =>
  f.svg(size, size, box(0, 0, size, size, ground), icon('user-3-fill', size / 2, size * 0.55, size * 0.84, colour))
const cover = (head) => f.svg(240, 240, box(0, 0, 240, 240, pale), head)
/**
 * The arcs from 194 to 226, at the top and again at the bottom, bend inwards and cut two
 * half-round notches of radius 16. The dashed line at 210 runs between their middles, so the two
 * belong together when one is moved. Notches and corners stay clear because no ground is drawn
 * behind the shape.
 */
const coupon = (colour, ground) =>
  f.svg(
    690,
    180,
    `<path fill="${ground}" d="M16 0H194A16 16 0 0 0 226 0H674A16 16 0 0 1 690 16V164A16 16 0 0 1 674 180H226A16 16 0 0 0 194 180H16A16 16 0 0 1 0 164V16A16 16 0 0 1 16 0Z"/>`,
    `<path stroke="${colour}" stroke-width="2" stroke-dasharray="8 8" d="M210 26V154"/>`,
  )
/**
 * The flowers are placed from the right and bottom edges, so one drawing serves banners of
 * different sizes. At 750 by 300 they stand at 690,280, at 560,310 and at 730,40, partly beyond
 * the edge, where they are cut off.
 */
const banner = (width, height, from, to) =>
  f.svg(
    width,
    height,
    shade('g', from, to, 35),
    box(0, 0, width, height, 'url(#g)'),
    faded(0.22, meadow([width - 60, height - 20, 190], [width - 190, height + 10, 130], [width - 20, 40, 120])),
  )

/** How flowers are photographed for a claim: the whole bundle, the damage, and how many it is. */
const claimPhotos = () => {
  const spots = [dot(-9, -12, 9, '#7a4a2b'), dot(12, -2, 7, '#7a4a2b'), dot(-2, 13, 8, '#7a4a2b')].join('')
  const bad = f.rose(f.red) + spots
  // Each stem runs 116 down from its point and turns about that point, so its top stays where the
  // flower is put.
  const stems = (...places) =>
    places.map(([x, y, turn]) => f.at(x, y, f.at(0, 0, f.line('M0 0V116', '#5c9a6c', 8)), turn)).join('')
  const panel = (row, title, note, ...inside) => {
    // A panel is 370 high and the next begins 400 further down, which leaves gaps of 30; three of
    // them end at 1200 of 1230. What is passed as inside counts from the middle of the pale field,
    // 375 across and y + 238 down, so negative numbers there lie left of it or above. Rows count
    // from 0, but the number shown from 1.
    const y = 30 + row * 400
    return (
      box(30, y, 690, 370, '#fff', 20) +
      dot(78, y + 50, 26, green) +
      text(78, y + 62, 34, row + 1) +
      text(120, y + 63, 36, title, '#222', 'start') +
      text(120, y + 108, 26, note, '#777', 'start') +
      box(60, y + 130, 630, 215, pale, 14) +
      `<g transform="translate(375 ${y + 238})">${inside.join('')}</g>`
    )
  }
  return f.svg(
    750,
    1230,
    box(0, 0, 750, 1230, '#f4f5f7'),
    panel(
      0,
      '拍整扎和标签',
      '看得出是哪一扎、哪家的花',
      stems([-150, -20, 4], [-90, -20, 0], [-30, -20, -4]),
      ...[-160, -120, -80, -40, 0].map((x, i) =>
        f.at(x, i % 2 ? -50 : -14, i === 3 ? bad : f.rose(f.red), i * 40, 0.9),
      ),
      box(110, -50, 150, 96, '#fff', 8),
      text(185, -12, 26, '红玫瑰', '#333'),
      text(185, 26, 24, '20支/扎', '#777'),
    ),
    panel(
      1,
      '凑近拍坏的地方',
      '对准焦，黑斑、折断要看得清',
      f.at(0, 0, bad, 0, 1.7),
      `<circle cy="4" r="40" fill="none" stroke="#ffc53d" stroke-width="7" stroke-dasharray="18 10"/>`,
    ),
    panel(
      2,
      '坏花摆开数清楚',
      '一支一支排好，数量对得上',
      ...[-220, -110, 0, 110, 220].map((x, i) => f.at(x, -22, bad, i * 50, 0.95) + text(x, 80, 34, i + 1, '#333')),
    ),
  )
}

/** A button as wide as the screen that leads to something to read. */
const toRead = (words) =>
  f.svg(
    690,
    88,
    shade('g', '#fff3d9', '#ffe2b0', 0),
    box(0, 0, 690, 88, 'url(#g)', 16),
    icon('book-6-line', 56, 44, 44, '#a75b00'),
    text(96, 55, 30, words, '#a75b00', 'start'),
    icon('right-line', 650, 44, 36, '#a75b00'),
  )

/** A page of the booking's guide: a number, a picture, what to know in two lines. */
const step = (number, name, lines, ground) =>
  f.svg(
    750,
    560,
    box(0, 0, 750, 560, ground),
    dot(375, 170, 104, '#fff'),
    icon(name, 375, 170, 120, green),
    dot(462, 92, 34, green),
    text(462, 106, 38, number),
    ...lines.map((words, row) => text(375, 366 + row * 64, row ? 32 : 42, words, row ? '#555' : '#222')),
  )

/** Looks like a code, and leads nowhere. */
const sampleCode = () => {
  // Three squares on top of each other, 7, 5 and 3 wide, make the corner mark of a QR code. The
  // order matters, as the later ones cover the earlier.
  const eye = (x, y) => [box(x, y, 7, 7, '#222'), box(x + 1, y + 1, 5, 5, '#fff'), box(x + 2, y + 2, 3, 3, '#222')]
  // Numbers the 625 cells row by row: 27 is x 2, y 1. The filter keeps three corners of 8 by 8
  // free for the eyes and their white border, and elsewhere darkens a cell by a fixed sum, so the
  // pattern is the same on each run. In the top row x 11 gives 847, remainder 0, dark; x 8 gives
  // 448, remainder 8, white.
  const modules = Array.from({ length: 25 * 25 }, (_, at) => [at % 25, Math.floor(at / 25)])
    .filter(
      ([x, y]) =>
        !((x < 8 && y < 8) || (x > 16 && y < 8) || (x < 8 && y > 16)) && (x * x * 7 + y * 13 * x + y * 5) % 11 < 5,
    )
    .map(([x, y]) => box(x + 2, y + 2, 1, 1, '#222'))
  // 25 cells and a white margin of 2 on each side make 29, the viewBox that drawings give when
  // they embed this one. The far eyes start at 2 + 25 - 7 = 20.
  return f.svg(29, 29, box(0, 0, 29, 29, '#fff'), ...modules, ...eye(2, 2), ...eye(20, 2), ...eye(2, 20))
}

/** The screen of a phone, with so much of a chat or a page in it. */
const phone = (...inside) =>
  f.svg(
    420,
    640,
    box(0, 0, 420, 640, pale),
    box(60, 40, 300, 560, '#333a45', 36),
    box(74, 56, 272, 528, '#f5f5f5', 26),
    ...inside,
  )

/** How the legal person authorises a payment account: by scanning a code with this app. */
const authorisation = (app, colour, hint) => [
  420,
  640,
  phone(
    box(74, 56, 272, 70, colour, 26),
    text(210, 102, 26, app),
    box(110, 160, 200, 200, '#fff', 12),
    `<svg x="122" y="172" width="176" height="176" viewBox="0 0 29 29">${sampleCode()}</svg>`,
    text(210, 420, 24, '法人本人扫码', '#333'),
    text(210, 460, 20, hint, '#777'),
    box(104, 500, 212, 52, colour, 12),
    text(210, 534, 22, '确认授权'),
  ),
]

/** The round icons that a shop chooses from for its home page: ten bouquets, then six flowers. */
const navIcons = () => {
  const sheets = f.paper
  // Each row holds the flower heads, the paper and the ground. The map turns it into a pair of
  // ground and drawing, the same form that the single flowers get, so the last step can treat both
  // alike.
  const bouquets = [
    [[f.rose(f.red)], sheets.black, '#fde3ea'],
    [[f.sunflower(), f.daisy(f.white)], sheets.kraft, '#fff3d6'],
    [[f.rose(f.white), f.eustoma(f.blush)], sheets.white, '#f3eaf8'],
    [[f.lily(f.white), f.rose(f.champagne)], sheets.kraft, '#e8f0fa'],
    [[f.daisy(f.white), f.rose(f.pink)], sheets.blue, '#e4f8ed'],
    [[f.sunflower()], sheets.blue, '#e6f4ff'],
    [[f.rose(f.champagne), f.rose(f.pink)], sheets.pink, '#fdeee2'],
    [[f.hydrangea(f.blue), f.rose(f.white)], sheets.lilac, '#eaf0fd'],
    [[f.carnation(f.pink), f.carnation(f.red)], sheets.pink, '#ffe9e4'],
    [[f.peony(f.pink), f.rose(f.red), f.daisy(f.yellow)], sheets.white, '#fff0f3'],
  ].map(([heads, sheet, ground]) => [ground, f.at(120, 214, f.bouquet(heads, sheet), 0, 0.92)])
  const flowers = [
    [f.rose(f.red), '#fde3ea'],
    [f.lily(f.pink), '#fbeaf2'],
    [f.carnation(f.pink), '#fff0f3'],
    [f.sunflower(), '#fff3d6'],
    [f.hydrangea(f.blue), '#e6f0fd'],
    [f.daisy(f.white), '#e4f8ed'],
  ].map(([head, ground]) => [ground, f.at(120, 120, head, 0, 1.7)])
  // Files are numbered through both lists: the bouquets take 1 to 10, the flowers 11 to 16.
  // Something put in the middle therefore changes the picture behind each later number. The pairs
  // of path and picture are meant for Object.fromEntries.
  return [...bouquets, ...flowers].map(([ground, drawing], at) => [
    `images/navGrid-default/navGrid-default${at + 1}.png`,
    [234, 234, f.svg(240, 240, box(0, 0, 240, 240, ground), drawing)],
  ])
}

/** What a shop puts at the top of its home page. */
const slide = (title, line, from, to) =>
  f.svg(
    750,
    360,
    shade('g', from, to, 35),
    box(0, 0, 750, 360, 'url(#g)'),
    meadow([640, 250, 240], [520, 330, 150], [720, 110, 150], [440, 350, 90]),
    text(48, 150, 56, title, '#8a1c3b', 'start'),
    text(50, 212, 30, line, '#8a1c3b', 'start'),
  )

const serviceWeChat = 'petalyst'
/**
 * Awaited here because contact needs the finished code while the pictures table is being built.
 * contact shows it in a viewBox of 29 by 29, so a name long enough to need a larger code needs a
 * larger viewBox there as well.
 */
const { svg: serviceCode } = await writeBarcode(serviceWeChat, { format: 'QRCode' })

/** Whom to add on the messaging platform: a phone that scans the code reads the name, a person does so below it. */
const contact = () =>
  f.svg(
    420,
    470,
    box(0, 0, 420, 470, '#fff'),
    `<svg x="10" y="0" width="400" height="400" viewBox="0 0 29 29">${serviceCode.replace(/^[^]*?<svg[^>]*>|<\/svg>\s*$/g, '')}</svg>`,
    text(210, 436, 28, `微信号：${serviceWeChat}`, '#333'),
  )

/** What happens one after the other: "icon words". */
const stops = (...names) =>
  f.svg(
    690,
    200,
    box(0, 0, 690, 200, pale, 16),
    ...names.flatMap((stop, i) => {
      // The first space parts the icon from its words. A second space would cut the words short,
      // since only two pieces are taken.
      const [name, words] = stop.split(' ')
      // Laid out for three stops: they stand at 122, 345 and 568, the second in the middle of 690.
      // The arrow 112 further on lies about halfway to the next stop, and the last stop has none.
      const x = 122 + i * 223
      return [
        icon(name, x, 76, 64, green),
        text(x, 156, 28, words, '#049e2c'),
        i < names.length - 1 ? icon('right-line', x + 112, 76, 32, '#9bd7b5') : '',
      ]
    }),
  )

/**
 * Extra flowers follow the five fixed ones, so a first extra place gets the sixth head, the lily.
 * The first line of words is the title, large at 190; later lines are small and 96 apart, so the
 * second stands at 286.
 */
const stage = (ground, words, ...flowers) =>
  f.svg(
    750,
    750,
    box(0, 0, 750, 750, ground),
    meadow([120, 620, 230], [330, 680, 200], [560, 640, 260], [700, 480, 170], [60, 440, 130], ...flowers),
    ...words.map((line, row) => text(375, 190 + row * 96, row ? 40 : 84, line, row ? '#1f5c3c' : '#0b7a45')),
  )

/**
 * The 20 windows fill rows of five: number 7 falls in column 2 of row 1, at 378,186. The last row
 * ends at 350, above the door that starts at 380.
 */
const hotel = () =>
  f.svg(
    800,
    500,
    shade('g', '#cfe8f7', '#f4fbff'),
    box(0, 0, 800, 500, 'url(#g)'),
    box(230, 90, 340, 360, '#fff', 12),
    ...Array.from({ length: 20 }, (_, i) =>
      box(262 + (i % 5) * 58, 124 + Math.floor(i / 5) * 62, 40, 40, '#bfe0d0', 6),
    ),
    box(360, 380, 80, 70, green, 8),
    box(0, 450, 800, 50, '#dcefe4'),
    meadow([120, 410, 150], [690, 420, 170]),
  )
/** What the app does, for florists who don't use it yet: a sheet with a large icon between two small ones. */
const feature = (middle, left, right, ground = pale) =>
  f.svg(
    690,
    470,
    box(0, 0, 690, 470, ground, 24),
    box(60, 130, 170, 210, '#fff', 24),
    box(460, 130, 170, 210, '#fff', 24),
    box(220, 60, 250, 350, '#fff', 32),
    icon(left, 140, 235, 90, '#7fd8aa'),
    icon(right, 550, 235, 90, '#7fd8aa'),
    icon(middle, 345, 235, 160, green),
  )

/** A square slide: two lines of text over a meadow. */
const square = (title, line, from, to) =>
  f.svg(
    750,
    750,
    shade('g', from, to, 60),
    box(0, 0, 750, 750, 'url(#g)'),
    meadow([600, 560, 280], [400, 640, 210], [690, 370, 170], [190, 690, 190], [60, 600, 130]),
    text(60, 190, 72, title, '#8a1c3b', 'start'),
    text(62, 260, 36, line, '#8a1c3b', 'start'),
  )

/** A chat with the customer service, as it looks on the phone. */
const chat = (...inside) =>
  f.svg(600, 360, box(0, 0, 600, 360, '#eef1ef', 20), dot(60, 70, 32, '#fff'), mark(60, 68, 40), ...inside)

/** A picture that is pressed like a button. */
const pressed = (name, words, from, to) =>
  f.svg(
    200,
    88,
    shade('g', from, to, 20),
    box(0, 0, 200, 88, 'url(#g)', 44),
    icon(name, 48, 44, 44, '#fff'),
    text(124, 55, 28, words),
  )

/**
 * Made to go inside phone: its screen runs from 74 to 346, so a field from 94 to 326 keeps 20 free
 * on each side. pushed has the same left edge and width, which lines the button up with the
 * fields.
 */
const field = (y, words, colour = '#999') =>
  box(94, y, 232, 52, '#fff', 10) + text(110, y + 34, 20, words, colour, 'start')
const pushed = (y, words) => box(94, y, 232, 56, green, 10) + text(210, y + 37, 22, words)

/**
 * Has the form of the pictures table, into which it is spread: a path, then width, height and
 * markup. The lists inside it number their files by position, starting at 1, so a new row belongs
 * at the end unless the later pictures are meant to move.
 */
const official = {
  'retail/official/logo.png': [
    300,
    96,
    f.svg(300, 96, mark(48, 48, 80), text(104, 64, 44, 'Petalyst', '#1f5c3c', 'start')),
  ],
  'retail/official/phone.png': [96, 96, f.svg(96, 96, dot(48, 48, 48, pale), icon('phone-fill', 48, 48, 52, green))],
  'retail/official/pay-banner.png': [750, 300, banner(750, 300, '#0fb862', '#3fdc91')],
  'retail/official/bg.png': [750, 620, banner(750, 620, '#0b8f5a', '#0fb862')],
  'retail/common/trademark.png': [
    300,
    64,
    f.svg(300, 64, mark(40, 32, 52), text(76, 46, 36, 'Petalyst', '#fff', 'start')),
  ],
  ...Object.fromEntries(
    [
      ['开单收款', '一分钟，从选花到收钱', '#ffe3ea', '#ffc4d3'],
      ['进货不愁', '批发店的花，手机上挑', '#e9f7ef', '#bfe8d0'],
      ['留住老客', '生日、余额、欠款都记得', '#fff1d6', '#ffdca0'],
      ['心里有数', '卖了什么，赚了多少', '#efe7fb', '#d9c8f3'],
    ].map((words, at) => [`retail/official/banner-${at + 1}.png`, [750, 750, square(...words)]]),
  ),
  ...Object.fromEntries(
    [
      ['store-2-fill', 'cellphone-fill', 'flower-4-fill'],
      ['clipboard-fill', 'edit-4-line', 'truck-fill'],
      ['coupon-fill', 'gift-fill', 'flash-fill'],
      ['share-2-fill', 'user-3-fill', 'wallet-4-fill'],
      ['user-add-fill', 'finger-tap-fill', 'vip-2-fill'],
      ['group-2-fill', 'user-3-fill', 'gift-fill'],
      ['chart-bar-fill', 'bill-fill', 'wallet-4-fill'],
    ].map((names, at) => [`retail/official/content-${at + 1}.png`, [690, 470, feature(...names)]]),
  ),
  ...Object.fromEntries(
    [
      [f.rose(f.red), '#fde3ea'],
      [f.sunflower(), '#fff3d6'],
      [f.hydrangea(f.blue), '#e6f0fd'],
      [f.lily(f.pink), '#fbeaf2'],
      [f.daisy(f.white), '#e4f8ed'],
      [f.peony(f.pink), '#fff0f3'],
      [f.carnation(f.red), '#ffe9e4'],
      [f.eustoma(f.violet), '#f3eaf8'],
    ].map(([head, ground], at) => [
      `retail/official/list-${at + 1}.png`,
      [150, 150, f.svg(150, 150, dot(75, 75, 75, ground), f.at(75, 75, head, 0, 1.1))],
    ]),
  ),
  'ghs/official/step3.png': [
    600,
    360,
    chat(
      box(110, 40, 380, 70, '#fff', 14),
      text(130, 85, 26, '您好，请点右下方的卡片', '#333', 'start'),
      box(300, 170, 270, 150, '#fff', 14),
      icon('notification-fill', 350, 245, 60, green),
      text(390, 255, 26, '开启微信提醒', '#333', 'start'),
    ),
  ],
  'ghs/official/step2.png': [
    600,
    360,
    chat(
      box(110, 40, 280, 280, '#fff', 14),
      `<svg x="126" y="56" width="248" height="248" viewBox="0 0 29 29">${sampleCode()}</svg>`,
      icon('finger-tap-fill', 400, 290, 90, green),
      text(440, 180, 26, '长按识别', '#333', 'start'),
    ),
  ],
  'book/register/me.png': [
    420,
    640,
    phone(
      icon('user-3-fill', 210, 180, 110, '#9cc5ac'),
      text(210, 280, 24, '未登录', '#333'),
      pushed(330, '本机号码一键登录'),
    ),
  ],
  'book/register/wx.png': [420, 640, phone(field(170, '手机号'), field(240, '验证码'), pushed(320, '登录'))],
  'book/register/cg.png': [420, 640, phone(field(170, '手机号'), field(240, '密码'), pushed(320, '登录'))],
  'recharge/free_renew.png': [
    750,
    900,
    f.svg(
      750,
      900,
      shade('g', '#3fdc91', green, 90),
      box(0, 0, 750, 900, 'url(#g)'),
      meadow([640, 640, 240], [110, 660, 220], [380, 720, 190]),
      text(375, 210, 96, '免费续期'),
      text(375, 290, 40, '向供货商充值，送一年会员'),
      icon('gift-fill', 375, 430, 190, '#ffe2a0'),
    ),
  ],
  'recharge/has_recharge.png': [
    630,
    110,
    f.svg(
      630,
      110,
      box(0, 10, 630, 90, pale, 16),
      icon('check-circle-fill', 60, 55, 48, green),
      text(100, 66, 28, '充值的钱留在供货商那里，买花时用', '#1f5c3c', 'start'),
    ),
  ],
  'retail/interest/invite-store.png': [200, 88, pressed('store-2-fill', '花店', '#2fd983', green)],
  'ghs/me/yqghs.png': [200, 88, pressed('truck-fill', '供货商', '#ffb45c', '#f5821f')],
  'invite/shop_invite_bg.png': [702, 260, banner(702, 260, '#0b8f5a', '#3fdc91')],
  'invite/shop_invite_image.png': [
    500,
    400,
    f.svg(
      500,
      400,
      shade('g', '#ffe3ea', '#ffc4d3', 60),
      box(0, 0, 500, 400, 'url(#g)'),
      meadow([400, 330, 190], [260, 370, 140], [90, 350, 150]),
      text(250, 130, 52, '邀请您开通花店', '#8a1c3b'),
    ),
  ],
}

/**
 * Path under public/, then width and height in pixels and the markup. The pixels need not match
 * the drawing's own grid: logo4.png is 288 wide from a grid of 100. The path's ending chooses the
 * file format further down. A path named twice keeps only its later picture. All markup is put
 * together as the script loads, even for paths that were not asked for; choosing paths only saves
 * the drawing.
 */
const pictures = {
  'image/lakalaJingjian/lkl_wx_auth.png': authorisation('微信', '#07c160', '选择收款商户'),
  'image/lakalaJingjian/system_wx_auth.png': authorisation('微信', '#07c160', '再授权给花店系统'),
  'image/lakalaJingjian/lkl_zfb_auth.png': authorisation('支付宝', '#1677ff', '没有商户，就注册新商家'),
  ...official,
  ...Object.fromEntries(navIcons()),
  ...Object.fromEntries(
    [
      ['新年花礼', '提前预订 准时送达', '#ffe3ea', '#ffc4d3'],
      ['开业花篮', '两小时送到门口', '#fff1d6', '#ffdca0'],
      ['送给长辈', '康乃馨与百合', '#e9f7ef', '#bfe8d0'],
      ['纪念日', '记得住 送得到', '#efe7fb', '#d9c8f3'],
    ].map((words, at) => [`static/shopfront/slide${at + 1}.webp`, [750, 360, slide(...words)]]),
  ),
  'shop/contact_shop2.png': [690, 200, stops('scan-line 扫二维码', 'user-add-line 添加微信', 'store-2-line 注明店名')],
  'shop/contact_mg.jpg': [420, 470, contact()],
  'shop/contact_st.jpg': [420, 470, contact()],
  'ljh/1.jpg': [750, 750, stage('#e4f8ed', ['花店大会', '全国花店人的年度聚会'])],
  'ljh/2.jpg': [750, 750, stage('#fde9ef', ['花艺现场', '看同行怎么做花、怎么卖花'], [400, 420, 150])],
  'ljh/3.jpg': [750, 750, stage('#fff6e5', ['经营分享', '进货、定价、线上开店'], [230, 440, 130])],
  'ljh/shareLogo.jpg': [300, 300, f.svg(300, 300, box(0, 0, 300, 300, pale), mark(150, 150, 200))],
  'ljh/ap4.jpg': [
    750,
    1680,
    f.svg(
      750,
      1680,
      step(1, 'chat-3-line', ['听：开店经验', '选品、损耗、会员，同行讲自己的账本'], '#fff').replace(
        '<svg',
        '<svg width="750" height="560"',
      ),
      step(2, 'flower-4-line', ['看：花艺示范', '当季花材的搭配与包装'], pale).replace(
        '<svg',
        '<svg y="560" width="750" height="560"',
      ),
      step(3, 'group-2-line', ['聊：认识同行', '与批发商和其他花店面对面'], '#fff').replace(
        '<svg',
        '<svg y="1120" width="750" height="560"',
      ),
    ),
  ],
  'ljh/jd800.jpg': [800, 500, hotel()],

  'static/app-icon.png': [1024, 1024, f.svg(1024, 1024, box(0, 0, 1024, 1024, '#fff'), mark(512, 512, 716))],
  'static/images/avatar.png': [146, 146, person(146, '#dfeee5', '#9cc5ac')],
  ...Object.fromEntries(
    Object.entries(tabs).flatMap(([name, drawing]) => [
      [`static/images/home/${name}-outline.png`, [96, 96, tab(`${drawing}-line`)]],
      [`static/images/home/${name}-filled.png`, [96, 96, tab(`${drawing}-fill`)]],
    ]),
  ),
  'static/images/home/apply-off.png': [96, 96, tab('classify-2-line')],
  'static/images/home/apply-on.png': [96, 96, tab('classify-2-fill')],

  'logo4.png': [288, 288, f.svg(100, 100, mark(50, 50, 100))],
  'logo7.png': [288, 288, f.svg(100, 100, mark(50, 50, 100))],
  'logo_small.png': [192, 192, f.svg(192, 192, dot(96, 96, 96, pale), mark(96, 94, 118))],
  'image/logo_small.png': [192, 192, f.svg(192, 192, dot(96, 96, 96, pale), mark(96, 94, 118))],
  'image/common/no_data_hua.png': [520, 400, nothing()],
  'image/workbench-header-bg.webp': [
    1125,
    540,
    f.svg(
      1125,
      540,
      shade('g', '#bdf0d3', '#f2fbf6'),
      box(0, 0, 1125, 540, 'url(#g)'),
      meadow([1010, 120, 250], [840, 60, 170], [1090, 330, 200], [890, 270, 150], [60, 500, 170], [220, 540, 120]),
    ),
  ],
  'image/mall-overview-flowers.webp': [
    1053,
    420,
    f.svg(
      1053,
      420,
      meadow([970, 330, 240], [800, 390, 170], [1010, 120, 170], [660, 420, 120], [60, 400, 150], [190, 430, 100]),
    ),
  ],
  'image/horn.jpg': [
    640,
    400,
    f.svg(
      640,
      400,
      box(0, 0, 640, 400, '#f5f5f5'),
      box(200, 50, 240, 300, '#333a45', 36),
      dot(320, 130, 44, '#59626f'),
      dot(320, 130, 20, '#333a45'),
      dot(320, 250, 66, '#59626f'),
      dot(320, 250, 34, '#333a45'),
      icon('volume-line', 520, 200, 110, green),
    ),
  ],
  'image/custom/hit_me_clear.jpg': [
    500,
    400,
    f.svg(
      500,
      400,
      box(0, 0, 500, 400, pale),
      icon('bill-fill', 250, 150, 180, green),
      text(250, 330, 56, '点我结账', '#049e2c'),
    ),
  ],

  'ghs/b_hr_after2.jpg': [750, 1230, claimPhotos()],
  'image/cg/buy_look2.png': [690, 88, toRead('下单前请看：购买须知')],
  'cg/bookReadMe.png': [690, 88, toRead('下单前请看：预订须知')],
  'cg/hd_cg_route4.png': [
    690,
    200,
    f.svg(
      690,
      200,
      box(0, 0, 690, 200, pale, 16),
      ...['store-2-line 选批发店', 'flower-2-line 挑花材', 'wallet-4-line 付款', 'truck-line 等送货'].flatMap(
        (stop, i) => {
          const [name, words] = stop.split(' ')
          const x = 92 + i * 169
          // The third stop, paying, stands out in orange.
          const on = i === 2
          return [
            icon(name, x, 76, 64, on ? '#e07b00' : green),
            text(x, 156, 26, words, on ? '#e07b00' : '#049e2c'),
            i < 3 ? icon('right-line', x + 84, 76, 32, '#9bd7b5') : '',
          ]
        },
      ),
    ),
  ],
  'ghs/a_hr_before.jpg': [
    750,
    560,
    step(1, 'edit-4-line', ['预订时，先付部分花款', '选好花材和数量，提前锁定货源'], pale),
  ],
  'ghs/b_hr_after1.jpg': [
    750,
    560,
    step(2, 'bill-line', ['到货后，按当天价格计算', '多退少补；有坏花，请照下图拍照'], '#fff6e5'),
  ],
  'image/ghs/home/deserve.png': [
    400,
    400,
    f.svg(240, 240, f.at(120, 214, f.bouquet([f.rose(f.pink), f.daisy(f.white), f.rose(f.red)]), 0, 1.1)),
  ],
  'retail/interest/VIP-interest.png': [
    280,
    240,
    f.svg(280, 240, dot(140, 120, 108, '#ffffff33'), icon('vip-2-fill', 140, 120, 170, '#ffe2a0')),
  ],
  'static/goods/service-code.png': [290, 290, sampleCode()],

  'ghs/home/icon_kd.png': [
    200,
    200,
    f.svg(
      200,
      200,
      shade('g', '#2fd983', green),
      dot(100, 100, 100, 'url(#g)'),
      icon('edit-4-line', 100, 70, 74, '#fff'),
      text(100, 148, 42, '开单'),
    ),
  ],
  'common/video_icon.png': [
    96,
    96,
    f.svg(
      96,
      96,
      box(0, 12, 96, 72, green, 20),
      '<path fill="#fff" stroke="#fff" stroke-width="6" stroke-linejoin="round" d="M38 32L64 48L38 64Z"/>',
    ),
  ],
  'focus/send.png': [
    420,
    640,
    phone(
      text(210, 104, 24, '文件传输助手', '#333'),
      box(120, 140, 176, 176, '#fff', 12),
      `<svg x="130" y="150" width="156" height="156" viewBox="0 0 29 29">${sampleCode()}</svg>`,
      dot(320, 164, 18, green),
      box(94, 520, 170, 44, '#fff', 10),
      box(276, 520, 52, 44, green, 10),
      text(302, 549, 18, '发送'),
    ),
  ],
  'focus/qr_code.png': [
    420,
    640,
    phone(
      box(100, 110, 220, 220, '#fff', 12),
      `<svg x="112" y="122" width="196" height="196" viewBox="0 0 29 29">${sampleCode()}</svg>`,
      icon('finger-tap-fill', 290, 330, 84, green),
      box(74, 410, 272, 174, '#fff', 20),
      text(210, 462, 22, '发送给朋友', '#333'),
      box(94, 484, 232, 2, '#eee'),
      text(210, 536, 24, '识别图中的二维码', '#049e2c'),
    ),
  ],
  'common/inventory.png': [96, 96, f.svg(96, 96, icon('package-line', 48, 48, 92, green))],
  'common/icon_market.png': [96, 96, f.svg(96, 96, icon('chart-bar-line', 48, 48, 92, green))],
  'retail/template/1.png': [360, 640, template()],
  'retail/callback/success.png': [320, 320, f.svg(320, 320, icon('check-circle-fill', 160, 160, 380, green))],
  'retail/interest/shou.png': [
    180,
    180,
    f.svg(180, 180, `<g transform="rotate(22 90 90)">${icon('finger-tap-fill', 90, 96, 160, '#fff')}</g>`),
  ],
  'retail/default-img.png': [300, 300, defaultGoods()],
  'default-img.png': [300, 300, defaultGoods()],
  'retail/user/attr-default.png': [146, 146, person(146, '#dfeee5', '#9cc5ac')],
  'retail/extension.png': [
    300,
    240,
    f.svg(300, 240, box(0, 0, 300, 240, pale), icon('vip-2-fill', 150, 116, 150, green)),
  ],
  'retail/icon/meiguihua.webp': [240, 240, cover(f.at(120, 124, f.rose(f.red), 0, 1.9))],
  'retail/icon/huashu.webp': [
    240,
    240,
    cover(f.at(120, 208, f.bouquet([f.rose(f.pink), f.daisy(f.white), f.rose(f.red)]))),
  ],
  'retail/icon/lvzhi.webp': [240, 240, cover(f.at(120, 208, f.potted(f.pothos(), f.white)))],
  'retail/order/tag.png': [
    96,
    96,
    f.svg(96, 96, `<path fill="${green}" d="M0 0H80A16 16 0 0 1 96 16V96Z"/>`, text(66, 42, 30, '收')),
  ],
  'retail/order/bg.png': [750, 260, banner(750, 260, '#0fb862', '#3fdc91')],
  'retail/order/order-confirm.png': [
    200,
    200,
    f.svg(
      200,
      200,
      icon('package-fill', 92, 106, 170, '#fff'),
      dot(152, 56, 34, '#ffc53d'),
      icon('check-line', 152, 56, 50, '#fff'),
    ),
  ],
  'retail/coupon/bg2.png': [690, 180, coupon('#ffc4cc', '#fff1f3')],
  'retail/coupon/expired2.png': [690, 180, coupon('#d5d9d7', '#f3f5f4')],
  'retail/coupon/is-check.png': [96, 96, f.svg(96, 96, icon('check-circle-fill', 48, 48, 104, green))],
  'retail/coupon/no-check.png': [
    96,
    96,
    f.svg(96, 96, '<circle cx="48" cy="48" r="39" fill="#fff" stroke="#ccc" stroke-width="6"/>'),
  ],
  ...Object.fromEntries(
    levels.map((colours, i) => [`retail/member/grade/${i + 1}.png`, [208, 84, badge(colours, i + 1)]]),
  ),
  ...Object.fromEntries(
    levels
      .slice(0, 5)
      .map((colours, i) => [`member-level-icon/member_level_${i + 1}.png`, [160, 160, medal(colours, i + 1)]]),
  ),
  'retail/setting/wx-bar-bg.png': [
    662,
    88,
    f.svg(
      662,
      88,
      box(0, 0, 662, 88, '#2e3238'),
      icon('left-line', 40, 44, 44, '#fff'),
      icon('more-1-line', 618, 44, 44, '#fff'),
    ),
  ],
  'retail/setting/wx-menu.png': [96, 96, f.svg(96, 96, icon('keyboard-line', 48, 48, 60, '#5b6169'))],
  'member/bg2.png': [750, 500, banner(750, 500, '#8be3b5', '#e9f9f0')],
  'admin/bg2.png': [750, 400, banner(750, 400, '#0fb862', '#3fdc91')],

  'icon/switch/switch128.png': [128, 128, f.svg(128, 128, icon('transfer-3-line', 64, 64, 128, green))],
  'icon/official8.png': [96, 96, f.svg(96, 96, icon('certificate-fill', 48, 48, 104, green))],
  'gathering/scan.jpg': [400, 400, f.svg(400, 400, box(0, 0, 400, 400, '#fff'), stamp('扫码单', red))],
  'uploads/1/sample_small.jpeg': [
    300,
    300,
    f.svg(240, 240, box(0, 0, 240, 240, '#fdf0f3'), f.at(120, 208, f.bouquet([f.rose(f.red), f.rose(f.pink)]))),
  ],

  'book/banner9.png': [
    750,
    524,
    f.svg(
      750,
      524,
      box(0, 0, 750, 524, pale),
      meadow([90, 400, 120], [660, 390, 130], [560, 450, 90], [200, 460, 80]),
      dot(375, 200, 92, green),
      icon('play-fill', 382, 200, 104, '#fff'),
      text(375, 380, 52, '视频教程', '#1f5c3c'),
    ),
  ],
  'book/sell.png': [80, 80, f.svg(96, 96, icon('flower-4-fill', 48, 48, 92, green))],
  'book/buy.png': [80, 80, f.svg(96, 96, icon('package-fill', 48, 48, 92, green))],

  // A sheet of icons that pages cut up: "write" takes 50 by 48 from 9, 4.
  'sprite_icon/main_index.webp': [500, 500, f.svg(500, 500, icon('edit-4-line', 34, 28, 54, green))],
}

/** The logo's petals light up one after the other. */
const waiting = Array.from({ length: 10 }, (_, frame) => {
  // Each stretch from M to Z becomes a path of its own, so that it can have its own opacity. This
  // relies on the logo starting and closing each petal with capital letters.
  const petals = logo.match(/M[^Z]+Z/g).map((d, i) => {
    // How far the light has moved past this petal, from 0 up to 5. It moves half a petal a frame,
    // so ten frames make a full round of five and the last leads back into the first. A remainder
    // can be negative in JavaScript, hence the second one: frame 0 and petal 1 give -1, then 4,
    // and the opacity stops at 0.18. Frame 3 and petal 0 give 1.5 and 0.64.
    const behind = (((frame / 2 - i) % 5) + 5) % 5
    return `<path fill="${green}" opacity="${Math.max(0.18, 1 - behind * 0.24)}" d="${d}"/>`
  })
  // The white ground turns faded petals into pale greens. GIF has no half-transparent pixels that
  // could hold them otherwise.
  return f.svg(100, 100, box(0, 0, 100, 100, '#fff'), ...petals)
})

// ——— Drawing them

const { shot, toWebp, close } = await openDrawingBoard()

const chosen = process.argv.slice(2)
/**
 * Without arguments everything is drawn. Otherwise a path must begin with one of them: icon/ takes
 * icon/official8.png but neither member-level-icon/ nor sprite_icon/.
 */
const wanted = (path) => !chosen.length || chosen.some((start) => path.startsWith(start))
const fileFor = (path) => {
  const file = join(root, path)
  // Makes the folder before the path is handed out, as neither writeFileSync nor ffmpeg creates
  // one.
  mkdirSync(dirname(file), { recursive: true })
  return file
}

/**
 * Splits the input in two: one copy yields the best palette of at most that many colours, the
 * other is redrawn with it. Dithering is off because its scattered dots compress badly.
 */
const palette = (colours) => ['-vf', `split[a][b];[a]palettegen=max_colors=${colours}[p];[b][p]paletteuse=dither=none`]
/**
 * -y lets the same scratch files be overwritten for picture after picture. When ffmpeg fails,
 * execFileSync throws and the script stops.
 */
const ffmpeg = (...args) => execFileSync('ffmpeg', ['-y', '-loglevel', 'error', ...args])
const folder = mkdtempSync(join(tmpdir(), 'pictures-'))

/** Gradients make a PNG heavy; a palette holds them well enough. */
function light(png) {
  // Small pictures keep their exact colours; from 30,000 bytes on they are cut down to 128.
  if (png.length < 30_000) return png
  // The two names can be used again each time because pictures are made one after the other.
  const [full, reduced] = ['full.png', 'reduced.png'].map((name) => join(folder, name))
  writeFileSync(full, png)
  ffmpeg('-i', full, ...palette(128), reduced)
  return readFileSync(reduced)
}

for (const [path, [width, height, markup]] of Object.entries(pictures).filter(([path]) => wanted(path))) {
  const kind = path.split('.').pop()
  // Both jpg and jpeg begin with jp and are compressed by the browser at once. Other kinds are
  // taken with the default settings and worked on afterwards.
  const picture = await shot(markup, width, height, kind.startsWith('jp') ? { type: 'jpeg', quality: 86 } : {})
  // The functions are only looked up here, so just the one for this kind runs on the next line. A
  // JPEG finds none and is written as it came. await there suits both light, which returns at
  // once, and toWebp.
  const made = { png: () => light(picture), webp: () => toWebp(picture) }[kind]
  writeFileSync(fileFor(path), made ? await made() : picture)
}

// Stands apart from the table since it is made of many frames, but it obeys the same choice of
// paths.
if (wanted('icon/loading.gif')) {
  // The names 0.png to 9.png are what ffmpeg's %d counts through, so the numbers must have no gap.
  for (const [index, frame] of waiting.entries())
    writeFileSync(join(folder, `${index}.png`), await shot(frame, 120, 120))
  // Ten frames at ten a second make one round last a second. The palette is worked out over all
  // frames together, so the colours don't flicker.
  ffmpeg('-framerate', '10', '-i', join(folder, '%d.png'), ...palette(32), fileFor('icon/loading.gif'))
}
// Comes after the last ffmpeg call, which still reads its frames from this folder.
rmSync(folder, { recursive: true })
await close()
