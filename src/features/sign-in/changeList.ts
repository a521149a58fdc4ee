/*
 * Joins a paged list with its filters and totals. A new period or choice restarts the list, whose
 * loader reads both at each page.
 */
import { computed, reactive, ref, watch } from 'vue'
import type { Reply } from '@/api/endpoint'
import type { ChangeQuery } from '@/api/main-wallet'
import { usePagedList } from '@/app/usePagedList'
import type { Period } from '@/components/lists/DateSelect.vue'

/** The choice that filters nothing. */
const noFilter = -1

/** A list of money changes by days and one more choice, with the totals that come with its first page. */
export function useChangeList<Row, Summary extends object>(
  searchTime: string,
  noTotals: Summary,
  load: (query: ChangeQuery, choice: number | undefined) => Promise<Reply<{ list: Row[]; summary: Summary }>>,
) {
  const params = reactive<Omit<ChangeQuery, 'page'>>({ searchTime, startTime: '', endTime: '' })
  const choice = ref(noFilter)
  const summary = ref(noTotals)
  // Numbers the requests for a first page. If the filter changes while request 1 is under way,
  // request 2 makes `newest` 2 and the late totals of 1 are ignored. Later pages carry 0 and leave
  // the totals alone.
  let newest = 0

  const list = usePagedList<Row>(async (page) => {
    const mine = page === 1 ? ++newest : 0
    const reply = await load({ page, ...params }, choice.value === noFilter ? undefined : choice.value)
    if (mine === newest && reply.data?.summary) summary.value = reply.data.summary
    return reply
  })

  function selectDateFn(period: Period) {
    // The days aren't watched, so they must be set before the restart that reads them.
    Object.assign(params, period)
    return list.restart()
  }

  watch(choice, list.restart)

  const firstLoad = computed(() => list.loading && !list.data.length)
  return { list, choice, summary, firstLoad, selectDateFn }
}
