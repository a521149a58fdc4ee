import { noBirthday, type Customer, type CustomerRow } from '../../src/records/customer'
import { day as dayText } from '../../src/utils/date'
import { oneOf, refuse } from '../on'
import { initials } from '../pinyin'
import type { ShopBooks } from '../shop'
import { now, nowText } from '../time'
import { unreadBy } from './chats'

/** A customer's record with nothing in it yet but what is given. */
export function newCustomer(id: number, given: Partial<Customer> & { name: string }): Customer {
  return {
    id,
    userId: id,
    sn: `KH${String(id).padStart(6, '0')}`,
    originName: '',
    py: initials(given.name),
    mobile: '',
    smallAvatar: '',
    avatar: '',
    province: '',
    city: '',
    dist: '',
    address: '',
    floor: '',
    showAddress: '',
    fullAddress: '',
    lat: '',
    long: '',
    lunar: 0,
    birthdayMonth: 0,
    birthdayDate: 0,
    birthday: noBirthday,
    member: 0,
    memberName: '',
    vip: 0,
    discount: 1,
    balance: 0,
    balancePay: 0,
    balanceGive: 0,
    integral: 0,
    growth: 0,
    buyAmount: 0,
    buyNum: 0,
    debtAmount: 0,
    debt: 1,
    homeRule: 0,
    home: 1,
    homeAmount: 0,
    homeNum: 0,
    homeUnMeet: 0,
    homeUnFee: 0,
    passStatus: 1,
    delStatus: 0,
    addTime: nowText(),
    lastBuyTime: '',
    visitTime: '',
    remarkList: [],
    ...given,
  }
}

interface Address {
  province: string
  city: string
  dist: string
  address: string
  floor: string
}

/** The whole address as one text. The big cities are provinces of their own and are named once. */
export const wholeAddress = ({ province, city, dist, address, floor }: Address): string =>
  // A street from the map may begin with its district.
  `${province === city ? '' : province}${city}${address.startsWith(dist) ? '' : dist}${address}${floor}`

const day = 24 * 3600_000

/** How long the customer has not ordered, in the steps that lists mark: 7, 30, 180, 365 days, 10000 for never. */
function idleDays({ lastBuyTime }: Customer): number {
  if (!lastBuyTime) return 10000
  const days = (Date.now() - new Date(lastBuyTime.replace(' ', 'T')).getTime()) / day
  return [365, 180, 30, 7].find((step) => days > step) ?? 0
}

/** A customer with what follows from the record. */
export const customerRow = (customer: Customer): CustomerRow => ({
  ...customer,
  overTimeUnExpend: idleDays(customer),
  remainDebtAmount: -customer.balance,
  messageNum: 0,
  // The two highest member levels are the big customers.
  level: customer.vip && customer.member >= 4 ? 2 : 1,
})

/** The rows of the customer lists. */
export function customerRows(shop: ShopBooks, customers: Customer[]): CustomerRow[] {
  const unread = unreadBy(shop)
  return customers.map((customer) => ({ ...customerRow(customer), messageNum: unread.get(customer.id) ?? 0 }))
}

type Birthday = Pick<Customer, 'lunar' | 'birthdayMonth' | 'birthdayDate'>

/** The most days that a month ever has. */
const longestMonth = ({ lunar, birthdayMonth }: Omit<Birthday, 'birthdayDate'>): number =>
  lunar ? 30 : new Date(2024, birthdayMonth, 0).getDate()

export function changeBirthday(customer: Customer, form: { [Key in keyof Birthday]?: string }) {
  const lunar = oneOf(form.lunar, [0, 1])
  const [birthdayMonth, birthdayDate] = [Number(form.birthdayMonth), Number(form.birthdayDate)]
  const exists = birthdayMonth >= 1 && birthdayMonth <= 12 && birthdayDate >= 1
  if (!exists || birthdayDate > longestMonth({ lunar, birthdayMonth })) refuse('没有这一天，请重新选择')
  Object.assign(customer, { lunar, birthdayMonth, birthdayDate })
}

const moon = new Intl.DateTimeFormat('en-u-ca-chinese', { month: 'numeric', day: 'numeric' })

const nameOf = ({ lunar, birthdayMonth, birthdayDate }: Birthday) => `${lunar}-${birthdayMonth}-${birthdayDate}`

const dayFrom = (from: Date, days: number) => new Date(from.getFullYear(), from.getMonth(), from.getDate() + days)

/** Days by the sun and by the moon. The calendar of the moon is slow to ask, and lists ask for a year. */
const known = new Map<number, Birthday[]>()

function datesOn(date: Date): Birthday[] {
  const part = (type: string) => Number(moon.formatToParts(date).find((one) => one.type === type)?.value)
  const dates = known.get(date.getTime()) ?? [
    { lunar: 0, birthdayMonth: date.getMonth() + 1, birthdayDate: date.getDate() },
    { lunar: 1, birthdayMonth: part('month'), birthdayDate: part('day') },
  ]
  known.set(date.getTime(), dates)
  return dates
}

/** The birthdays that fall on a day: by the sun, and by the moon. A day that its month lacks this year falls on the last. */
function birthdaysOn(date: Date): string[] {
  const tomorrow = datesOn(dayFrom(date, 1))
  return datesOn(date).flatMap((today, at) => {
    const days = tomorrow[at]!.birthdayDate === 1 ? longestMonth(today) - today.birthdayDate : 0
    return Array.from({ length: days + 1 }, (_, more) => nameOf({ ...today, birthdayDate: today.birthdayDate + more }))
  })
}

/** The next day from this one on on which a birthday falls. */
export function birthdayFrom(customer: Birthday, from: Date): Date | undefined {
  if (!customer.birthdayMonth) return undefined
  const name = nameOf(customer)
  for (let ahead = 0; ahead < 400; ahead++) {
    const date = dayFrom(from, ahead)
    if (birthdaysOn(date).includes(name)) return date
  }
  return undefined
}

/** The day on which a lunar birthday next falls. */
export function nextBirthday(customer: Customer): string {
  const date = customer.lunar ? birthdayFrom(customer, now()) : undefined
  return date ? dayText(date) : noBirthday
}

/** Customers whose birthday falls on one of so many days, from today or so many days later on; the next one comes first. */
export function birthdays({ customers }: ShopBooks, from: number, days: number): Customer[] {
  const names = Array.from({ length: days }, (_, index) => birthdaysOn(dayFrom(now(), from + index))).flat()
  const places = new Map(names.map((name, at) => [name, at] as const).reverse())
  const placeOf = (customer: Customer) => places.get(nameOf(customer)) ?? -1
  return customers
    .filter((customer) => !customer.delStatus && placeOf(customer) >= 0)
    .toSorted((a, b) => placeOf(a) - placeOf(b))
}
