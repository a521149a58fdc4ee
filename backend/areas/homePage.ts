/*
 * Serves the editor of the shop's home page: its modules, top bar, banner, icon grid, two timed
 * offers and three goods sections. What a form sends is turned into a complete new part, field by
 * field, and takes the place of the old one under home(shop) in a single assignment. A refusal on
 * the way therefore leaves the old part as it was. Reading adds what is not stored, such as
 * whether a link still leads somewhere.
 */
import { post } from '../../src/api/endpoint'
import { homePageConfigApi as api } from '../../src/api/home-page-config'
import type { StoredPicture } from '../../src/records/picture'
import {
  type Edited,
  endless,
  type GoodsSection,
  type HomeModule,
  type Link,
  type NavEntry,
  type Offer,
  offerFault,
  type OfferGoods,
  type Slide,
} from '../../src/records/shopfront'
import { countOf, listOf, moneyOf, on, onSuper, onPicture, oneOf, refuse } from '../on'
import { isOwnFile, keepFile, pictureKey, removeFiles } from '../phone/uploads'
import { newId, type ShopBooks } from '../shop'
import { home, homePage, leads, showEntry, showOffer } from '../shopfront/home'

/**
 * Gives 1 for 1, "1" and true, and 0 for everything else, a missing value and 2 included.
 */
const flag = (value: unknown) => Number(Number(value) === 1)

/**
 * Keeps just the type and the value, whatever else came along, such as the isLost that the editor
 * got with the link. The value is stored as text; an empty one or the number 0 is refused. Each
 * caller passes the types that its part allows.
 */
const linkOf = ({ type, value }: Partial<Link>, types: number[]): Link => ({
  type: oneOf(type, types),
  value: String(value || refuse('请选择关联内容')),
})

on(api.getHomePreview, (_, { shop }) => homePage(shop))

on(api.getModules, (_, { shop }) => ({ list: home(shop).modules }))
// The order of the list is the order of the modules on the page, so it is kept as sent.
on(api.saveModules, ({ items }, { shop }) => {
  const modules = listOf<Partial<HomeModule>>(items).map(({ key, enabled }) => ({
    key: String(key || refuse('参数错误')),
    enabled: flag(enabled),
  }))
  // The length is tested because an empty array counts as true. Since refuse stands where a value
  // is due, it has to leave by throwing, and nothing is assigned then.
  home(shop).modules = modules.length ? modules : refuse('没有可以保存的模块')
})

// The merchant's name comes from the shop's info at each reading and is not stored with the bar.
on(api.getTopNav, (_, { shop }) => ({ ...home(shop).topNav, merchantName: shop.info.merchantName }))
on(api.saveTopNav, ({ placeholder = '', searchBtnColor, searchFontColor, ...flags }, { shop }) => {
  // Takes # and six hex digits only, so #fff is refused. A missing colour becomes an empty text
  // and is refused, too.
  const colour = (text = '') => (/^#[0-9a-f]{6}$/i.test(text) ? text : refuse('颜色格式错误'))
  home(shop).topNav = {
    enabled: flag(flags.enabled),
    placeholder: placeholder.trim() || refuse('请输入搜索占位文案'),
    searchBtnColor: colour(searchBtnColor),
    searchFontColor: colour(searchFontColor),
    customerServiceEnabled: flag(flags.customerServiceEnabled),
  }
})

/**
 * Marks dead links on copies for the editor, so the owner can see and replace them, while the
 * stored links stay as they are.
 */
const edited = <Part extends { list: Link[] }>(shop: ShopBooks, part: Part): Edited<Part> => ({
  ...part,
  list: part.list.map((one) => ({ ...one, isLost: !leads(shop, one) })),
})

on(api.getBanner, (_, { shop }) => edited(shop, home(shop).banner))
on(api.saveBanner, ({ enabled, interval, list }, { shop }) => {
  const slides = listOf<Partial<Slide>>(list)
  // Ten slides pass and the eleventh is refused, before any slide is looked at.
  if (slides.length > 10) refuse('最多可添加10张轮播图')
  home(shop).banner = {
    enabled: flag(enabled),
    interval: oneOf(interval, [1, 2, 3, 4, 5, 6, 7, 8, 9, 10], '请选择 1~10 秒的轮播间隔时间'),
    list: slides.map(({ img, ...link }) => ({
      img: pictureKey(String(img || refuse('请上传轮播图'))),
      ...linkOf(link, [1, 2, 3, 4]),
    })),
  }
})

const uploads = ['/home-page-config/upload-banner', '/home-page-config/upload-nav-icon']
// Both uploads do the same: they keep the first file sent, ignore any further ones and answer with
// what keepFile returns.
for (const path of uploads) {
  onPicture(post<void, StoredPicture>(path), async (_, { files, shop }) => {
    if (!files[0]) return refuse('请选择图片')
    return keepFile(shop, Buffer.from(await files[0].arrayBuffer()))
  })
}

// The path comes from the request, so it goes to removeFiles only if isOwnFile finds it to be this
// shop's. A missing path is treated as an empty one.
on(api.deleteBannerImg, ({ filePath = '' }, { shop }) =>
  isOwnFile(shop, filePath) ? removeFiles([filePath]) : refuse('文件不存在'),
)

/**
 * The place of a title decides which picture belongs to it. A title put in between, or a change in
 * the order of the groups, would shift the pictures of those after it.
 */
const groups = [
  { key: 'bouquet', name: '花束', titles: '爱情 生日 婚礼 商务 探望 毕业 周年 道歉 长辈 节日' },
  { key: 'material', name: '花材', titles: '玫瑰 百合 康乃馨 向日葵 绣球 雏菊' },
]

on(api.getNavGridPresetIcons, () => {
  // Runs on through both groups, while sort starts again in each: the first group has ten titles,
  // so 玫瑰 gets picture 11 but sort 1.
  let number = 0
  return {
    groups: groups.map(({ key, name, titles }) => ({
      key,
      name,
      list: titles.split(' ').map((title, index) => {
        // The number is raised here, before the key in the next line uses it, so both name the
        // same picture.
        const path = `images/navGrid-default/navGrid-default${++number}.png`
        return { key: `preset:${number}`, path, url: `/${path}`, group: key, title, sort: index + 1 }
      }),
    })),
  }
})

on(api.getNavGrid, (_, { shop }) => edited(shop, home(shop).navGrid))
// Names and icons may be empty, but each entry needs a link of type 3, 4 or 5. An iconType other
// than 2 is taken as 1.
on(api.saveNavGrid, ({ enabled, cols, list }, { shop }) => {
  home(shop).navGrid = {
    enabled: flag(enabled),
    cols: oneOf(cols, [4, 5]),
    list: listOf<Partial<NavEntry>>(list).map(({ id, name, icon, iconType, enabled: shown, ...link }) => ({
      id: String(id ?? ''),
      name: String(name ?? ''),
      icon: String(icon ?? ''),
      iconType: Number(iconType) === 2 ? 2 : 1,
      enabled: flag(shown),
      ...linkOf(link, [3, 4, 5]),
    })),
  }
})

/**
 * Refuses 0 as well, with the same words that countOf gets for a value it can't read.
 */
const count = (value: unknown, msg: string) => countOf(value, msg) || refuse(msg)

/** A second of the calendar; 0 for what is none. */
const secondOf = (value: unknown) => (Number(value) > 0 && Number(value) < endless ? Math.floor(Number(value)) : 0)

/**
 * Checks what the owner may set: goods, price, stock and limit must be there and above 0. The size
 * and the real stock start out blank, whatever was sent, because showEntry looks them up in the
 * shop. The word names the kind of offer in the messages.
 */
function readEntry(shop: ShopBooks, sent: Partial<OfferGoods>, word: string): OfferGoods {
  const entry = {
    goodsId: Number(sent.goodsId) || refuse('请选择活动商品'),
    price: moneyOf(sent.price, `请输入${word}价格`) || refuse(`请输入${word}价格`),
    stock: count(sent.stock, `请输入${word}库存`),
    limit: count(sent.limit, '请输入单人限购'),
    status: flag(sent.status),
    name: String(sent.name ?? ''),
    specName: '',
    cover: pictureKey(String(sent.cover ?? '')),
    originPrice: Number(sent.originPrice) || 0,
    realStock: 0,
  }
  return showEntry(shop, entry)
}

/**
 * Reads what both offers have in common; readGoods turns one sent entry into one of the right
 * kind.
 */
function readOffer(sent: Record<string, string | undefined>, readGoods: (sent: any) => OfferGoods): Offer {
  const offer = {
    enabled: flag(sent.enabled),
    title: sent.title?.trim() ?? '',
    subtitle: sent.subtitle?.trim() ?? '',
    showCountdown: flag(sent.showCountdown),
    expand: flag(sent.expand),
    startTime: secondOf(sent.startTime),
    endTime: secondOf(sent.endTime),
    desc: sent.desc?.trim() ?? '',
  }
  // The offer is checked before its goods, so wrong times are reported first and no entry has been
  // given a number by then.
  const fault = offerFault(offer)
  return fault ? refuse(fault) : { ...offer, goods: listOf(sent.goods).map(readGoods) }
}

on(api.getSeckill, (_, { shop }) => showOffer(shop, home(shop).seckill))
onSuper(api.saveSeckill, (sent, { shop }) => {
  home(shop).seckill = readOffer(sent, (entry) => readEntry(shop, entry, '秒杀'))
})

on(api.getGroupBuy, (_, { shop }) => showOffer(shop, home(shop).groupBuy))
onSuper(api.saveGroupBuy, (sent, { shop }) => {
  // Collected before the new offer is read. An entry keeps its number only if it was in the stored
  // offer; an id of 0 or a strange one gets a new number.
  const known = new Set(home(shop).groupBuy.goods.map(({ id }) => id))
  home(shop).groupBuy = readOffer(sent, (entry) => {
    // With virtual groups off this is 0, and the && below then stores 0 minutes without asking for
    // any. With them on, the minutes are required.
    const virtualGroup = flag(entry.virtualGroup)
    return {
      ...readEntry(shop, entry, '团购'),
      id: known.has(Number(entry.id)) ? Number(entry.id) : newId(),
      groupSize: oneOf(entry.groupSize, [2, 3, 5], '请选择成团人数'),
      virtualGroup,
      virtualMinutes: virtualGroup && count(entry.virtualMinutes, '请填写虚拟成团时间'),
      autoRefund: 1,
    }
  })
})

/**
 * The constant types let the loop use each key on home(shop) and keep each pair of endpoints
 * typed.
 */
const sections = [
  ['hot', api.getHot, api.saveHot],
  ['new', api.getNew, api.saveNew],
  ['pullGoods', api.getPullGoods, api.savePullGoods],
] as const

for (const [key, read, save] of sections) {
  on(read, (_, { shop }) => home(shop)[key])
  on(save, ({ enabled, name = '', sort, ...link }, { shop }) => {
    // Built and checked as a whole before it is assigned. The rest of the form goes through
    // linkOf, which accepts the types 2 to 4 here.
    const section: GoodsSection = {
      enabled: flag(enabled),
      name: name.trim() || refuse('请输入首页展示名称'),
      sort: oneOf(sort, [1, 2, 3]),
      ...linkOf(link as Partial<Record<keyof Link, any>>, [2, 3, 4]),
    }
    home(shop)[key] = section
  })
}
