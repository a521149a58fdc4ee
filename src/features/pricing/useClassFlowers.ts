import { productApi } from '@/api/product'
import { usePage } from '@/app/usePage'
import { useRecord } from '@/app/useRecord'

/** All flowers of the class that the page was opened with. */
export function useClassFlowers() {
  const page = usePage<{ classId?: string }>()
  const { classId } = page.option
  const ask = (number = 1) => productApi.productList({ classId, page: number, showPage: 1, pageSize: 2000 })
  const flowers = useRecord(ask, ({ list }) => list)
  return { page, ask, ...flowers }
}
