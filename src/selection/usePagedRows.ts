import { computed, reactive, ref, toRaw } from 'vue'
import type { Reply } from '@/api/endpoint'
import { usePagedList } from '@/app/usePagedList'
import { narrow } from './catalogue'
import type { Item } from './types'

/** A flat list of products that comes page by page, with a search through what has come so far. */
export function usePagedRows(load: (page: number) => Promise<Reply>, options?: Parameters<typeof usePagedList>[1]) {
  const list = usePagedList<Item>(load, options)
  /** The search text. The backend doesn't get it: its pages would no longer follow one another. */
  const py = ref('')
  const shown = computed(() => narrow(toRaw(list.data) as Item[], py.value))

  return reactive({ list, py, shown })
}
