import { reactive, type Ref } from 'vue'

const sizes = [100, 200, 300]

/**
 * The numbered pages of a debt list, shown one at a time so that the rows of a page can be marked together. Another
 * page takes the mark for all rows away and loads the list again.
 */
export function useDebtPages(reloadDebtListPage: () => unknown, isAllCheck: Ref<boolean>) {
  const pages = reactive({
    debtPage: 1,
    debtPageSize: sizes[0]!,
    debtTotalPage: 1,
    debtTotalNum: 0,
    debtPageSizeOptions: sizes,

    debtListQueryParams: (extra: Record<string, unknown> = {}) => ({
      page: pages.debtPage,
      pageSize: pages.debtPageSize,
      ...extra,
    }),

    applyDebtListPageMeta(data: { totalPage?: number | string; totalNum?: number | string } = {}) {
      pages.debtTotalPage = Math.max(1, Math.trunc(Number(data.totalPage)) || 1)
      pages.debtTotalNum = Math.trunc(Number(data.totalNum)) || 0
      if (pages.debtPage <= pages.debtTotalPage) return
      // The rows of the last page have been settled: it would stand there empty, as if nothing were owed.
      pages.debtPage = pages.debtTotalPage
      void reloadDebtListPage()
    },

    resetDebtListPage() {
      pages.debtPage = 1
      isAllCheck.value = false
    },

    handleDebtPageChange(chosen: number | string) {
      const page = Math.trunc(Number(chosen))
      if (!(page >= 1 && page <= pages.debtTotalPage) || page === pages.debtPage) return
      pages.debtPage = page
      isAllCheck.value = false
      void reloadDebtListPage()
    },

    handleDebtPageSizeChange(chosen: number | string) {
      const size = Math.trunc(Number(chosen))
      if (!sizes.includes(size) || size === pages.debtPageSize) return
      pages.debtPageSize = size
      pages.resetDebtListPage()
      void reloadDebtListPage()
    },
  })
  return pages
}
