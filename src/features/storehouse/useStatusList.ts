import { ref, watch } from 'vue'
import type { Endpoint, Paged } from '@/api/endpoint'
import { keepFresh } from '@/app/keepFresh'
import { usePagedList } from '@/app/usePagedList'
import type { Code } from '@/records/codes'

/** A list that comes whole, with a tab for each status; the first tab shows all. */
export function useStatusList<Row>(endpoint: Endpoint<Code, Paged<Row>>, statuses: string[], areas: string[]) {
  const tab = ref(0)
  const list = usePagedList<Row>(() => endpoint(['', ...statuses][tab.value]))
  watch(tab, list.restart)
  keepFresh(list.refresh, areas, () => list.failed)
  return { tab, list }
}
