import type { DefaultEvent, Defaulter, DefaulterDetail } from '../../src/records/defaulter'
import { grouped } from '../lists'
import { total } from '../money/figures'
import { storedPicture } from '../phone/uploads'
import { storedForAll } from '../shop'

type NumberKind = 'mobile' | 'wx' | 'no'
type Numbers = Record<NumberKind, string[]>

/** What a shop has reported. Numbers that it has added later stand behind the first ones. */
export interface HeldEvent {
  id: number
  userId: number
  shopId: number
  name: string
  numbers: Numbers
  date: string
  amount: number
  prove: string[]
  intro: string
}

/** The register belongs to all shops. Who stands in it follows from what was reported. */
export const defaults = storedForAll('defaults', (): HeldEvent[] => [])

export const kinds: NumberKind[] = ['mobile', 'wx', 'no']

/** A number as it is compared, however it was typed: "+86 139 1200 0000" is a phone, "…12x" and "…12X" one card. */
export function plainNumber(kind: NumberKind, text: string): string {
  const plain = text.replace(/\s/g, '').toLowerCase()
  return kind === 'mobile' ? plain.replaceAll('-', '').replace(/^(\+|00)?86(?=1\d{10}$)/, '') : plain
}

const sharesNumber = (one: Numbers, other: Numbers): boolean =>
  kinds.some((kind) => {
    const known = other[kind].map((number) => plainNumber(kind, number))
    return one[kind].some((number) => known.includes(plainNumber(kind, number)))
  })

/** Two reports with one number are of one person, and so are all that share a number with either of them. */
export function fileUnder(event: HeldEvent) {
  const same = new Set(
    defaults()
      .filter((other) => sharesNumber(event.numbers, other.numbers))
      .map((row) => row.userId),
  )
  const userId = Math.min(event.userId, ...same)
  for (const other of defaults()) if (same.has(other.userId)) other.userId = userId
  event.userId = userId
}

const cover = '/retail/user/attr-default.png'

function personOf(events: HeldEvent[]): DefaulterDetail {
  const list = (kind: NumberKind) => [...new Set(events.flatMap(({ numbers }) => numbers[kind]))]
  const [mobileList, wxList, noList] = kinds.map(list) as [string[], string[], string[]]
  const dates = events.map(({ date }) => date).toSorted()
  const { userId: id, name } = events[0]!
  return {
    id,
    name,
    cover,
    mobile: mobileList[0] ?? '',
    wx: wxList[0] ?? '',
    no: noList[0] ?? '',
    breakNum: events.length,
    breakAmount: total(events, ({ amount }) => amount),
    firstDate: dates[0]!,
    lastDate: dates.at(-1)!,
    mobileList,
    wxList,
    noList,
    remark: '',
  }
}

/** Everybody in the register, who defaulted last first. */
export function defaulters(): DefaulterDetail[] {
  const people = grouped(defaults(), ({ userId }) => userId)
  return [...people.values()].map(personOf).toSorted((a, b) => b.lastDate.localeCompare(a.lastDate) || b.id - a.id)
}

export function showDefaulter(person: DefaulterDetail): Defaulter {
  const { mobileList: _mobiles, wxList: _wx, noList: _numbers, remark: _remark, ...row } = person
  return row
}

export function showDefault({ id, userId, name, numbers, date, amount, prove, intro }: HeldEvent): DefaultEvent {
  const pictures = prove.map(storedPicture)
  const [mobile = '', wx = '', no = ''] = kinds.map((kind) => numbers[kind][0])
  return {
    id,
    userId,
    name,
    mobile,
    wx,
    no,
    date,
    amount,
    intro,
    status: 1,
    cover: pictures[0]?.smallUrl ?? cover,
    proveSmall: pictures.map(({ smallUrl }) => smallUrl),
    proveBig: pictures.map(({ bigUrl }) => bigUrl),
  }
}
