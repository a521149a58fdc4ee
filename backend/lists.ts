import type { Paged } from '../src/api/endpoint'
import { $formatDate, day } from '../src/utils/date'
import { refuse } from './on'

/** The record with this id, or a refusal in these words. */
export const found = <Row extends { id: number }>(rows: Row[], id: unknown, msg: string): Row =>
  rows.find((row) => row.id === Number(id)) ?? refuse(msg)

/** As a shop has ordered its goods, flowers and classes: the larger `inTurn` comes first. */
export const byPlace = <Row extends { inTurn: number }>(rows: Row[]): Row[] =>
  rows.toSorted((a, b) => b.inTurn - a.inTurn)

/** Rows by what they have in common, in the order in which each is met. */
export function grouped<Row, Key>(rows: Row[], keyOf: (row: Row) => Key): Map<Key, Row[]> {
  const groups = new Map<Key, Row[]>()
  for (const row of rows) {
    const group = groups.get(keyOf(row))
    if (group) group.push(row)
    else groups.set(keyOf(row), [row])
  }
  return groups
}

/** A place that was typed; left empty, it stays as it was. */
export const placeOf = (typed: string | undefined, before: number): number => {
  if (!typed) return before
  return /^-?\d{1,9}$/.test(typed) ? Number(typed) : refuse('排序值必须是整数')
}

interface PageQuery {
  page?: string
  pageSize?: string
}

/**
 * One page of a list: as many rows as `pageSize` asks for, else 20. Whoever names neither page nor size gets all. There are
 * never more than `most`.
 */
export function paged<Row>(rows: Row[], query: PageQuery = {}, most = Infinity): Paged<Row> {
  const whole = query.page === undefined && query.pageSize === undefined
  const wanted = whole ? rows.length : Math.floor(Number(query.pageSize)) || 20
  const size = Math.min(Math.max(1, wanted), most)
  const page = Math.max(1, Math.floor(Number(query.page)) || 1)
  const totalPage = Math.ceil(rows.length / size)
  return {
    list: rows.slice((page - 1) * size, page * size),
    moreData: page < totalPage,
    totalPage,
    totalNum: rows.length,
  }
}

/** The same with `moreData` as the number 1, as the catalogue pages of billing want it. */
export const pagedByNumber = <Row>(rows: Row[], query: PageQuery): Paged<Row> => {
  const page = paged(rows, query)
  return { ...page, moreData: Number(page.moreData) }
}

interface PeriodQuery {
  searchTime?: string
  startTime?: string
  endTime?: string
}

export interface Period {
  /** First and last day, "YYYY-MM-DD"; empty without a bound. */
  start: string
  end: string
  /** Whether a time such as "2026-03-08 12:00:00" falls into it. */
  has(time: string): boolean
}

const daysFrom = (date: Date, days: number) => new Date(date.getFullYear(), date.getMonth(), date.getDate() + days)

const monthFrom = (date: Date, months: number, lastDay = false) =>
  new Date(date.getFullYear(), date.getMonth() + months + (lastDay ? 1 : 0), lastDay ? 0 : 1)

const dayOf = (time: string | undefined) => {
  if (!time) return ''
  const text = /^\d{9,}$/.test(time) ? $formatDate(time.slice(0, 10), 'YYYY-MM-DD') : time.slice(0, 10)
  return /^\d{4}-\d\d(-\d\d)?$/.test(text) ? text : ''
}

/** The days that a list or a statistic is asked for. Start and end count only with "byMonth" and "custom". */
export function period(query: PeriodQuery, now = new Date()): Period {
  const weekday = (now.getDay() + 6) % 7
  const spans: Record<string, [Date, Date]> = {
    today: [now, now],
    yesterday: [daysFrom(now, -1), daysFrom(now, -1)],
    thisWeek: [daysFrom(now, -weekday), daysFrom(now, 6 - weekday)],
    lastWeek: [daysFrom(now, -weekday - 7), daysFrom(now, -weekday - 1)],
    thisMonth: [monthFrom(now, 0), monthFrom(now, 0, true)],
    lastMonth: [monthFrom(now, -1), monthFrom(now, -1, true)],
    last7Days: [daysFrom(now, -6), now],
    last30Days: [daysFrom(now, -29), now],
  }
  const span = Object.hasOwn(spans, query.searchTime ?? '') ? spans[query.searchTime!] : undefined
  let [start, end] = span ? span.map((date) => day(date)) : ['', '']
  if (query.searchTime === 'byMonth' || query.searchTime === 'custom') {
    start = dayOf(query.startTime)
    end = dayOf(query.endTime)
    if (query.searchTime === 'byMonth' && start && !end) end = start.slice(0, 7)
  }
  // A bound that names a whole month covers all of its days.
  const has = (time: string) =>
    (!start || time.slice(0, start.length) >= start) && (!end || time.slice(0, end.length) <= end)
  return { start, end, has }
}
