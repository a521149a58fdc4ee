import { computed, reactive, ref } from 'vue'
import { changes } from '@/api/changes'
import type { Reply } from '@/api/endpoint'
import { listen } from '@/app/events'
import { keepFresh } from '@/app/keepFresh'
import { usePage } from '@/app/usePage'
import { useRecord } from '@/app/useRecord'
import type { ReportQuery } from '@/records/report'
import { yuan } from '@/utils/money'

/** Whatever is bought, made, sold or thrown away, and whatever is paid for it, may stand in a report. */
const trade = {
  changedBy: (['purchases', 'tasks', 'orders', 'stock', 'money'] as const).flatMap((one) => changes[one]),
}

/**
 * The figures of a report for the days above them. A new choice takes the old figures away at once, and only the answer
 * to the last one counts. `onReturn` tells on each show whether to ask again.
 */
export function useReport<Answer>(
  ask: (query: ReportQuery) => Promise<Reply<Answer>>,
  first: ReportQuery = {},
  onReturn = () => false,
) {
  const query = ref({ itemId: usePage<{ id?: string }>().option.id, ...first })
  const { record, failed, load, restart } = useRecord(() => ask(query.value))
  function choose(chosen: ReportQuery) {
    query.value = { ...query.value, ...chosen }
    return restart()
  }
  // What stood under "今天" is yesterday's.
  listen('called', (path) => path === '/day/new' && (record.value = undefined))
  keepFresh(load, ['day', trade], onReturn)
  return reactive({ query, data: record, failed, load, choose })
}

interface Named {
  name: string
  py: string
}

/** Rows by a part of their name, or by its initials in small or large letters. */
export const matching = <Row extends Named>(rows: Row[], search: string): Row[] =>
  rows.filter(({ name, py }) => name.includes(search) || py.toUpperCase().includes(search.toUpperCase()))

export function useRowSearch<Row extends Named>(rows: () => Row[] | undefined) {
  const search = ref('')
  return { search, shown: computed(() => matching(rows() ?? [], search.value)) }
}

/** "¥12.5" */
export const money = (amount: number | string | undefined): string => `¥${yuan(amount)}`
