import { texts } from './codes'

/**
 * Where a tap leads customers: to an article (1), goods (2), categories (3), scenes (4) or a class of flowers (5).
 * `value` has the ids, joined with ",".
 */
export interface Link {
  type: number
  value: string
}

/** The parts of the online shop's home page; the list of them has their order. */
export interface HomeModule {
  key: string
  enabled: number
}

export interface TopNav {
  enabled: number
  placeholder: string
  searchBtnColor: string
  searchFontColor: string
  customerServiceEnabled: number
}

export interface Slide extends Link {
  img: string
}

/** Slides or icons as their editor has them: `isLost` when their goal was deleted or hidden, so customers don't see them. */
export type Edited<Part extends { list: Link[] }> = Omit<Part, 'list'> & {
  list: (Part['list'][number] & { isLost: boolean })[]
}

export interface Banner {
  enabled: number
  /** How many seconds each slide stays. */
  interval: number
  list: Slide[]
}

export interface NavEntry extends Link {
  id: string
  name: string
  /** "preset:3" for one of the app's own icons, else the path of a picture. */
  icon: string
  /** 1 one of the app's own, 2 a picture. */
  iconType: number
  enabled: number
}

export interface NavGrid {
  enabled: number
  /** Icons in a row: 4 or 5. */
  cols: number
  list: NavEntry[]
}

export interface PresetIcon {
  key: string
  path: string
  url: string
  group: string
  title: string
  sort: number
}

export interface PresetGroup {
  key: string
  name: string
  list: PresetIcon[]
}

/** A goods, or one spec of it, in a flash sale or a group buying. */
export interface OfferGoods {
  /** Entries of a group buying keep one from their first save on. */
  id?: number
  /** Of the goods or of the spec. */
  goodsId: number
  price: number
  stock: number
  /** How many one customer may buy. */
  limit: number
  status: number
  name: string
  specName: string
  cover: string
  originPrice: number
  /** 0 where it isn't counted. */
  realStock: number
  /** From here on only in a group buying. */
  groupSize?: number
  virtualGroup?: number
  virtualMinutes?: number
  autoRefund?: number
}

/** A flash sale or a group buying. Times are seconds since the epoch, 0 while not set. */
export interface Offer {
  enabled: number
  title: string
  subtitle: string
  showCountdown: number
  /** All of its goods stand on the home page, not only the first. */
  expand: number
  startTime: number
  endTime: number
  desc: string
  goods: OfferGoods[]
}

export interface OfferRecord extends Offer {
  status: number
}

export const offerText = texts({ 0: '未开始', 1: '进行中', 2: '已结束' }, '未开始')

export function offerStatus({ enabled, startTime, endTime }: Offer, now = Date.now()): number {
  if (!enabled) return 2
  const seconds = Math.floor(now / 1000)
  if (!startTime || !endTime || seconds < startTime) return 0
  return seconds > endTime ? 2 : 1
}

/** What a flash sale or a group buying still lacks, in words. */
export function offerFault({ title, subtitle, startTime, endTime, desc }: Omit<Offer, 'goods'>): string {
  if (!title.trim()) return '请输入活动标题'
  if (title.trim().length > 10) return '活动标题不能超过10字'
  if (!subtitle.trim()) return '请输入活动副标题'
  if (subtitle.trim().length > 20) return '活动副标题不能超过20字'
  if (!startTime || !endTime) return '请选择活动时间'
  if (endTime <= startTime) return '结束时间必须大于开始时间'
  if (!desc.trim()) return '请输入活动说明'
  return desc.trim().length > 500 ? '活动说明不能超过500字' : ''
}

/** A part of the home page that shows goods: chosen ones (2), those of categories (3) or of scenes (4). */
export interface GoodsSection extends Link {
  enabled: number
  name: string
  /** 1 in the shop's own order, 2 the most sold first, 3 the newest first. */
  sort: number
}

interface ShownGoods {
  /** 1 rows, 2 or 3 cards side by side. */
  layoutCols: number
  /** How many there are, with those that aren't shown here. */
  goodsTotal: number
}

export interface ShownOffer extends Omit<Offer, 'goods'>, ShownGoods {
  status: number
  goods: (OfferGoods & { coverUrl: string })[]
}

export interface ShownSection extends GoodsSection, ShownGoods {
  goods: { id: number; name: string; coverUrl: string; price: number; sold: number }[]
}

/** The home page as customers see it. */
export interface HomePage {
  modules: HomeModule[]
  topNav: TopNav & { merchantName: string }
  banner: Omit<Banner, 'list'> & { list: (Slide & { imgUrl: string })[] }
  navGrid: Omit<NavGrid, 'list'> & { list: (NavEntry & { iconUrl: string })[] }
  seckill: ShownOffer
  groupBuy: ShownOffer
  hot: ShownSection
  new: ShownSection
  pullGoods: ShownSection
}

/** The end of an ad that has none, in seconds since the epoch. */
export const endless = 4102416000

export interface Ad {
  id: number
  adName: string
  adImgUrl: string
  /** 0 in the shop's own carousel, 1 on the mall's home page. */
  type: number
  status: number
  inTurn: number
  /** 0 leads to `url`, 1 to the goods. */
  style: number
  url: string
  goodsId: number
  startTime: number
  endTime: number
}

/** An article with pictures: `content` is the JSON text of its blocks. */
export interface Article {
  id: number
  title: string
  content: string
}

/** Where a notice shows. */
export const noticePlaces = [
  { id: 1, name: '商城首页' },
  { id: 2, name: '分类菜单' },
  { id: 4, name: '购物车' },
  { id: 8, name: '订单提交' },
]

export interface Notice {
  id: number
  title: string
  summary: string
  positions: number[]
  positionLabels: string[]
  /** The larger comes first. */
  sort: number
  /** 1 published, 0 withdrawn. */
  status: number
  content: string
  createTime: string
}
