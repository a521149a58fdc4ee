/*
 * Fills everything the customer sees on the shop's front: articles, a category advertisement,
 * notices, the home page with its offers and sections, and ads. Articles come first, because the
 * banner and the advertisement store their ids. Links are kept as a type and a string value, and
 * the type decides whether that string holds ids of articles, goods, categories or use cases. The
 * page parameters at the end count on the order in which articles, notices and ads were pushed.
 */
import { endless, type GoodsSection, type Offer, type OfferGoods } from '../../../src/records/shopfront'
import { newId, type ShopBooks } from '../../shop'
import { ads } from '../../shopfront/ads'
import { articles } from '../../shopfront/articles'
import { home, showEntry } from '../../shopfront/home'
import { notices } from '../../shopfront/notices'
import { categorySetting } from '../../stock/categories'
import { useCases } from '../../stock/goods'
import { pictureOf } from '../pictures'
import { daysAgo } from '../random'
import { openWith, seed } from '../seeds'
import './goods'
import './materials'
import './storefront'

const picture = (number: number) => `static/shopfront/slide${number}.webp`
const text = (content: string) => ({ type: 3, content })

/**
 * The content of a block follows its type: a picture path for 1, a list of paths for 2, plain text
 * for 3.
 */
const written: [title: string, blocks: { type: number; content: string | string[] }[]][] = [
  ['新年花礼预订指南', [{ type: 1, content: picture(1) }, text('除夕前三天停止接单，请尽早预订。')]],
  [
    '鲜花怎么养得久',
    [
      text('收到花后请斜剪花脚，插入清水，每天换水。'),
      { type: 2, content: ['rose', 'lily', 'carnation', 'tulip'].map((name) => `static/goods/${name}.webp`) },
    ],
  ],
  ['配送范围与运费', [text('市区两小时内送达，郊区请提前一天预订。')]],
  ['婚礼手捧花与伴娘手腕花同色系搭配：从选花到当天保鲜的完整说明', [text('请提前三天到店选花。')]],
]

const noticed = ['花材到货', '停电通知', '早市花材', '绿植换盆', '会员日', '花束尺寸', '营业时间']

function writeTexts(shop: ShopBooks) {
  for (const [title, blocks] of written) articles(shop).push({ id: newId(), title, content: JSON.stringify(blocks) })
  // Index 1 is the article on flower care as long as the list was empty before the loop above, so
  // a new article belongs after it.
  shop.categories[0]!.picTextId = articles(shop)[1]!.id
  const [first, second] = shop.categories
  // The setting is stored as a JSON string. Type 1 carries an article id here, type 3 two category
  // ids joined by a comma.
  categorySetting(shop).advertisement = JSON.stringify([
    { type: 1, img: pictureOf('多头玫瑰').slice(1), value: String(articles(shop)[1]!.id) },
    { type: 3, img: pictureOf('生日').slice(1), value: `${first!.id},${second!.id}` },
  ])

  const add = (title: string, summary: string, positions: number[], sort: number, status: number, days: number) =>
    notices(shop).push({
      id: newId(),
      title,
      summary,
      positions,
      sort,
      status,
      content: JSON.stringify([text(summary), { type: 1, content: picture(1) }]),
      createTime: daysAgo(days, 10, days),
    })
  // Runs from the oldest notice to the newest. At 21 days the title is noticed[0] with issue 1, at
  // 1 day it is noticed[1] with issue 21. Only the last three days get status 1.
  for (let days = 21; days > 0; days--) {
    const title = `${noticed[days % noticed.length]}（第${22 - days}期）`
    add(title, '本期内容以门店公示为准。', [[2], [4], [8], [2, 4]][days % 4]!, 5, Number(days < 4), days)
  }
  add('中秋打烊安排', '中秋当天下午四点打烊。', [1, 8], 10, 0, 90)
  add('春节配送时间', '除夕至初三只接受到店自取，初四恢复配送。', [1, 8], 20, 1, 2)
  // Has to stay the last notice added: the pages for editing and previewing take the final entry
  // of the list.
  add('新年花礼开放预订', '新年花礼现已开放预订，提前三天下单享九五折，数量有限，先到先得。', [1, 2, 4, 8], 30, 1, 1)
}

const dayLong = 86_400

/** It began yesterday, and runs for some days more. */
function offer(title: string, subtitle: string, desc: string, goods: OfferGoods[]): Offer {
  // Unix seconds, cut down to the full minute: 1700000030 becomes 1699999980. Both ends of the
  // offer therefore fall on a minute.
  const now = Math.floor(Date.now() / 1000 / 60) * 60
  const times = { startTime: now - dayLong, endTime: now + 3 * dayLong }
  return { enabled: 1, title, subtitle, showCountdown: 1, expand: 0, ...times, desc, goods }
}

/**
 * `own` wins over these defaults, which is how the group offers set their own id, stock and group
 * size.
 */
const entry = (shop: ShopBooks, goodsId: number, price: number, own: Partial<OfferGoods> = {}): OfferGoods =>
  showEntry(shop, {
    goodsId,
    price,
    stock: 5,
    limit: 2,
    status: 1,
    name: '',
    specName: '',
    cover: '',
    originPrice: 0,
    realStock: 0,
    ...own,
  })

const section = (name: string, type: number, ids: number[], sort: number): GoodsSection => ({
  enabled: 1,
  name,
  type,
  value: ids.join(','),
  sort,
})

seed('shopfront', (shop, { between }) => {
  writeTexts(shop)
  const page = home(shop)
  // Categories are taken by position, and the fifth is skipped by the empty slot. Another order of
  // shop.categories would put wrong targets behind the entries below.
  const [love, birthday, elders, opening, , plants] = shop.categories.map(({ id }) => id) as number[]
  const scenes = useCases(shop).map(({ id }) => id)
  // Takes the first goods whose name contains the word. A word that fits nothing gives undefined,
  // and reading its id throws.
  const goods = (word: string) => shop.goods.find(({ name }) => name.includes(word))!
  const vase = goods('玻璃花瓶').specList

  page.banner.list = [
    { img: picture(1), type: 1, value: String(articles(shop)[0]!.id) },
    { img: picture(2), type: 2, value: ['开业大吉', '鸿运当头'].map((word) => goods(word).id).join(',') },
    { img: picture(3), type: 3, value: String(elders) },
    { img: picture(4), type: 4, value: scenes.slice(0, 2).join(',') },
  ]

  const roses = shop.materialClasses[0]!.id
  // Type 3 points to a category, 4 to a use case and 5 to a class of materials. An id that is
  // undefined does not throw later on, since join turns it into an empty string.
  const entries: [name: string, icon: string, type: number, ids: (number | undefined)[]][] = [
    ['送爱人', 'preset:1', 3, [love]],
    ['生日花束', 'preset:2', 3, [birthday]],
    ['送长辈', 'preset:9', 3, [elders]],
    ['开业花篮', 'static/goods/basket.webp', 3, [opening]],
    ['纪念日', 'preset:7', 4, [scenes[1]]],
    ['绿植盆栽', 'preset:16', 3, [plants]],
    ['玫瑰花材', 'preset:11', 5, [roses]],
    ['探望', 'preset:5', 4, [scenes[3]]],
  ]
  page.navGrid.list = entries.map(([name, icon, type, ids], at) => ({
    id: `nav_${1000 + at}`,
    name,
    icon,
    iconType: icon.startsWith('preset:') ? 1 : 2,
    enabled: Number(name !== '探望'),
    type,
    value: ids.join(','),
  }))

  // Each spec of the vase is an entry of its own, with the spec's id as goodsId and 10 off its
  // price. The default limit of 2 agrees with the text of the offer.
  page.seckill = offer('新年秒杀', '每天十点 数量有限', '每人每款限购两件，付款后当天配送。', [
    entry(shop, goods('一见钟情').id, 128),
    entry(shop, goods('怦然心动').id, 188.5),
    ...vase.map(({ id, price }) => entry(shop, id, price - 10)),
    entry(shop, goods('小确幸').id, 66),
  ])
  page.groupBuy = offer('邻里团购', '三人成团 一起省', '活动结束未拼成自动退款。', [
    ...[2, 3, 5].map((groupSize, at) => {
      // Prices are four fifths of the usual one, rounded to whole units: 59 gives 47.2 and so 47.
      // Only the middle offer, for groups of three, has a virtual group, after 60 minutes.
      const { id, price } = goods(['多肉小盆', '缤纷夏日', '向阳而生'][at]!)
      const group = { groupSize, virtualGroup: Number(at === 1), virtualMinutes: at === 1 ? 60 : 0, autoRefund: 1 }
      return entry(shop, id, Math.round(price * 0.8), { id: newId(), stock: between(5, 20), ...group })
    }),
    entry(shop, vase[1]!.id, 49, { id: newId(), groupSize: 2, virtualGroup: 0, virtualMinutes: 0, autoRefund: 1 }),
  ])

  // The order matters beyond the list itself: the ad for elders takes the goods at index 3.
  const chosen = ['香槟时光', '蓝色海洋', '甜蜜乐章', '感恩有你', '发财树', '星辰', '挚爱'].map(
    (word) => goods(word).id,
  )
  page.hot = section('热门推荐', 2, chosen, 2)
  page.new = section('今日上新', 3, [birthday!, love!], 3)
  page.pullGoods = section('更多商品', 4, scenes.slice(0, 1), 1)

  // Midnight of today in local time, unlike the running minute used by offer. Taking one second
  // off an end time makes it the last second of the day before.
  const now = Math.floor(new Date().setHours(0, 0, 0, 0) / 1000)
  const ad = { inTurn: 1, style: 0, url: '', goodsId: 0, startTime: now - 9 * dayLong, endTime: now + 30 * dayLong - 1 }
  // The four differ in whether they can be seen: running, switched off, ended before yesterday
  // although its status is 1, and one with no limits in time.
  ads(shop).push(
    { ...ad, id: newId(), type: 0, status: 1, adName: '新年花礼开放预订', adImgUrl: `/${picture(1)}` },
    { ...ad, id: newId(), type: 0, status: 0, adName: '开业花篮两小时送到', adImgUrl: `/${picture(2)}` },
    {
      ...ad,
      id: newId(),
      type: 0,
      status: 1,
      adName: '双十一花束',
      adImgUrl: `/${picture(4)}`,
      endTime: now - dayLong - 1,
    },
    {
      ...ad,
      id: newId(),
      type: 1,
      status: 1,
      adName: '送给长辈的花',
      adImgUrl: `/${picture(3)}`,
      style: 1,
      goodsId: chosen[3]!,
      startTime: 0,
      endTime: endless,
    },
  )
})

openWith({
  '/admin/ad/add': (shop) => ({ type: 0, id: ads(shop)[0]!.id }),
  '/admin/picText/picTextAdd': (shop) => ({ id: articles(shop)[1]!.id }),
  '/admin/shopNotice/add': (shop) => ({ id: notices(shop).at(-1)!.id }),
  '/admin/shopNotice/preview': (shop) => ({ id: notices(shop).at(-1)!.id }),
})
