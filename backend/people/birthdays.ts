import type { BirthdayGift } from '../../src/records/birthday'
import type { Customer } from '../../src/records/customer'
import { day, $formatDate } from '../../src/utils/date'
import { period } from '../lists'
import { refuse } from '../on'
import { onceSaved, stored, type ShopBooks } from '../shop'
import { now, nowText } from '../time'
import { birthdayFrom, birthdays } from './customers'
import { levelsOf } from './levels'

interface HeldGift extends Pick<BirthdayGift, 'customId' | 'giftName' | 'pickupTime' | 'collectTime'> {
  /** The birthday that it is for. */
  day: string
  /** As in the list, from 2 on: what nobody was told of yet has no record. */
  status: number
}

export const birthdayGifts = stored('birthdayGifts', (): HeldGift[] => [])

const stateNames = ['没生日', '待通知', '待领取', '已预约', '已领取', '已放弃']

const daysFromNow = (days: number) => {
  const today = now()
  return new Date(today.getFullYear(), today.getMonth(), today.getDate() + days)
}

/** A gift stands in the list for two months, then the next birthday begins. Nobody comes for it after a week. */
const [shownFor, waitsFor] = [60, 7]

type Row = { customer: Customer; gift?: HeldGift; status: number }

const giftName = (shop: ShopBooks, { member }: Customer) =>
  levelsOf(shop).find((level) => level.member === member)?.birthdayBenefit ?? ''

function rowsOf(shop: ShopBooks, customers: Customer[]): Row[] {
  const [oldest, late] = [day(daysFromNow(-shownFor)), day(daysFromNow(-waitsFor))]
  const gifts = new Map(
    birthdayGifts(shop)
      .filter((gift) => gift.day >= oldest)
      .map((gift) => [gift.customId, gift]),
  )
  return customers.map((customer) => {
    const gift = gifts.get(customer.id)
    if (!gift) return { customer, status: customer.birthdayMonth ? 1 : 0 }
    return { customer, gift, status: gift.status < 4 && gift.day < late ? 5 : gift.status }
  })
}

/** Periods of so many days, from so many days from now on. */
const named = new Map<string | undefined, [from: number, days: number]>([
  ['today', [0, 1]],
  ['tomorrow', [1, 1]],
  ['week', [0, 7]],
])

/** Those whose birthday falls into a period; without a bound also those whose birthday nobody knows. */
export function board(shop: ShopBooks, query: { period?: string; startTime?: string; endTime?: string }): Row[] {
  const days = named.get(query.period)
  if (days) return rowsOf(shop, birthdays(shop, ...days))
  const { start, end } = period({ ...query, searchTime: query.period })
  if (!start && !end) {
    const everybody = shop.customers.filter(({ id, delStatus }) => !delStatus && id !== shop.info.defaultCustomId)
    // A year by the moon may have 384 days.
    return rowsOf(shop, [...new Set([...birthdays(shop, 0, 385), ...everybody])])
  }
  const dateOf = (text: string) => new Date(`${text.length < 8 ? `${text}-01` : text}T00:00`)
  const first = start ? dateOf(start) : daysFromNow(0)
  const last = end ? dateOf(end) : new Date(first.getFullYear() + 1, first.getMonth(), first.getDate() - 1)
  if (end && end.length < 8) last.setMonth(last.getMonth() + 1, 0)
  const between = (from: Date, to: Date) => Math.round((to.getTime() - from.getTime()) / (24 * 3600_000))
  // After a year the same birthdays come again.
  const length = Math.min(366, between(first, last) + 1)
  return rowsOf(shop, length > 0 ? birthdays(shop, between(daysFromNow(0), first), length) : [])
}

/** Whoever has a birthday within a week can be told of the gift. */
export const soon = (shop: ShopBooks): Set<Customer> => new Set(birthdays(shop, 0, 7).filter(({ mobile }) => mobile))

export const giftOf = (shop: ShopBooks, { customer, gift }: Row): string => gift?.giftName ?? giftName(shop, customer)

export function shownRow(shop: ShopBooks, row: Row, near: Set<Customer>): BirthdayGift {
  const { customer, gift, status } = row
  const { id, lunar, birthdayMonth, birthdayDate, name, mobile, member, avatar } = customer
  const date = birthdayFrom(customer, new Date(now().getFullYear(), 0, 1))
  const byMoon = lunar ? `（农历${birthdayMonth}月${birthdayDate}日）` : ''
  return {
    id,
    customId: id,
    status,
    statusName: stateNames[status]!,
    canNotify: status === 1 && near.has(customer),
    birthdayDisplay: date ? $formatDate(date, 'M月D日') + byMoon : '',
    giftName: giftOf(shop, row),
    pickupTime: gift?.pickupTime ?? '',
    collectTime: gift?.collectTime ?? '',
    avatar,
    name,
    mobile,
    member,
  }
}

/** Tells customers of their gifts, each once. There is no real SMS here, so the console shows it. Says how many there were. */
export function notifyOf(shop: ShopBooks, customers: Customer[]): number {
  const near = soon(shop)
  const waiting = rowsOf(shop, customers).filter(({ customer, status }) => status === 1 && near.has(customer))
  for (const { customer } of waiting) {
    const gift = giftName(shop, customer)
    const date = birthdayFrom(customer, now())!
    birthdayGifts(shop).push({
      customId: customer.id,
      day: day(date),
      status: 2,
      giftName: gift,
      pickupTime: '',
      collectTime: '',
    })
    const offer = gift && `，您的生日礼：${gift}，请到店领取`
    const text = `【${shop.info.merchantName}】${customer.name}，${$formatDate(date, 'M月D日')}生日快乐${offer}`
    onceSaved(() => console.log(`SMS to ${customer.mobile}: ${text}`))
  }
  return waiting.length
}

export function collect(shop: ShopBooks, customer: Customer) {
  const [{ gift, status }] = rowsOf(shop, [customer]) as [Row]
  if (!gift || status !== 3) return refuse(status === 4 ? '礼物已经领取' : '客户还没有预约领取')
  Object.assign(gift, { status: 4, collectTime: nowText() })
}
