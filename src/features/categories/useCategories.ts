/*
 * Lists the categories in pages, removes one after a question, and leads from a row to its article
 * list. A failed removal whose data names a `flower` is followed by an offer to add another
 * category for it, as long as the page is on top. The failure then travels on to `useSubmit`,
 * whatever was answered.
 */
import type { CallFailure, Reply } from '@/api/endpoint'
import { goodsApi } from '@/api/goods'
import { keepFresh } from '@/app/keepFresh'
import { pageTo } from '@/app/pageTo'
import { usePage } from '@/app/usePage'
import { usePagedList } from '@/app/usePagedList'
import { useSubmit } from '@/app/useSubmit'
import { confirmed, toast } from '@/platform/dialogs'
import type { CategoryRow } from '@/records/goods'

/** All categories of the storefront, with what their lists offer. */
export function useCategories() {
  const page = usePage()
  const list = usePagedList<CategoryRow>(() => goodsApi.categoryListInfo())
  keepFresh(list.refresh, [goodsApi.categoryListInfo])

  /** Goods need a category of their line, and "新增分类" makes none for plants. */
  const needsAnother = ({ data }: Partial<Reply> = {}) => data?.flower !== undefined && page.isOnTop()
  async function offerAnother(reason: CallFailure): Promise<never> {
    const { msg: content, data } = reason
    if (needsAnother(reason) && (await page.ask({ content, okText: '去新增' }))) {
      void page.open({ url: '/admin/goods/category-edit', query: { flower: data.flower } })
    }
    // Thrown after the question too, so that `remove` never gets to "已删除" when the call has
    // failed.
    throw reason
  }

  const remove = useSubmit(async (categoryId: number) => {
    if (!(await confirmed('确认删除？'))) return
    // The test of `offerAnother` turned round: a reply that leads to the question isn't flagged as
    // news.
    const isNews = (reply?: Reply) => !needsAnother(reply)
    await goodsApi.categoryDelB({ categoryId }, { loading: true, isNews }).catch(offerAnother)
    toast('已删除')
  })

  const chooseArticle = ({ id: cId, picTextId }: CategoryRow) =>
    pageTo({ url: '/admin/picText/picTextList', query: { cId, picTextId } })

  return { list, remove, chooseArticle }
}
