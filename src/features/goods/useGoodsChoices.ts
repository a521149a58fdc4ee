import { reactive } from 'vue'
import { categoryApi } from '@/api/category'
import { goodsApi } from '@/api/goods'
import { keepFresh } from '@/app/keepFresh'
import { useRecord } from '@/app/useRecord'

/** What goods may be filed under. A page asks for it along with its goods. */
export function useGoodsChoices() {
  const { record: categories, failed, load: loadCategories } = useRecord(categoryApi.getClass, (list) => list ?? [])
  const { record: useCases, load: loadUseCases } = useRecord(goodsApi.useCaseList, (list) => list ?? [])
  const load = () => Promise.all([loadCategories(), loadUseCases()])
  keepFresh(load, [categoryApi.getClass, goodsApi.useCaseList])
  return reactive({ categories, useCases, failed, load })
}

export type GoodsChoices = ReturnType<typeof useGoodsChoices>
