/*
 * Times a tap on plus and a run of barcode lookups in a real browser, setting each figure beside a
 * simpler way to do the same. Both cases build their items from one generator and go through one
 * timer, so the figures of a pair can be compared. The tap case mounts a small app of its own,
 * removes it, and only then mounts the bare list. The cases run one after another, so none
 * disturbs the timing of the next.
 */
import { createPinia } from 'pinia'
import { type Component, createApp, defineComponent, h, nextTick, ref } from 'vue'
import { pageKey } from '@/app/usePage'
import Commodity from '@/components/shelf/Commodity.vue'
import { ClassColumns, indexBy, lists, useCatalogue, useSelection } from '.'
import { group } from './catalogue'
import type { Item } from './types'

export interface Measure {
  name: string
  /** Milliseconds: ours, and those of a bare list of the same length. */
  ms: number
  bare: number
  /**
   * `ms` divided by `bare`: 3 ms against 1.5 ms gives 2, and below 1 ours is the faster one.
   */
  ratio: number
}

const materials = (count: number): Item[] =>
  Array.from({ length: count }, (_, id) => ({
    id,
    itemId: 100_000 + id,
    classId: id % 20,
    name: `红玫瑰 ${id}`,
    ratio: 20,
    bigNum: 90_000,
    smallNum: 0,
    stock: 90_000,
    price: 12,
    bigPrice: 12,
    smallPrice: 1,
    weight: 1,
    bigUnit: '扎',
    smallUnit: '支',
  }))

/** What one run takes, in milliseconds. */
async function time(run: () => unknown, rounds = 200): Promise<number> {
  // A tenth of the rounds runs untimed first, so that the first, slower calls don't count: 20
  // before 200, 1 before 10.
  for (let round = 0; round < rounds / 10; round++) await run()
  const start = performance.now()
  for (let round = 0; round < rounds; round++) await run()
  return (performance.now() - start) / rounds
}

function mount(component: Component) {
  const place = document.body.appendChild(document.createElement('div'))
  place.style.cssText = 'display: flex; width: 375px; height: 700px; overflow: hidden'
  // Whatever hook is asked for, the answer is a new empty set, so components can register theirs
  // without a real page around them.
  const hooks = new Proxy({}, { get: () => new Set() })
  const app = createApp(component)
    .use(createPinia())
    .provide(pageKey, { hooks } as any)
  app.mount(place)
  return () => (app.unmount(), place.remove())
}

/** A tap on plus until the screen is up to date, with so many cards listed and fifty rows on the bill. */
async function tap(cards: number): Promise<Measure> {
  const items = materials(cards)
  let add!: (item: Item) => unknown
  const unmount = mount(
    defineComponent(() => {
      const bill = useSelection({ ...lists.catalogueBill, sounds: false }, 'bench')
      bill.save(items.slice(0, 50).map((item) => ({ ...item, bigCount: 1, smallCount: 0 })))
      const sections = group(items, ({ classId }) => String(classId))
      const catalogue = useCatalogue(async () => ({ code: 1, msg: '', data: sections }), bill)
      void catalogue.reload()
      add = (item) => bill.step(item, 'add')
      return () => [
        h(ClassColumns, { list: catalogue, selection: bill }, { default: ({ info }: any) => h(Commodity, { info }) }),
        h('footer', bill.allPrice),
      ]
    }),
  )
  await nextTick()
  // Reading `offsetHeight` forces the layout, which thereby counts in the time of the tap.
  const settle = () => nextTick(() => document.body.offsetHeight)
  const ms = await time(() => (add(items[0]!), settle()))
  unmount()
  localStorage.removeItem('selectList_bill_target_bench')

  // One ref for each row: a change of the first repaints one `li` and leaves the list around it
  // alone.
  const counts = items.map(() => ref(0))
  const Row = defineComponent(
    ({ at }: { at: number }) =>
      () =>
        h('li', counts[at]!.value),
    { props: ['at'] },
  )
  const unmountBare = mount(() => items.map((_, at) => h(Row, { at })))
  const bare = await time(() => (counts[0]!.value++, settle()))
  unmountBare()
  return { name: `plus, ${cards} cards listed`, ms, bare, ratio: ms / bare }
}

/** A thousand barcodes looked up among so many items. */
async function scan(rows: number): Promise<Measure> {
  const items = materials(rows)
  const index = indexBy(items, 'itemId')
  // 7919 shares no factor with 10,000, so the codes are all different and scattered: 100000,
  // 107919, 105838 and so on.
  const codes = Array.from({ length: 1000 }, (_, at) => String(100_000 + ((at * 7919) % rows)))
  const ms = await time(() => codes.map((code) => index.get(code)))
  const bare = await time(() => codes.map((code) => items.find(({ itemId }) => String(itemId) === code)), 10)
  return { name: `1000 barcodes among ${rows} items`, ms, bare, ratio: ms / bare }
}

/** For a browser on the development server; the built app does not hold it. */
export default async (): Promise<Measure[]> => [await tap(100), await tap(1000), await tap(5000), await scan(10_000)]
