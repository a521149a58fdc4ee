/*
 * Keeps what a shop has set for the home page of its online store and builds from it the page that
 * customers get. Links and sections hold the ids of their targets as text, and offers hold entries
 * with a goods or spec number. Each call looks these up in the shop's current records, drops what
 * is hidden or gone, and returns copies, so the settings stay untouched. The florist's view of an
 * offer, by showOffer, keeps those entries instead.
 */
import type { GoodsSpec, Goods } from '../../src/records/goods'
import {
  type Banner,
  type GoodsSection,
  type HomeModule,
  type HomePage,
  type Link,
  type NavGrid,
  type Offer,
  type OfferGoods,
  type OfferRecord,
  offerStatus,
  type ShownOffer,
  type ShownSection,
  type TopNav,
} from '../../src/records/shopfront'
import { byPlace } from '../lists'
import { type ShopBooks, stored } from '../shop'
import { goodsOf } from '../stock/categories'
import { storefrontPrice, useCases } from '../stock/goods'
import { now } from '../time'
import { articles } from './articles'

interface Home {
  modules: HomeModule[]
  topNav: TopNav
  banner: Banner
  navGrid: NavGrid
  seckill: Offer
  groupBuy: Offer
  hot: GoodsSection
  new: GoodsSection
  pullGoods: GoodsSection
}

/**
 * A function, so that each offer gets a goods list of its own; with a shared object, an entry
 * added to one would show up in the other.
 */
const emptyOffer = (): Offer => ({
  enabled: 1,
  title: '',
  subtitle: '',
  showCountdown: 1,
  expand: 0,
  startTime: 0,
  endTime: 0,
  desc: '',
  goods: [],
})

/**
 * With an empty value the section names no ids, so it shows no goods until something is chosen.
 */
const emptySection = (name: string): GoodsSection => ({ enabled: 1, name, type: 2, value: '', sort: 1 })

/** What customers see first in the shop's online store. */
export const home = stored('home', (): Home => ({
  modules: ['topNav', 'banner', 'navGrid', 'seckill', 'groupBuy', 'hot', 'new', 'pullGoods'].map((key) => ({
    key,
    enabled: 1,
  })),
  topNav: {
    enabled: 1,
    placeholder: '搜索鲜花、花束、绿植等',
    searchBtnColor: '#09C567',
    searchFontColor: '#FFFFFF',
    customerServiceEnabled: 1,
  },
  banner: { enabled: 1, interval: 3, list: [] },
  navGrid: { enabled: 1, cols: 5, list: [] },
  seckill: emptyOffer(),
  groupBuy: emptyOffer(),
  hot: emptySection('热门推荐'),
  new: emptySection('今日上新'),
  pullGoods: emptySection('更多商品'),
}))

/**
 * Gives a path one leading slash, whether it had one or not: static/a.webp and /static/a.webp both
 * become /static/a.webp. Empty paths and full web addresses stay as they are.
 */
const address = (path: string) => (!path || /^https?:/.test(path) ? path : `/${path.replace(/^\//, '')}`)

/** A goods by its own number, or with the spec that has it. */
function goodsAndSpec({ goods }: ShopBooks, id: number): { goods?: Goods; spec?: GoodsSpec } {
  // Goods are searched before specs, so if a number were in both, the goods would win. An unknown
  // number gives neither.
  const own = goods.find((row) => row.id === id)
  if (own) return { goods: own }
  const owner = goods.find(({ specList }) => specList.some((spec) => spec.id === id))
  return { goods: owner, spec: owner?.specList.find((spec) => spec.id === id) }
}

/** An entry with what its goods is today. Of one that is gone, what is known of it stays. */
export function showEntry(shop: ShopBooks, entry: OfferGoods): OfferGoods {
  const { goods, spec } = goodsAndSpec(shop, entry.goodsId)
  if (!goods) return { ...entry, realStock: 0 }
  // For a spec, price and stock are its own, not those of the goods around it. A spec without a
  // picture borrows the one of its goods.
  const { price, stock, stockSet, shortCover } = spec ?? goods
  return {
    ...entry,
    name: goods.name,
    specName: spec?.specName ?? '',
    cover: shortCover || goods.shortCover,
    originPrice: price,
    realStock: stockSet ? stock : 0,
  }
}

export const showOffer = (shop: ShopBooks, offer: Offer): OfferRecord => ({
  ...offer,
  status: offerStatus(offer, now().getTime()),
  goods: offer.goods.map((entry) => showEntry(shop, entry)),
})

/**
 * Splitting an empty text gives one empty piece, which Number would turn into id 0; the filter
 * prevents that. "3,,7" gives 3 and 7.
 */
const idsOf = ({ value }: Link) => value.split(',').filter(Boolean).map(Number)

/** Whether a tap still leads somewhere. */
export function leads(shop: ShopBooks, link: Link): boolean {
  const targets: Record<number, { id: number; status?: number }[]> = {
    1: articles(shop),
    2: shop.goods,
    3: shop.categories,
    4: useCases(shop),
    5: shop.materialClasses,
  }
  // One target that is there is enough, even if others in the link are gone. Only a status of 0
  // counts as hidden, so rows without a status pass. A type outside of the table leads nowhere.
  return idsOf(link).some((id) => targets[link.type]?.some((one) => one.id === id && one.status !== 0))
}

/** How many goods a part of the home page shows before its "更多". */
const first = 6

function shownOffer(shop: ShopBooks, offer: Offer, layoutCols: number): ShownOffer {
  const goods = offer.goods.flatMap((entry) => {
    const own = goodsAndSpec(shop, entry.goodsId).goods
    // An entry that is switched off drops out here, as does one whose goods is hidden or gone, so
    // neither counts in goodsTotal.
    if (!entry.status || !own?.status) return []
    const shown = showEntry(shop, entry)
    return {
      ...shown,
      name: shown.specName ? `${shown.name}（${shown.specName}）` : shown.name,
      coverUrl: address(shown.cover),
      originPrice: storefrontPrice(shop, own, shown.originPrice),
    }
  })
  // The total is taken before the cut, so that the page can tell there is more: of 9 goods in an
  // offer that isn't expanded, 6 are sent and goodsTotal is 9.
  return {
    ...offer,
    status: offerStatus(offer, now().getTime()),
    layoutCols,
    goodsTotal: goods.length,
    goods: offer.expand ? goods : goods.slice(0, first),
  }
}

/** Customers see the number that the florist has set, and what was really sold on top. */
const soldOf = ({ sold, actualSold }: Goods) => sold + actualSold

/** The goods of a part, each once, in the order that it names. */
export function goodsIn(shop: ShopBooks, section: GoodsSection): Goods[] {
  const ids = new Set(idsOf(section))
  // Hidden categories and use cases don't count, even if the section still names them.
  const shown = (rows: { id: number; status: number }[]) => rows.filter(({ id, status }) => status && ids.has(id))
  const found = () => {
    if (section.type === 3) {
      const categories = byPlace(shop.categories).filter((row) => shown([row]).length)
      // A goods can be in several of the categories; the set keeps it once, at its first place.
      return [...new Set(categories.flatMap(({ id }) => goodsOf(shop, id)))]
    }
    const scenes = new Set(shown(useCases(shop)).map(({ id }) => id))
    // The order comes from goodsOf here, so "4,9" and "9,4" give the same list.
    return goodsOf(shop).filter(({ id, useCaseIdList }) =>
      section.type === 4 ? useCaseIdList.some((scene) => scenes.has(scene)) : ids.has(id),
    )
  }
  const goods = found().filter(({ status }) => status)
  // Both sorts work on a copy. A goods with 30 set by the florist and 12 really sold ranks as 42.
  // Any other value of sort leaves the order in which the goods were found.
  if (section.sort === 2) return goods.toSorted((a, b) => soldOf(b) - soldOf(a))
  if (section.sort === 3) return goods.toSorted((a, b) => b.addTime.localeCompare(a.addTime))
  return goods
}

function shownSection(shop: ShopBooks, section: GoodsSection, layoutCols: number): ShownSection {
  const goods = goodsIn(shop, section)
  return {
    ...section,
    layoutCols,
    goodsTotal: goods.length,
    goods: goods.slice(0, first).map((one) => ({
      id: one.id,
      name: one.name,
      coverUrl: address(one.shortCover),
      price: storefrontPrice(shop, one, one.price),
      sold: soldOf(one),
    })),
  }
}

/** Worked out anew each time: a price that was changed or a goods that was hidden shows at once. */
export function homePage(shop: ShopBooks): HomePage {
  // The rest, parts, holds the two offers and the three sections.
  const { modules, topNav, banner, navGrid, ...parts } = home(shop)
  // Parts that are switched off are sent too, with their enabled flag. Only single navigation
  // entries are left out for being off, and slides or entries whose link leads nowhere. The last
  // argument of the calls below is the layout's number of columns, which is fixed here and not a
  // setting.
  return {
    modules,
    topNav: { ...topNav, merchantName: shop.info.merchantName },
    banner: {
      ...banner,
      list: banner.list
        .filter((slide) => leads(shop, slide))
        .map((slide) => ({ ...slide, imgUrl: address(slide.img) })),
    },
    navGrid: {
      ...navGrid,
      list: navGrid.list
        .filter((entry) => entry.enabled && leads(shop, entry))
        .map((entry) => ({ ...entry, iconUrl: entry.iconType === 2 ? address(entry.icon) : '' })),
    },
    seckill: shownOffer(shop, parts.seckill, 2),
    groupBuy: shownOffer(shop, parts.groupBuy, 1),
    hot: shownSection(shop, parts.hot, 3),
    new: shownSection(shop, parts.new, 2),
    pullGoods: shownSection(shop, parts.pullGoods, 1),
  }
}
