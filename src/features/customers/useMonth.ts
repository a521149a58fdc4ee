import { computed, ref } from 'vue'
import { day } from '@/utils/date'

interface MonthQuery {
  searchTime?: string
  startTime?: string
  endTime?: string
  month?: string
  dateName?: string
}

/**
 * The month that a list shows, this one at first. A page that was opened for other days shows them, and no month can be
 * picked; `monthly` names the kinds of days for which one can.
 */
export function useMonth(query: MonthQuery, monthly = ['byMonth']) {
  const now = day().slice(0, 7)
  const { searchTime = 'byMonth', endTime = '' } = query
  const asked = query.searchTime ? (query.startTime ?? '') : now
  const period = ref({ searchTime, startTime: query.month || asked, endTime })
  const month = computed({
    get: () => period.value.startTime.slice(0, 7) || now,
    set(startTime: string) {
      if (startTime !== month.value) period.value = { searchTime: 'byMonth', startTime, endTime: '' }
    },
  })
  return { period, month, canPick: monthly.includes(searchTime), dateName: query.dateName || '全部时间' }
}
