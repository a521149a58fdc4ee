/*
 * Makes 66 customers for a shop from a list of well-known names and from dice, then sets levels,
 * who brought whom, and the rule for rewarding it. `customers` draws from a single seeded
 * sequence, so the same seed gives the same people, apart from times counted from now. Positions
 * in the list carry meaning: 0 is the walk-in customer, 3 to 7 have birthdays soon, 61 and 62 wait
 * to be let in, and 63 to 65 are deleted. Other rooms look people up by these positions, too.
 */
import type { Customer } from '../../../src/records/customer'
import type { DistributionRule } from '../../../src/records/distributionRule'
import { saveRule } from '../../orders/distributionRule'
import { bringIn } from '../../orders/dividends'
import { newCustomer, wholeAddress } from '../../people/customers'
import { usualLevels } from '../../people/levels'
import type { ShopBooks } from '../../shop'
import { at, timeText } from '../../time'
import { dateAgo, daysAgo, type Dice, earlierToday } from '../random'
import { numberedFrom, openWith, seed } from '../seeds'

/**
 * Thirty surnames and twenty given names are paired by index, and a pair comes back only after 60
 * steps. Positions 10 to 65 are 56 steps, so no made-up name occurs twice.
 */
const surnames = [...'王李张刘陈杨黄赵吴周徐孙马朱胡郭何林罗高郑梁谢宋唐许韩冯邓曹']
const givenNames =
  '梓涵 欣怡 雨桐 思远 佳琪 子轩 一诺 浩然 诗雨 俊杰 若曦 静怡 文博 晓彤 嘉豪 雅婷 明哲 婉清 志强 丽华'.split(' ')

/** Customers whom everybody knows, with their level; 0 is no member. */
const named: [name: string, level: number][] = [
  ['散客', 0],
  ['花&艺=100%店#1+2', 1],
  ['杭州市西湖区云栖竹径度假酒店管理有限公司宴会部王经理', 4],
  ['阿里云创新中心前台', 0],
  ['老张花店', 0],
  ['江南婚庆策划', 5],
  ['欧阳娜娜', 3],
  ['西子咖啡馆', 2],
  ['楼外楼饭店', 0],
  ['浙大紫金港学生会', 0],
]

const streets: [dist: string, place: string, street: string, lat: string, long: string][] = [
  ['西湖区', '黄龙时代广场', '学院路77号', '30.272100', '120.128400'],
  ['西湖区', '西溪诚园', '文二西路766号', '30.283900', '120.068800'],
  ['拱墅区', '运河天地', '金华路58号', '30.315200', '120.150300'],
  ['上城区', '湖滨银泰', '东坡路7号', '30.256400', '120.163200'],
  ['滨江区', '星光大道', '江南大道228号', '30.207400', '120.211900'],
  ['余杭区', '未来科技城', '文一西路998号', '30.281700', '120.003900'],
  ['萧山区', '万象汇', '金城路927号', '30.182600', '120.270800'],
]

/**
 * Tied to the limits 60 and 62 in `customers` and to the places in `bringOthers`: fewer customers
 * would leave some of those places empty.
 */
const howMany = 66

function lastVisit({ between, chance }: Dice, isNew: boolean): string {
  // About a quarter were here today, as is whoever is new, whatever the dice say.
  const daysBack = chance(0.25) ? 0 : between(1, 60)
  const [hour, minute] = [between(8, 20), between(0, 59)]
  // Hours 8 to 20 are scaled onto the part of today that has passed: 14:30 becomes 6.5 / 13 = 0.5,
  // halfway between opening and now. The highest share, from 20:59, stays just below 1, so no
  // visit lies in the future.
  return daysBack && !isNew ? daysAgo(daysBack, hour, minute) : timeText(earlierToday((hour - 8 + minute / 60) / 13))
}

/** Numbered from `first`. */
function customers(luck: Dice, first: number): Customer[] {
  // Adding, dropping or moving a draw changes everything that is drawn after it, for this customer
  // and the following ones.
  const { between, chance, pick } = luck
  const levels = usualLevels()
  return Array.from({ length: howMany }, (_, index) => {
    const [dist, address, showAddress, lat, long] = pick(streets)
    const floor = `${between(1, 18)}幢${between(1, 30)}0${between(1, 4)}室`
    const place = { province: '浙江省', city: '杭州市', dist, address, floor }
    const isStranger = index === 0
    // The right side is worked out only where `named` has run out, so well-known customers use up
    // no draws here.
    const [name, known] = named[index] ?? [
      surnames[index % surnames.length]! + givenNames[index % givenNames.length]!,
      chance(0.55) ? between(1, 5) : 0,
    ]
    // Without a match the customer becomes member 0 with a discount of (10 * 10) / 100 = 1, the
    // full price.
    const level = levels.find((one) => one.level === known)
    // Somebody celebrates today, tomorrow and later this week.
    const soon = index > 2 && index < 8 ? dateAgo(3 - index) : undefined
    // Month 0 stands for an unknown birthday and makes the date 0 as well. Drawn dates stop at 28,
    // which exists in every month.
    const month = soon ? soon.getMonth() + 1 : isStranger || chance(0.4) ? 0 : between(1, 12)
    const isGone = index > 62
    const isNew = index > 60 && !isGone
    return newCustomer(first + index, {
      userId: 8001 + index,
      name,
      mobile: isStranger ? '' : `1${pick(['38', '39', '58', '86', '77'])}${between(10_000_000, 99_999_999)}`,
      ...(isStranger || chance(0.15) ? {} : { ...place, showAddress, lat, long, fullAddress: wholeAddress(place) }),
      member: level?.level ?? 0,
      memberName: level?.name ?? '',
      discount: ((level?.discount ?? 10) * 10) / 100,
      vip: level ? 1 : 0,
      lunar: !soon && chance(0.2) ? 1 : 0,
      birthdayMonth: month,
      birthdayDate: soon?.getDate() ?? (month && between(1, 28)),
      passStatus: isNew ? 0 : 1,
      delStatus: isGone ? 1 : 0,
      // Whoever waits to be let in has come only lately; all others know the shop for longer than its first order.
      addTime: daysAgo(isNew ? between(1, 4) : between(110, 400), between(9, 20), between(0, 59)),
      visitTime: lastVisit(luck, isNew),
    })
  })
}

/** Two customers have brought others, who came at different times. */
function bringOthers(shop: ShopBooks) {
  // Keys are the positions of those who bring, lists the positions of those brought. They end at
  // 60, before the customers who wait or are deleted.
  const brought = { 5: [11, 14, 17, 33, 39, 47, 52], 6: [10, 21, 41, 60] }
  for (const [distributor, places] of Object.entries(brought)) {
    for (const place of places) {
      const customer = shop.customers[place]!
      // The `T` turns the stored text into a form that `Date` reads as local time, so that the
      // bond starts when the customer was added.
      at(new Date(customer.addTime.replace(' ', 'T')), () =>
        bringIn(shop, shop.customers[Number(distributor)]!, customer),
      )
    }
  }
}

/**
 * The tiers join without gap or overlap: 90 is followed by 91 and 365 by 366. The rate falls the
 * longer the bond lasts.
 */
const usualRule: Omit<DistributionRule, 'id'> = {
  status: 1,
  settleDays: 5,
  bonusType: 2,
  bonusRate: 0,
  timeStartType: 1,
  tiers: [
    { minDays: 0, maxDays: 90, bonusRate: 8 },
    { minDays: 91, maxDays: 365, bonusRate: 5 },
    { minDays: 366, maxDays: 0, bonusRate: 2 },
  ],
}

seed('customers', (shop, luck) => {
  shop.customers = customers(luck, numberedFrom(3001, shop))
  // The second shop has not set up its levels yet: it has no members.
  if (shop.id === 1) shop.memberLevels = usualLevels()
  else
    for (const customer of shop.customers) Object.assign(customer, { member: 0, memberName: '', vip: 0, discount: 1 })
  // Looks people up by position, so the list has to be in place.
  bringOthers(shop)
  // Nor does it pay anybody for bringing others.
  if (shop.id === 1) saveRule(shop, usualRule)
  // Other rooms compare with this id to leave the walk-in customer out.
  shop.info.defaultCustomId = shop.customers[0]!.id
})

const bill = ({ customers: [, customer] }: ShopBooks) => ({ customId: customer!.id, customName: customer!.name })

openWith({
  '/admin/billing/index2': bill,
  '/admin/billing/hs': bill,
  '/admin/billing/index': bill,
  '/admin/billing/affirm': bill,
  '/admin/billing/customerPlace': ({ id }) => ({ shopId: id }),
  '/admin/billing/customerAffirm': ({ id }) => ({ shopId: id }),
})
