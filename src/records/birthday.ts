import type { Code } from './codes'

/** A customer's birthday and the gift that goes with it. */
export interface BirthdayGift {
  id: number
  customId: number
  /** 0 no birthday known, 1 to be notified, 2 notified, 3 comes at `pickupTime`, 4 collected, 5 given up. */
  status: number
  statusName: string
  canNotify: boolean
  /** Begins with the day on which it falls this year: "2月10日（农历1月5日）". */
  birthdayDisplay: string
  giftName: string
  pickupTime: string
  collectTime: string
  avatar: string
  name: string
  mobile: string
  member: number
}

export interface BirthdayPeriod {
  /** "today", "tomorrow", "week", "all", or what the date selector calls it. */
  period: string
  startDate?: string
  startTime?: string
  endDate?: string
  endTime?: string
}

export interface BirthdayQuery extends BirthdayPeriod {
  page?: Code
  pageSize?: Code
  /** -1 for all. 2 also lists those who have said when they come. */
  status?: Code
  searchText?: string
}

export type BirthdayCounts = Record<
  'all' | 'pendingNotify' | 'pendingClaim' | 'collected' | 'expired' | 'noBirthday',
  number
>

export interface GiftCount {
  giftName: string
  num: number
}
