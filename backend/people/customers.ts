import { noBirthday, type Customer, type CustomerRow } from '../../src/records/customer'
import { day as dayText } from '../../src/utils/date'
import { initials } from '../pinyin'
import type { ShopBooks } from '../shop'
import { now, nowText } from '../time'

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
  `${province === city ? '' : province}${city}${dist}${address}${floor}`

const day = 24 * 3600_000

/** How long the customer has not ordered, in the steps that lists mark: 7, 30, 180, 365 days, 10000 for never. */
function idleDays({ lastBuyTime }: Customer): number {
  if (!lastBuyTime) return 10000
  const days = (Date.now() - new Date(lastBuyTime.replace(' ', 'T')).getTime()) / day
  return [365, 180, 30, 7].find((step) => days > step) ?? 0
}

/** A row of the customer lists. */
export const customerRow = (customer: Customer): CustomerRow => ({
  ...customer,
  overTimeUnExpend: idleDays(customer),
  remainDebtAmount: -customer.balance,
  messageNum: 0,
  // The two highest member levels are the big customers.
  level: customer.vip && customer.member >= 4 ? 2 : 1,
})

/** The most days that a month ever has. */
export const longestMonth = ({ lunar, birthdayMonth }: Pick<Customer, 'lunar' | 'birthdayMonth'>): number =>
  lunar ? 30 : new Date(2024, birthdayMonth, 0).getDate()

const lunar = new Intl.DateTimeFormat('en-u-ca-chinese', { month: 'numeric', day: 'numeric' })

/** Whether a day is the customer's birthday, by the calendar that they keep. */
function hasBirthday({ lunar: byMoon, birthdayMonth, birthdayDate }: Customer, date: Date): boolean {
  if (!birthdayMonth) return false
  if (!byMoon) return date.getMonth() + 1 === birthdayMonth && date.getDate() === birthdayDate
  const part = (type: string) => Number(lunar.formatToParts(date).find((one) => one.type === type)?.value)
  return part('month') === birthdayMonth && part('day') === birthdayDate
}

/** The day on which a lunar birthday next falls. Some years lack the last day of its month. */
export function nextBirthday(customer: Customer): string {
  if (!customer.lunar || !customer.birthdayMonth) return noBirthday
  const today = now()
  for (let ahead = 0; ahead < 2000; ahead++) {
    const date = new Date(today.getFullYear(), today.getMonth(), today.getDate() + ahead)
    if (hasBirthday(customer, date)) return dayText(date)
  }
  return noBirthday
}

/** Customers whose birthday falls on one of so many days, from today or later on. */
export function birthdays({ customers }: ShopBooks, from: number, days: number): Customer[] {
  const dates = Array.from({ length: days }, (_, index) => new Date(Date.now() + (from + index) * day))
  return customers.filter((customer) => !customer.delStatus && dates.some((date) => hasBirthday(customer, date)))
}
