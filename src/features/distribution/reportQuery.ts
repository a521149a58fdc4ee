import { ref } from 'vue'
import type { Period } from '@/components/lists/DateSelect.vue'
import { day } from '@/utils/date'
import { decoded } from '@/utils/query'

export interface ReportQuery {
  searchTime?: string
  startTime?: string
  endTime?: string
  dateName?: string
  keyword?: string
}

const names: Record<string, string> = {
  today: '今天',
  yesterday: '昨天',
  thisWeek: '本周',
  lastWeek: '上周',
  thisMonth: '本月',
  lastMonth: '上月',
}

/** What days are called that come without a name. */
export function getDateName({ searchTime, startTime = '', endTime }: ReportQuery): string {
  if (!searchTime || searchTime === 'all') return '全部'
  if (searchTime === 'byMonth') return startTime || '选月份'
  if (searchTime === 'custom') return startTime === endTime ? startTime : '选时段'
  return names[searchTime] ?? searchTime
}

/** The days and the search of a list behind the report: those of the report at first, else today. */
export function useReportQuery(option: ReportQuery) {
  const { searchTime = 'today', startTime = '', endTime = '' } = option
  const period = ref({ searchTime, startTime, endTime })
  const keyword = ref(option.keyword ?? '')
  return {
    days: decoded(option.dateName ?? '') || getDateName(period.value),
    keyword,
    choose: ({ searchTime, startTime, endTime }: Period) => (period.value = { searchTime, startTime, endTime }),
    query: () => ({ ...period.value, keyword: keyword.value.trim() }),
  }
}

const daysAgo = (today: Date, days: number) =>
  day(new Date(today.getFullYear(), today.getMonth(), today.getDate() - days))

/** The month in which the report's days end; this one for those that go on. */
export function monthOf({ searchTime = '', startTime = '' }: ReportQuery, today = new Date()): string {
  if (/^\d{4}-\d\d/.test(startTime)) return startTime.slice(0, 7)
  const back: Record<string, number> = {
    yesterday: 1,
    lastWeek: today.getDay() || 7,
    lastMonth: today.getDate(),
  }
  return daysAgo(today, back[searchTime] ?? 0).slice(0, 7)
}
