/** Flowers, leaves and what a florist puts them in, as SVG markup. A picture is put together with `svg`. */

// ——— Colours: dark, middle, light

export const red = ['#a80f2b', '#d71f3c', '#ee4b5e']
export const pink = ['#dd6a8c', '#f393ad', '#fbbccb']
export const blush = ['#e79aa6', '#f9c3c8', '#fde0e0']
export const champagne = ['#dda672', '#f3cfa2', '#fbe5c6']
export const white = ['#cfd6cd', '#eef1ea', '#ffffff']
export const cream = ['#dccb9b', '#f5e9c4', '#fffaea']
export const violet = ['#7d4fa8', '#a77bcf', '#ccabe6']
export const blue = ['#3169ba', '#5a95dd', '#94c1f2']
export const yellow = ['#e5a100', '#fbc531', '#ffe07a']
export const orange = ['#d9600f', '#f58634', '#ffb273']
export const rosy = ['#b31257', '#dd2f7c', '#f36ba4']
export const lime = ['#7fa62c', '#a8cc4e', '#cfe68a']
export const leaf = ['#2f7d46', '#48a35f', '#7cc48a']
export const silver = ['#7f9f94', '#a9c2b8', '#d0ded8']
export const brown = ['#5b3a21', '#7a5233', '#a2744d']

// ——— Shapes

const round = (value) => Number(value.toFixed(1))

/** Markup that a picture repeats stands in it once: number by markup. */
const parts = new Map()
/**
 * Markup under 60 characters is written out where it stands. Longer markup goes into `parts`, and
 * the picture gets only a reference to its number, so equal strings share one entry.
 */
function place(transform, inside) {
  if (inside.length < 60) return `<g transform="${transform}">${inside}</g>`
  // The size before the insert is the number: the first part gets 0, the next 1. Nothing is ever
  // removed, so a number stays equal to the part's position in the map.
  if (!parts.has(inside)) parts.set(inside, parts.size)
  return `<use href="#p${parts.get(inside)}" transform="${transform}"/>`
}
/** The parts that markup needs, those within parts first. */
function partsOf(markup, found = new Map()) {
  // The numbers come out of the match as strings, and `found` is keyed by those strings. The
  // recursion ends because a part can only refer to parts that were numbered before it.
  for (const [, number] of markup.matchAll(/#p(\d+)/g)) {
    if (found.has(number)) continue
    const inside = [...parts.keys()][number]
    partsOf(inside, found)
    found.set(number, inside)
  }
  return found
}

/**
 * SVG applies the last transform first: the drawing is scaled, then turned clockwise about its own
 * 0, 0, then moved to x, y. A turn of 0 and a scale of 1 are left out, so `at(12, -34, leaf)`
 * gives just `translate(12 -34)`.
 */
export const at = (x, y, inside, turn = 0, scale = 1) =>
  place(
    `translate(${round(x)} ${round(y)})${turn ? `rotate(${round(turn)})` : ''}${scale === 1 ? '' : `scale(${Number(scale.toFixed(2))})`}`,
    inside,
  )
/**
 * `more` is set directly before the `d` attribute, so it has to end with a space, as the result of
 * `edge` does.
 */
export const path = (d, fill, more = '') => `<path fill="${fill}" ${more}d="${d}"/>`
export const line = (d, stroke, width) =>
  `<path fill="none" stroke="${stroke}" stroke-width="${width}" stroke-linecap="round" d="${d}"/>`
export const disc = (x, y, r, fill, more = '') =>
  `<circle cx="${round(x)}" cy="${round(y)}" r="${round(r)}" fill="${fill}" ${more}/>`
/**
 * Spreads `count` copies evenly round 0, 0, each built by `inside` from its index. What is drawn
 * upwards, at negative y, ends up pointing outwards. With 5 copies and an offset of 36 the turns
 * are 36, 108, 180, 252 and 324, halfway between those of a ring without offset.
 */
export const ring = (count, inside, offset = 0) =>
  Array.from({ length: count }, (_, i) => place(`rotate(${round((i * 360) / count + offset)})`, inside(i))).join('')
export const edge = (colour, width = 1.5) => `stroke="${colour}" stroke-width="${width}" `
/** Numbers that look thrown, and are the same in every run. */
function dice(seed) {
  // The seed must not be 0, or the state stays 0 and each throw returns `from`. The product stays
  // far below the limit of exact integers. With seed 7 the first state is 117649, its last four
  // digits give 0.7649, and a throw from -2 to 2 is about 1.06.
  let state = seed
  return (from, to) => {
    state = (state * 16807) % 2147483647
    return from + ((state % 10000) / 10000) * (to - from)
  }
}

// ——— Flower heads, 100 across

export const petal = (width, length, from = 0) =>
  `M0 ${-from}C${-width} ${-from - length * 0.35} ${-width} ${-from - length} 0 ${-from - length}C${width} ${-from - length} ${width} ${-from - length * 0.35} 0 ${-from}Z`
/**
 * Like `petal`, but its upper control points stop at 0.7 of the length, so the sides meet in a tip
 * where `petal` rounds off. The curve reaches only three quarters of the way to its control
 * points: a width of 8 draws a shape 12 across. `from` is the gap between 0, 0 and the foot.
 */
export const pointed = (width, length, from = 0) =>
  `M0 ${-from}C${-width} ${-from - length * 0.3} ${-width} ${-from - length * 0.7} 0 ${-from - length}C${width} ${-from - length * 0.7} ${width} ${-from - length * 0.3} 0 ${-from}Z`

/**
 * Later shapes cover earlier ones, so heads are built from the outside in. The outer discs reach
 * 24 + 25 = 49 from the middle, which keeps the head within its 100.
 */
export const rose = ([dark, middle, light]) =>
  ring(5, () => disc(0, -24, 25, middle, edge(dark))) +
  ring(5, () => disc(0, -15, 21, middle, edge(dark)), 36) +
  ring(4, () => disc(0, -9, 16, light, edge(dark)), 20) +
  disc(0, 0, 14, middle, edge(dark)) +
  line('M-7 3a8 8 0 1 1 13 2a6 6 0 0 1-8 1a4 4 0 0 1 3-6', dark, 2.2)

export const peony = ([dark, middle, light]) =>
  ring(9, () => disc(0, -32, 17, middle, edge(dark, 1))) +
  ring(9, () => disc(0, -24, 15, light, edge(middle, 1.2)), 20) +
  ring(8, () => disc(0, -16, 12, middle, edge(dark, 1)), 5) +
  ring(6, () => disc(0, -9, 9, light, edge(middle, 1.2)), 15) +
  disc(0, 0, 9, middle, edge(dark, 1)) +
  disc(0, 0, 4, dark)

/**
 * A closed zigzag that starts at the top and runs clockwise, with even points on the radius and
 * odd ones `depth` further in. `ruffle(48, 26, 6)` has 52 points, alternating between 48 and 42
 * from the middle.
 */
const ruffle = (radius, teeth, depth) => {
  const points = Array.from({ length: teeth * 2 }, (_, i) => {
    const r = i % 2 ? radius - depth : radius
    const angle = (i * Math.PI) / teeth
    return `${round(Math.sin(angle) * r)} ${round(-Math.cos(angle) * r)}`
  })
  return `M${points.join('L')}Z`
}
export const carnation = ([dark, middle, light]) =>
  [
    [48, 26, 6, middle],
    [39, 22, 7, light],
    [31, 18, 7, middle],
    [22, 14, 7, light],
    [13, 9, 5, middle],
  ]
    .map(([radius, teeth, depth, fill], i) =>
      path(ruffle(radius, teeth, depth), fill, edge(dark, 1) + `stroke-linejoin="round" transform="rotate(${i * 7})" `),
    )
    .join('')

/**
 * The back petals stand at 60, 180 and 300 degrees, in the gaps of the front ones at 0, 120 and
 * 240.
 */
export const lily = ([dark, middle, light]) =>
  ring(3, () => path(pointed(19, 50), middle, edge(dark, 1)) + line('M0-8V-38', dark, 1.2), 60) +
  ring(3, () => path(pointed(21, 50), light, edge(dark, 1)) + line('M0-8V-40', middle, 2)) +
  ring(6, () => line('M0 0L3-20', '#b6cf7a', 1.6) + disc(3, -21, 2.6, '#b5581c'), 15) +
  disc(0, 0, 4, '#b6cf7a')

/**
 * Petals start 21 and 19 from the middle, so the disc of 24 hides their feet. Turning the back
 * ring by 11 is about half of the 22.5 degree step.
 */
export const sunflower = () =>
  ring(16, () => path(pointed(8, 28, 21), yellow[0]), 11) +
  ring(16, () => path(pointed(8, 28, 19), yellow[1])) +
  disc(0, 0, 24, brown[0]) +
  ring(14, () => disc(0, -18, 1.8, brown[2])) +
  ring(9, () => disc(0, -11, 1.8, brown[2])) +
  disc(0, 0, 5, brown[1])

/**
 * Petal width is divided by the count, so fewer petals come out broader and the ring stays filled.
 * The back ring is turned by half a step, 11.25 degrees for 16 petals.
 */
export const daisy = ([dark, middle, light], petals = 16, heart = yellow) =>
  ring(petals, () => path(petal(110 / petals, 36, 12), middle, edge(dark, 0.8)), 180 / petals) +
  ring(petals, () => path(petal(104 / petals, 34, 12), light, edge(dark, 0.8))) +
  disc(0, 0, 14, heart[1], edge(heart[0])) +
  ring(8, () => disc(0, -8, 1.5, heart[0]))

/**
 * The count follows the radius to keep the petals equally dense: 42 gives 22 petals from 34 to 47
 * out, and 10 gives 5 petals from 2 to 15 out.
 */
export const ball = ([dark, middle, light]) =>
  [42, 34, 26, 18, 10]
    .map((radius, i) =>
      ring(
        Math.round(radius / 1.9),
        () => path(petal(5, 13, radius - 8), i % 2 ? light : middle, edge(dark, 0.8)),
        i * 9,
      ),
    )
    .join('') + disc(0, 0, 6, middle, edge(dark, 0.8))

/**
 * `shade` has to be 0 or 1: it picks the petal colour and, times 30, also turns the floret.
 */
export const floret = ([dark, middle, light], shade) =>
  ring(4, () => disc(0, -5, 5, shade ? light : middle, edge(dark, 0.5)), shade * 30) + disc(0, 0, 1.6, '#fff')
export const hydrangea = (colours) => {
  // Each call starts its own dice from the same seed, so equal colours give equal markup, which
  // `place` can then share.
  const throwTo = dice(7)
  const places = [
    [0, 0, 0],
    [7, 17, 1],
    [13, 31, 0],
    [17, 42, 1],
  ].flatMap(([count, radius, shade]) =>
    Array.from({ length: count || 1 }, (_, i) => {
      // The middle row has a count of 0 and still gets one floret, hence the fallback to 1, which
      // also avoids dividing by zero. Adding the radius, read as radians, starts each circle at
      // another angle so that the florets don't line up in spokes.
      const angle = (i / (count || 1)) * Math.PI * 2 + radius
      return [Math.sin(angle) * radius + throwTo(-2, 2), Math.cos(angle) * radius + throwTo(-2, 2), (i + shade) % 2]
    }),
  )
  // Places are listed from the middle outwards and drawn in reverse, so the inner florets lie on
  // top.
  return (
    disc(0, 0, 44, colours[0]) +
    places
      .reverse()
      .map(([x, y, shade]) => at(x, y, floret(colours, shade), x * 7))
      .join('')
  )
}

export const eustoma = ([dark, middle, light]) =>
  ring(6, () => path(petal(27, 48), middle, edge(dark, 1.2))) +
  ring(5, () => path(petal(22, 36), light, edge(dark, 1.2)), 30) +
  ring(4, () => path(petal(13, 22), light, edge(dark, 1.2))) +
  disc(0, 0, 6, lime[1]) +
  disc(0, 0, 2.5, yellow[1])

/**
 * The passed colours reach the petals and veins only; the lip and the heart keep their rosy and
 * yellow. The two broad petals come after the ring of three and cover their inner ends.
 */
export const orchid = ([dark, middle, light]) =>
  ring(3, () => path(petal(18, 46), light, edge(dark, 1))) +
  [-62, 62]
    .map(
      (turn) =>
        `<g transform="rotate(${turn})">${path(petal(34, 46), light, edge(dark, 1))}${line('M0-10V-34M-5-12L-10-30M5-12L10-30', middle, 1.4)}</g>`,
    )
    .join('') +
  path('M0-6C-14-2-12 16 0 24C12 16 14-2 0-6Z', rosy[1]) +
  disc(0, 0, 5, yellow[1])

export const gloriosa = () =>
  ring(6, () => path('M0 0C-12-14-2-26-9-47C10-36 12-16 0 0Z', red[1], edge(yellow[1], 3))) +
  ring(6, () => line('M0 0L10-26', lime[1], 1.6) + disc(10, -27, 2.6, orange[1]), 30) +
  disc(0, 0, 5, lime[1])

/**
 * The longest petals come first and the shorter rings cover their feet. Each ring is turned 13
 * degrees further than the last.
 */
export const protea = () =>
  [
    [14, 11, 48, rosy[1]],
    [14, 10, 41, pink[1]],
    [12, 9, 33, pink[2]],
  ]
    .map(([count, width, length, fill], i) =>
      ring(count, () => path(pointed(width, length), fill, edge(rosy[0], 0.8)), i * 13),
    )
    .join('') +
  disc(0, 0, 17, cream[1], edge(cream[0])) +
  ring(10, () => line('M0-4V-14', cream[0], 1.4))

// ——— Stems and leaves; a stem stands on 0, 0 and grows to -150

const blade = (fill = leaf[1], vein = leaf[0]) => path(pointed(13, 46), fill) + line('M0-4V-38', vein, 1.2)
/**
 * Two blades on opposite sides, the second 12 higher. Both grow from the stem because a blade has
 * its foot at 0, 0, the point it is turned about.
 */
const leaves = (y = -40) => at(0, y, blade(), -62) + at(0, y - 12, blade(leaf[2], leaf[1]), 58)
/**
 * `bend` is the control point of the curve, so the middle of the stalk moves aside by half of it;
 * both ends stay at x 0.
 */
const stalk = (top = -100, bend = 0) => line(`M0 0Q${bend} ${top / 2} 0 ${top}`, leaf[0], 4.5)

/**
 * The head is placed at -104 and drawn after the stalk, which ends at -100, so it covers the join.
 */
export const single = (head, scale = 1) => stalk() + leaves(-22) + at(0, -104, head, 0, scale)
/** A few of a kind, as one buys them. */
export const trio = (heads, scale = 0.72) => {
  // Takes one head or a list. A missing second or third falls back to the first, which stands
  // highest in the middle and is drawn last; the second goes left, the third right.
  const [a, b = a, c = a] = [heads].flat()
  return (
    line('M0 0Q-12-50-40-88M0 0V-110M0 0Q12-50 40-84', leaf[0], 4) +
    at(-12, -30, blade(), -70) +
    at(12, -34, blade(leaf[2], leaf[1]), 68) +
    at(-42, -84, b, -14, scale) +
    at(42, -80, c, 14, scale) +
    at(0, -118, a, 0, scale)
  )
}

/**
 * Unlike the round heads, this one has its foot near 0, 0 and rises to -48, so a stem placed there
 * meets its base. The last path repeats the left petal as a thin shadow.
 */
export const tulipHead = ([dark, middle, light]) =>
  path('M-22-40C-34-8-20 6 0 6C20 6 34-8 22-40C14-34 8-28 0-18C-8-28-14-34-22-40Z', middle) +
  path('M0-48C-18-30-16-4 0 5C16-4 18-30 0-48Z', light) +
  path('M-22-40C-34-8-20 6 0 6C-12-4-14-24-22-40Z', dark, 'opacity=".35" ')
export const callaHead = ([dark, middle, light]) =>
  path('M0 12C-26-4-34-36-12-52C4-62 22-58 34-66C36-40 26-4 0 12Z', light, edge(dark, 1.2)) +
  path('M0 10C-14-8-20-32-2-46C12-52 22-50 32-62C16-44 10-10 0 10Z', middle) +
  line('M0-10L8-38', yellow[1], 6)
export const anthurium = () =>
  path('M0 34C-30 14-52-6-42-30C-34-46-10-44 0-26C10-44 34-46 42-30C52-6 30 14 0 34Z', red[1], edge(red[0])) +
  line('M0-22Q-20 0 0 30M0-22Q20 0 0 30', red[2], 1.6) +
  line('M0-20L16-50', yellow[1], 8)

const spike = ([dark, middle, light], florets = 11) => {
  const rows = Array.from({ length: florets }, (_, i) => {
    // Blossoms shrink towards the tip: with 11 rows the size goes from 1 to about 0.44, and their
    // distance from the stem shrinks with it.
    const size = 1 - (i / florets) * 0.62
    const flower = ring(5, () => disc(0, -6, 6.5, i % 2 ? light : middle, edge(dark, 0.6))) + disc(0, 0, 2.4, '#fff8')
    // Rows climb by 10.5, from -48 to -153 for 11 rows, which stays below the stem's end at -168.
    // More than a row or so beyond that would outgrow the stem.
    const y = -48 - i * 10.5
    return at(-11 * size, y, flower, i * 20, size) + at(11 * size, y - 4, flower, i * 33, size)
  })
  return line('M0 0V-168', leaf[0], 4) + leaves(-14) + rows.join('')
}
/**
 * The outer spikes have 9 rows, lean 9 degrees away and are smaller; the full one is drawn last,
 * in front.
 */
export const spikes = (colours) =>
  at(-32, 0, spike(colours, 9), -9, 0.86) + at(32, 0, spike(colours, 9), 9, 0.86) + at(0, 4, spike(colours))

/** Fine stems with many small blossoms. */
export const spray = (blossom, seed = 3, count = 46, height = 150) => {
  // The order of throws is part of the picture: angle and distance for each tip, then a size for
  // each blossom after sorting. An extra throw anywhere changes all that follow it.
  const to = dice(seed)
  const tips = Array.from({ length: count }, () => {
    // Radians either side of upright, about 41 degrees. The tips are then sorted by y, the highest
    // first, so that lower blossoms overlap those behind them.
    const angle = to(-0.72, 0.72)
    const far = to(0.45, 1) * height
    return [Math.sin(angle) * far, -Math.cos(angle) * far]
  }).sort((a, b) => a[1] - b[1])
  // All stems share one path. The control point has 0.6 of the height but a quarter of the
  // sideways distance, so stems rise steeply together and fan out near the tips.
  const stems = tips.map(([x, y]) => `M0 0Q${round(x * 0.25)} ${round(y * 0.6)} ${round(x)} ${round(y)}`).join('')
  return line(stems, '#6fae7c', 1.2) + tips.map(([x, y]) => at(x, y, blossom, x * 5, to(0.8, 1.25))).join('')
}
export const tiny = ([dark, middle, light]) => disc(0, 0, 6.5, light, edge(dark, 0.8)) + disc(0, 0, 2.6, middle)
/**
 * Leaving `heart` out gives white; only an explicit null reaches the fallback and takes the middle
 * colour.
 */
export const star = ([dark, middle, light], heart = '#fff') =>
  ring(5, () => path(pointed(4, 10), light, edge(dark, 0.6))) + disc(0, 0, 2.2, heart ?? middle)
export const berry = ([dark, middle, light]) =>
  disc(0, 0, 10, middle, edge(dark, 1)) + disc(-3, -3, 3, light) + line('M0-9V-13', leaf[0], 2)

/**
 * Sets a shape on both sides of a stem, the right one 6 higher. The pairs share a height of 140,
 * so 7 of them stand 20 apart. The size falls by 0.085 a pair whatever the count, from 1.1 to 0.59
 * for 7; `count` must stay at 13 or less, as a 14th would have a negative size.
 */
export const pairs = (shape, count = 7, turn = 62) =>
  line('M0 0V-158', leaf[0], 3.4) +
  Array.from({ length: count }, (_, i) => {
    const size = 1.1 - i * 0.085
    return at(0, -18 - i * (140 / count), shape, -turn, size) + at(0, -24 - i * (140 / count), shape, turn, size)
  }).join('') +
  at(0, -150, shape, 0, 0.5)
export const branches = (branch) => at(-14, 0, branch, -24, 0.86) + at(14, 0, branch, 24, 0.86) + at(0, 0, branch)
/**
 * Drawn upwards from its foot at 0, 0, so that turning it swings it about the point where it is
 * attached.
 */
export const coin = ([dark, middle]) =>
  line('M0 0V-12', dark, 1.6) + disc(0, -26, 15, middle, edge(dark, 0.9)) + line('M0-14V-34', dark, 0.9)
export const lance = ([dark, middle]) => path(pointed(12, 44), middle, edge(dark, 0.9)) + line('M0-4V-36', dark, 0.9)
export const needle = ([dark, middle]) => path(pointed(4.5, 50), middle, edge(dark, 0.5))

export const monstera = () =>
  path(
    'M0 0C-14-6-44-8-52-34L-28-30L-56-44C-58-56-54-68-46-78L-24-56L-40-86C-30-98-16-104 0-112C16-104 30-98 40-86L24-56L46-78C54-68 58-56 56-44L28-30L52-34C44-8 14-6 0 0Z',
    leaf[1],
    edge(leaf[0]),
  ) + line('M0 0V-100M0-20L-30-22M0-20L30-22M0-48L-36-62M0-48L36-62', leaf[2], 2)
/**
 * `turn` works twice: it moves the tip sideways by 0.6 of itself and then leans the whole blade by
 * 0.7 of itself. For -34 that is a tip at -20.4 and a lean of -23.8 degrees.
 */
export const grass = () =>
  [-34, -22, -12, 0, 10, 22, 36]
    .map((turn, i) => at(0, 0, path(`M-5 0Q-9-90 ${turn * 0.6}-160Q8-90 5 0Z`, leaf[i % 3]), turn * 0.7))
    .join('')

// ——— Pots, paper, baskets; all stand on 0, 0

export const pot = ([dark, middle, light] = orange, width = 44) =>
  path(`M${-width} -46H${width}L${width * 0.74} 0H${-width * 0.74}Z`, middle) +
  path(`M${-width - 5} -58H${width + 5}V-44H${-width - 5}Z`, light) +
  path(`M${-width} -44H${width}L${width - 1} -39H${-width + 1}Z`, dark, 'opacity=".35" ')
export const bowl = (colours) => pot(colours, 62)

/**
 * The plant's foot is at -54, within the rim that runs from -58 to -44, and the pot is drawn
 * afterwards to hide it. Without colours the pot falls back to orange.
 */
export const potted = (plant, colours) => at(0, -54, plant) + pot(colours)
/**
 * Each leaf sits near the end of its own stalk and both turn together about the foot. The further
 * a stalk leans, the smaller it is: 0.79 at 84 degrees.
 */
export const pothos = () =>
  [-80, -55, -30, -8, 14, 36, 60, 84]
    .map((turn, i) =>
      at(
        0,
        0,
        line('M0 0V-56', leaf[0], 2.5) +
          at(
            0,
            -50,
            path('M0 14C-26 4-26-30 0-44C26-30 26 4 0 14Z', leaf[1 + (i % 2)], edge(leaf[0], 1)) +
              line('M0 8V-30', leaf[0], 1),
          ),
        turn,
        1 - Math.abs(turn) / 400,
      ),
    )
    .join('')
/**
 * The two trunks are mirror images, so their bends cross. The first five fans share one centre;
 * with leaves 72 degrees apart, their turns amount to 48, 20, 0, 52 and 24, so no leaf lies
 * exactly on another.
 */
export const moneyTree = () =>
  line('M-5 0Q7-22-4-40Q7-56 0-74', brown[1], 8) +
  line('M5 0Q-7-22 4-40Q-7-56 0-74', brown[2], 7) +
  [-96, -52, 0, 52, 96]
    .map((turn) =>
      at(
        0,
        -70,
        ring(5, () => path(pointed(9, 40), leaf[1], edge(leaf[0], 0.8))),
        turn,
        0.85,
      ),
    )
    .join('') +
  at(
    -34,
    -92,
    ring(5, () => path(pointed(9, 40), leaf[2], edge(leaf[0], 0.8))),
    0,
    0.72,
  ) +
  at(
    34,
    -92,
    ring(5, () => path(pointed(9, 40), leaf[2], edge(leaf[0], 0.8))),
    30,
    0.72,
  ) +
  at(
    0,
    -118,
    ring(6, () => path(pointed(9, 40), leaf[1], edge(leaf[0], 0.8))),
    0,
    0.85,
  )
/**
 * The first number gives both the place and the lean, 0.7 of it each: -30 stands at -21 and leans
 * 21 degrees left. The largest leaf is last and so in front.
 */
export const snakePlant = () =>
  [
    [-30, 0.8],
    [28, 0.84],
    [-14, 1],
    [14, 0.94],
    [0, 1.1],
  ]
    .map(([x, size]) =>
      at(
        x * 0.7,
        0,
        path('M-11 0C-16-50-8-90 0-118C8-90 16-50 11 0Z', leaf[1], edge(yellow[2], 3)) +
          line('M-9-20H9M-10-42H10M-8-64H8M-6-84H6', leaf[0], 3),
        x * 0.7,
        size,
      ),
    )
    .join('')
/**
 * From outside in, the rings have 8, 7, 6 and 5 petals, which get shorter and narrower.
 */
export const succulent = ([dark, middle, light]) =>
  [44, 34, 23, 13]
    .map((length, i) =>
      ring(8 - i, () => path(petal(13 - i * 2, length), i % 2 ? light : middle, edge(dark, 0.9)), i * 22),
    )
    .join('')
/**
 * The sign of `turn` picks the side. Blossoms follow an arch: their heights are -76, -94.5, -108
 * and -116.5, so the steps flatten out, while x for a turn of 30 runs from 10.5 to 44.7.
 */
export const orchidStem = (turn, colours = pink) =>
  line(`M0 0Q${turn * 0.2}-90 ${turn * 1.4}-128`, leaf[0], 3) +
  [0, 1, 2, 3]
    .map((i) => at(turn * (0.35 + i * 0.38), -76 - i * 21 + i * i * 2.5, orchid(colours), turn / 3, 0.46 - i * 0.035))
    .join('')
export const orchidPlant = (stems) =>
  stems.map((turn) => orchidStem(turn, rosyWhite)).join('') +
  at(0, 2, path(petal(20, 62), leaf[1], edge(leaf[0], 1)), -74) +
  at(0, 2, path(petal(20, 62), leaf[2], edge(leaf[0], 1)), 74)
/**
 * May stand below `orchidPlant` because it is read only when that is called; a call made while the
 * module is still above this line would throw.
 */
const rosyWhite = ['#e08fb4', '#f6b6d0', '#fde3ee']

/**
 * Turns a height and some sideways places into x, y pairs. Here x is a fraction that `posy`
 * multiplies by its width, while y is used as it is.
 */
const row = (y, ...xs) => xs.map((x) => [x, y])
const full = [
  row(-58, 0),
  row(-44, -0.62, 0.62),
  row(-24, -0.36, 0.36),
  row(-14, -1, 1),
  row(4, 0),
  row(10, -0.68, 0.68),
  row(28, -0.34, 0.34),
]
/**
 * A lower bunch of 7 places against the 12 of `full`. In both, rows run from back to front, and
 * `posy` deals the heads out in that order, starting again when they run out.
 */
const flat = [row(-22, -0.4, 0.4), row(-12, -1, 1), row(8, -0.7, 0, 0.7)]

/** Heads close together, the front ones last. */
export const posy = (heads, width = 62, scale = 0.5, rows = full) =>
  rows
    .flat()
    .map(([x, y], i) => at(x * width, y, heads[i % heads.length], i * 47, scale))
    .join('')
/**
 * Comes in two halves because the flowers go between them. An undefined ribbon, as `bouquet`
 * passes when it gets none, becomes red.
 */
const wrap = ([dark, middle, light], ribbon = red[1]) => ({
  back: path('M0 4L-92-104Q-58-130-26-122Q0-140 26-122Q58-130 92-104Z', light, edge(dark, 1)),
  front:
    path('M0 8L-84-74Q-40-46 0-42Q40-46 84-74Z', middle, edge(dark, 1)) +
    path('M0 8L-84-74Q-44-52-12-42Z', light) +
    path('M-9-4L-26 34L-8 26L0 36L8 26L26 34L9-4Z', middle, edge(dark, 1)) +
    path('M0-2C-22-20-34-2-24 6C-14 10-6 4 0-2C6 4 14 10 24 6C34-2 22-20 0-2Z', ribbon) +
    disc(0, -1, 5, ribbon, edge('#0002', 1)),
})
/**
 * Each sheet is dark, middle, light, the order in which `wrap` takes them apart.
 */
export const paper = {
  pink: ['#e7a4b6', '#f8cdd7', '#fde8ec'],
  kraft: ['#b98d5f', '#d7b184', '#ecd3b0'],
  white: ['#cdd5d0', '#eaf0ec', '#ffffff'],
  black: ['#20242b', '#343a44', '#4a525e'],
  blue: ['#8fb2d6', '#c3d9ef', '#e4eff9'],
  lilac: ['#b7a0cf', '#d9c9e8', '#efe6f6'],
}
export const bouquet = (heads, sheet = paper.pink, ribbon, green = true) => {
  const { back, front } = wrap(sheet, ribbon)
  // The inner `at` lifts the leaf 40 from the pivot before the outer one turns it, so the leaves
  // fan out round 0, -50 with their feet apart.
  const greens = green ? [-62, -36, 36, 62].map((turn) => at(0, -50, at(0, -40, lance(leaf)), turn)).join('') : ''
  return at(0, -22, back + greens + at(0, -88, posy(heads)) + front, 0, 0.96)
}

/** Flowers on a stand, as they are sent to an opening. */
export const stand = (heads, tiers) => {
  // `rows` chooses between `full` and `flat`; the leaves come first and so lie behind the heads.
  const cluster = (rows) =>
    [-84, -58, 58, 84].map((turn) => at(0, 10, at(0, -40, lance(leaf)), turn)).join('') + posy(heads, 56, 0.46, rows)
  // Each entry is height, size and rows, from the lowest cluster up. `tiers` must be 1, 2 or 3,
  // since it picks from this list.
  const clusters = [
    [[-104, 1.15, full]],
    [
      [-66, 1.05, flat],
      [-146, 0.92, flat],
    ],
    [
      [-50, 0.84, flat],
      [-108, 0.74, flat],
      [-160, 0.62, flat],
    ],
  ][tiers - 1]
  return (
    line('M-44 0L0-170L44 0M0 0V-170', brown[1], 4) +
    clusters.map(([y, size, rows]) => at(0, y, cluster(rows), 0, size)).join('') +
    path('M-50-12H50L44 8H-44Z', red[1]) +
    line('M-26-2H26', yellow[2], 3)
  )
}

/**
 * `inside` is drawn over the back of the glass and under the half-clear lower shape, so stems show
 * through it. The white gleam comes last.
 */
export const glass = (inside = '') =>
  path(
    'M-30-96C-24-62-40-40-36-8Q-34 0-24 0H24Q34 0 36-8C40-40 24-62 30-96Z',
    '#cfe8ef',
    'opacity=".75" stroke="#7fb3c4" stroke-width="2" ',
  ) +
  inside +
  path('M-33-52C-40-34-39-20-36-8Q-34 0-24 0H24Q34 0 36-8C39-20 40-34 33-52Z', '#9fd0de', 'opacity=".55" ') +
  line('M-22-84C-19-62-30-42-28-18', '#fff', 4)

/**
 * The view starts at 0, 0, so plants, which grow into negative y, have to be moved into it with
 * `at` first.
 */
export function svg(width, height, ...markup) {
  const whole = markup.join('')
  // Only the parts this picture reaches are written, although the module's map holds those of all
  // pictures so far. This local `parts` hides that map inside the function.
  const parts = [...partsOf(whole)].map(([number, inside]) => `<g id="p${number}">${inside}</g>`).join('')
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}"><defs>${parts}</defs>${whole}</svg>\n`
}
