import type { Code } from './codes'

/** What one day brought; any figure may be missing. */
export interface DayFigures {
  /** Yuan. */
  income?: number
  order?: number
  visit?: number
  /** Counted in place of `visit` where there is none. */
  custom?: number
}

export interface ConsoleNotice {
  title: string
  /** What can be done about it, in a word or two. */
  action: string
  page: string
}

/** The shop's day, for the workbench. */
export interface ConsoleProfile {
  notice?: ConsoleNotice[]
  warning?: string
  warningUrl?: string
  /** 1 for an account that may see money. */
  lookMoney?: Code
  waitSend?: Code
  unSend?: Code
  todayData?: DayFigures
  yesterdayData?: DayFigures
}

/** A total of the shop and the page behind it; `type` 4 is a tab. */
export interface OverviewCell {
  name: string
  value: number
  url: string
  type?: number
}

/** Customers with a birthday. */
export interface BirthdaySummary {
  today: number
  tomorrow: number
  week: number
}
