/**
 * Draws the goods and flower materials of the demo shop into public/static/goods/. Needs Chromium. The results are
 * committed. They are WebP, as photos would be: a list full of vector drawings stutters while each is laid out.
 */
import { mkdirSync, writeFileSync } from 'node:fs'
import { openDrawingBoard } from './drawing.mjs'
import {
  anthurium,
  at,
  ball,
  berry,
  blue,
  blush,
  bouquet,
  bowl,
  branches,
  brown,
  callaHead,
  carnation,
  champagne,
  coin,
  cream,
  daisy,
  disc,
  edge,
  eustoma,
  floret,
  glass,
  gloriosa,
  grass,
  hydrangea,
  lance,
  leaf,
  lily,
  lime,
  line,
  moneyTree,
  monstera,
  needle,
  orange,
  orchidPlant,
  orchidStem,
  pairs,
  paper,
  path,
  peony,
  pink,
  posy,
  pot,
  pothos,
  potted,
  protea,
  red,
  rose,
  rosy,
  silver,
  single,
  snakePlant,
  spikes,
  spray,
  stand,
  star,
  succulent,
  sunflower,
  tiny,
  trio,
  tulipHead,
  violet,
  white,
  yellow,
  svg,
} from './flowers.mjs'

/**
 * Taken from the place of this script, so it can be started from any directory. The slash at the
 * end matters: without it, `new URL('rose.webp', folder)` would replace `goods` instead of going
 * into it.
 */
const folder = new URL('../public/static/goods/', import.meta.url)
// With `recursive`, missing parents are made as well, and a folder that already exists is no
// error.
mkdirSync(folder, { recursive: true })
/** Sharp over the whole width of a goods page, and light in a list. */
const size = 480

// ——— The pictures: ground, what stands on it, how high it stands

const grounds = {
  green: '#eef7f0',
  pink: '#fdf0f3',
  warm: '#fdf5e9',
  blue: '#eef4fb',
  lilac: '#f5f0fa',
  red: '#fdecec',
  grey: '#f3f5f4',
}
/**
 * Shared by the mixed bouquet and the vase with flowers, so a change here alters both pictures.
 * The flowers are drawn once, when the script starts, and placed anew in each picture.
 */
const mixed = [rose(pink), daisy(white), rose(champagne), eustoma(violet), carnation(red)]

/**
 * Shared by the three flower baskets, which differ in the number given to `stand`: 1, 2 or 3. A
 * flower added here appears in the choice for all three.
 */
const festive = [rose(red), lily(pink), daisy(yellow, 18, brown), carnation(red), daisy(orange, 18)]

/**
 * The key becomes the name of the file: `rose-pink` is written as `rose-pink.webp`, so renaming a
 * key leaves the old file behind and breaks whatever refers to it. The first entry must be a key
 * of `grounds`, or the background gets no valid colour. Drawings are pieces of SVG text joined
 * with `+`, and what comes later covers what came before: in `box` the roses come first, so that
 * the front of the box hides their lower part. A drawing stands on 0, 0 and grows upwards into
 * negative y, as the box does from 0 to -74.
 */
const pictures = {
  rose: ['red', trio(rose(red))],
  'rose-pink': ['pink', trio(rose(pink))],
  'rose-champagne': ['warm', trio(rose(champagne))],
  'rose-white': ['green', trio(rose(white))],
  'rose-violet': ['lilac', trio(rose(violet))],
  'rose-blue': ['blue', trio(rose(blue))],
  'rose-deep': ['pink', trio(rose(rosy))],
  'rose-orange': ['warm', trio(rose(orange))],
  'rose-mixed': ['pink', trio([rose(champagne), rose(pink), rose(violet)])],
  carnation: ['red', trio(carnation(red))],
  'carnation-pink': ['pink', trio(carnation(pink))],
  'carnation-white': ['green', trio(carnation(white))],
  'carnation-mixed': ['warm', trio([carnation(orange), carnation(pink), carnation(red)])],
  'lily-pink': ['pink', trio(lily(pink), 0.82)],
  lily: ['green', trio(lily(white), 0.82)],
  'lily-yellow': ['warm', trio(lily(yellow), 0.82)],
  sunflower: ['warm', trio(sunflower(), 0.78)],
  hydrangea: ['blue', single(hydrangea(blue), 1.25)],
  'hydrangea-pink': ['pink', single(hydrangea(pink), 1.25)],
  'hydrangea-green': ['green', single(hydrangea(lime), 1.25)],
  ranunculus: ['green', trio(peony(white))],
  peony: ['pink', trio(peony(pink), 0.8)],
  tulip: ['pink', trio([tulipHead(pink), tulipHead(yellow), tulipHead(red)], 0.95)],
  calla: ['green', trio(callaHead(white), 0.85)],
  anthurium: ['red', trio(anthurium(), 0.78)],
  gerbera: ['warm', trio([daisy(orange, 18), daisy(rosy, 18), daisy(yellow, 18, brown)], 0.74)],
  pompon: ['green', trio(ball(lime))],
  'eustoma-pink': ['pink', trio(eustoma(pink), 0.76)],
  eustoma: ['green', trio(eustoma(white), 0.76)],
  'eustoma-champagne': ['warm', trio(eustoma(champagne), 0.76)],
  'babys-breath': ['blue', spray(tiny(white), 3, 60)],
  'babys-breath-pink': ['pink', spray(tiny(pink), 3, 60)],
  'lovers-grass': ['lilac', spray(star(violet), 5, 64)],
  statice: ['lilac', spray(floret(violet, 1), 11, 56)],
  daisy: ['green', spray(at(0, 0, daisy(white, 12), 0, 0.34), 17, 22)],
  waxflower: ['pink', spray(at(0, 0, floret(blush, 1), 0, 1.3), 21, 34)],
  'blue-star': ['blue', spray(star(blue), 9, 40)],
  'plum-twig': ['red', spray(at(0, 0, star(red, yellow[1]), 0, 1.2), 25, 36)],
  stock: ['lilac', spikes(violet)],
  snapdragon: ['pink', spikes(pink)],
  delphinium: ['blue', spikes(blue)],
  berries: ['red', spray(berry(red), 13, 24)],
  eucalyptus: ['green', branches(pairs(coin(silver), 6))],
  'eucalyptus-small': ['green', branches(pairs(coin(silver), 9))],
  foliage: ['green', branches(pairs(lance(leaf), 6))],
  monstera: [
    'green',
    at(-30, 0, line('M0 0V-60', leaf[0], 4) + at(0, -54, monstera(), 0, 0.7), -22) +
      at(12, 0, line('M0 0V-60', leaf[0], 4) + at(0, -50, monstera()), 10),
  ],
  palm: ['green', branches(pairs(needle(leaf), 13, 50))],
  'silver-leaf': ['grey', branches(pairs(lance(silver), 7))],
  fern: ['green', branches(pairs(needle([leaf[0], leaf[2]]), 16, 66))],
  grass: ['green', grass()],
  protea: ['warm', single(protea(), 1.3)],
  gloriosa: ['red', trio(gloriosa(), 0.86)],
  orchid: ['grey', orchidStem(34, white) + orchidStem(-34, white)],
  pothos: ['green', potted(pothos(), white)],
  'money-tree': ['warm', potted(moneyTree(), orange)],
  'orchid-pot': ['pink', potted(orchidPlant([-26, 26]), white)],
  'orchid-bowl': ['pink', at(0, -54, orchidPlant([-46, -24, 0, 24, 46])) + bowl(white)],
  succulents: [
    'warm',
    at(-38, -66, succulent(leaf), 0, 0.72) +
      at(38, -66, succulent(['#9b5a86', '#c98bb2', '#e6b9d3']), 10, 0.72) +
      at(0, -84, succulent(['#5d9c8c', '#8ec7b8', '#bfe3d9']), 20, 0.85) +
      bowl(orange),
  ],
  succulent: ['warm', at(0, -78, succulent(['#5d9c8c', '#8ec7b8', '#bfe3d9']), 0, 1.1) + pot(orange)],
  'snake-plant': ['grey', potted(snakePlant(), white)],
  'monstera-pot': [
    'green',
    potted(
      [-46, 44, -8]
        .map((turn, i) => at(0, 0, line('M0 0V-50', leaf[0], 4) + at(0, -42, monstera(), 0, 0.52 + i * 0.06), turn))
        .join(''),
      white,
    ),
  ],
  'bouquet-red': ['red', bouquet([rose(red)], paper.black, red[1])],
  'bouquet-pink': ['pink', bouquet([rose(pink), rose(blush)], paper.pink, rosy[1])],
  'bouquet-champagne': ['warm', bouquet([rose(champagne)], paper.kraft, cream[1])],
  'bouquet-blue': ['blue', bouquet([rose(blue)], paper.blue, blue[1])],
  'bouquet-sunflower': ['warm', bouquet([sunflower(), daisy(white)], paper.kraft, yellow[1])],
  'bouquet-mixed': ['lilac', bouquet(mixed, paper.lilac, violet[1])],
  'bouquet-daisy': ['green', bouquet([daisy(white)], paper.white, yellow[1])],
  'bouquet-babys-breath': ['blue', bouquet([hydrangea(['#d6dee6', '#f2f5f8', '#ffffff'])], paper.blue, blue[1], false)],
  'bouquet-carnation': ['pink', bouquet([carnation(red), carnation(pink)], paper.white, rosy[1])],
  'bouquet-lily': ['green', bouquet([lily(white), carnation(pink), lily(pink)], paper.pink, leaf[1])],
  'bouquet-bridal': ['grey', bouquet([peony(white), eustoma(blush), rose(white)], paper.white, champagne[1])],
  basket: ['red', stand(festive, 1)],
  'basket-two': ['red', stand(festive, 2)],
  'basket-three': ['red', stand(festive, 3)],
  table: [
    'green',
    [-74, -46, 46, 74].map((turn) => at(0, -34, at(0, -44, lance(leaf)), turn)).join('') +
      at(0, -70, posy([rose(champagne), eustoma(white), peony(lime), eustoma(pink), rose(white)], 78, 0.5)) +
      path('M-70-34H70Q58 0 30 0H-30Q-58 0-70-34Z', white[2], edge(white[0], 2)),
  ],
  corsage: [
    'grey',
    at(
      0,
      -84,
      at(-10, 0, lance(leaf), -60) +
        at(10, 0, lance(leaf), 60) +
        at(-26, -24, rose(blush), 0, 0.6) +
        at(24, -18, rose(white), 0, 0.5) +
        at(0, -2, rose(pink), 0, 0.72) +
        path('M-4 30L-20 66L-6 58L0 68L6 58L20 66L4 30Z', champagne[1]) +
        disc(0, 32, 7, champagne[0]),
      0,
      1.35,
    ),
  ],
  vase: ['blue', at(0, 0, glass(), 0, 1.5)],
  'vase-flowers': [
    'green',
    at(0, -78, [-40, -12, 16, 40].map((turn) => at(0, 0, at(0, -20, lance(leaf)), turn)).join('')) +
      glass(line('M-14-4L10-96M14-4L-10-96M0-4V-96', leaf[0], 3)) +
      at(0, -118, posy(mixed, 50, 0.46)),
  ],
  card: [
    'pink',
    at(
      0,
      -70,
      path('M-62-44H62V44H-62Z', '#fff', edge(pink[1], 2)) +
        line('M-40 22H40M-40 10H18', pink[2], 4) +
        at(0, -16, rose(pink), 0, 0.42),
      -8,
    ),
  ],
  box: [
    'red',
    at(0, -92, posy([rose(red)], 58, 0.5)) +
      path('M-78-74H78L70 0H-70Z', '#343a44') +
      path('M-78-74H78V-62H-78Z', '#20242b') +
      path('M-8-74H8V0H-8Z', red[1]),
  ],
}

/**
 * One drawing board serves all the pictures, and `shot` and `toWebp` both belong to it, so it has
 * to stay open until the last file is written.
 */
const { shot, toWebp, close } = await openDrawingBoard()
// The pictures are made one after another, each awaited before the next begins. Should one fail,
// those before it are already written and those after it keep their former files.
for (const [name, [ground, drawing]] of Object.entries(pictures)) {
  // The ground covers the whole square of 240 by 240 and is handed over apart from the drawing,
  // which is placed on its own below.
  const backing = `<rect width="240" height="240" fill="${grounds[ground]}"/>`
  // Moves the drawing's foot from 0, 0 to 120, 208: the middle of the width, 32 units above the
  // lower edge. The top of `box`, at -74, thus comes to 134. A drawing has 208 units of height
  // before the upper edge cuts it off. The picture is laid out in 240 units but shot at `size`, so
  // sharpness can be changed there without touching any drawing.
  const picture = await shot(svg(240, 240, backing, at(120, 208, drawing)), size, size)
  // The name is resolved against `folder`, and a file of the same name is overwritten, so the
  // script can be run again after any change to the drawings.
  writeFileSync(new URL(`${name}.webp`, folder), await toWebp(picture))
}
// Comes after the loop, since each round still needs the board for its shot and for the turning
// into WebP.
await close()
