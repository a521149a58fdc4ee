/**
 * What the demo shops begin with. A file in rooms/ is loaded by itself:
 *
 *   seed('notices', (shop, { pick }) => notices(shop).push({ id: newId(), title: pick(titles) }))
 *   openWith({ '/admin/notice/detail': (shop) => ({ id: notices(shop)[0]!.id }) })
 *
 * The orders of the last months, with the shop's customers, goods and flowers, are there before. A room that builds on
 * another one imports its file: `import './purchases'`. Times are counted back from now (random.ts), the past is played
 * through the shop's own rules with `at` (../time.ts).
 */
import { parse } from '../../src/utils/query'
import type { ShopBooks, State } from '../shop'
import { dice, type Dice } from './random'

type Which = (shop: ShopBooks) => boolean

/** Florists who sell, those who buy (one of them does nothing else), or all shops with the wholesalers. */
export const sellers: Which = ({ info }) => !info.pfShopId && !info.onlyCg
export const buyers: Which = ({ info }) => !info.pfShopId
export const everyShop: Which = () => true
/** For records that belong to all shops: `seed('courses', () => courses().push(…), once)`. */
export const once: Which = ({ id }) => id === 1

interface Seed {
  fill: (shop: ShopBooks, luck: Dice) => void
  shops: Which
}

const seeds = new Map<string, Seed>()

/** Fills a room's records, with dice of its own: a new row here changes nothing in other rooms. */
export function seed(name: string, fill: Seed['fill'], shops = sellers) {
  if (seeds.has(name)) throw new Error(`two seeds are called ${name}`)
  seeds.set(name, { fill, shops })
}

const queries: Record<string, (shop: ShopBooks) => Record<string, unknown>> = {}

/** What pages have to be opened with, to show a record. One browser test opens every page so. */
export const openWith = (pages: typeof queries) => void Object.assign(queries, pages)

/** By page, the query that opens it in this shop: "?id=1". */
export const openings = (shop: ShopBooks): Record<string, string> =>
  Object.fromEntries(Object.entries(queries).map(([path, query]) => [path, parse(query(shop))]))

const numberOf = (name: string) => [...name].reduce((sum, letter) => Math.imul(sum, 31) + letter.charCodeAt(0), 7)

export function sow(state: State) {
  for (const [name, { fill, shops }] of seeds) {
    // The records' numbers are a room's own, too.
    state.lastId = Math.ceil(state.lastId / 10_000 + 1) * 10_000
    for (const shop of state.shops.filter(shops)) fill(shop, dice(numberOf(name) + shop.id))
  }
}

/** No two shops have a customer, a supplier or a flower of the same number: phones keep what is picked for them by it. */
export const numberedFrom = (first: number, { id }: ShopBooks): number => first + 100 * (id - 1)
