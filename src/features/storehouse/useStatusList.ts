import { ref, watch } from 'vue'
import type { Endpoint, Reply } from '@/api/endpoint'
import { keepFresh } from '@/app/keepFresh'
import { usePagedList } from '@/app/usePagedList'

/** A list that comes whole, with a tab for each status; the first tab shows all. */
export function useStatusList<Row>(
  endpoint: Pick<Endpoint, 'changedBy'>,
  ask: (status: string) => Promise<Reply>,
  statuses: string[],
) {
  const tab = ref(0)
  const list = usePagedList<Row>(() => ask(['', ...statuses][tab.value]!))
  watch(tab, list.restart)
  keepFresh(list.refresh, [endpoint])
  return { tab, list }
}
