/*
 * Turns the workbench's answer into plain numbers for today and yesterday, and a date into the
 * line shown with them.
 */
import type { ConsoleProfile } from '@/records/workbench'
import { $formatDate } from '@/utils/date'

/** The day in three figures, each with yesterday's beside it. */
export function todayStats({ todayData, yesterdayData }: ConsoleProfile) {
  // Either day may be missing, and its figures are then 0. Today's visits fall back to `custom`
  // when `visit` is missing or 0.
  return {
    income: todayData?.income || 0,
    order: todayData?.order || 0,
    visit: todayData?.visit || todayData?.custom || 0,
    yesterdayIncome: yesterdayData?.income || 0,
    yesterdayOrder: yesterdayData?.order || 0,
    yesterdayVisit: yesterdayData?.visit || 0,
  }
}

/** "3-8 星期五" */
export const dateLine = (date = new Date()): string => $formatDate(date, 'M-D EEE').replace('星期日', '星期天')
