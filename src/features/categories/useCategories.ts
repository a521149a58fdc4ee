import { goodsApi } from '@/api/goods'
import { keepFresh } from '@/app/keepFresh'
import { pageTo } from '@/app/pageTo'
import { usePagedList } from '@/app/usePagedList'
import { useSubmit } from '@/app/useSubmit'
import { confirmed, toast } from '@/platform/dialogs'
import type { CategoryRow } from '@/records/goods'

/** All categories of the storefront, with what their lists offer. */
export function useCategories() {
  const list = usePagedList<CategoryRow>(() => goodsApi.categoryListInfo())
  keepFresh(list.refresh, [goodsApi.categoryListInfo])

  const remove = useSubmit(async (categoryId: number) => {
    if (!(await confirmed('确认删除？'))) return
    await goodsApi.categoryDelB({ categoryId }, { loading: true })
    toast('已删除')
  })

  const chooseArticle = ({ id: cId, picTextId }: CategoryRow) =>
    pageTo({ url: '/admin/picText/picTextList', query: { cId, picTextId } })

  return { list, remove, chooseArticle }
}
