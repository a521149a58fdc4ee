/*
 * Checks that a choice of page or size reloads the list once and clears the mark for all rows only
 * when it changes something, and that a page past the end falls back to the last one. Each case
 * starts on page 3 of 3 with the mark set.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { ref } from 'vue'
import { useDebtPages } from './useDebtPages'

const reload = vi.fn()
const isAllCheck = ref(false)
let pages: ReturnType<typeof useDebtPages>

beforeEach(() => {
  reload.mockClear()
  isAllCheck.value = true
  pages = useDebtPages(reload, isAllCheck)
  pages.applyDebtListPageMeta({ totalPage: '3', totalNum: '250' })
  // Set directly, as the handler would count a reload and clear the mark before the case runs.
  pages.debtPage = 3
})

it.each([
  ['another page', () => pages.handleDebtPageChange('2'), { page: 2, pageSize: 100 }, 1],
  ['the same page', () => pages.handleDebtPageChange(3), { page: 3, pageSize: 100 }, 0],
  ['a page beyond the last', () => pages.handleDebtPageChange(4), { page: 3, pageSize: 100 }, 0],
  ['no page', () => pages.handleDebtPageChange('x'), { page: 3, pageSize: 100 }, 0],
  ['another size', () => pages.handleDebtPageSizeChange('200'), { page: 1, pageSize: 200 }, 1],
  ['a size not offered', () => pages.handleDebtPageSizeChange(150), { page: 3, pageSize: 100 }, 0],
])('%s', (_name, choose, query, loads) => {
  choose()
  expect(pages.debtListQueryParams()).toEqual(query)
  expect(reload).toHaveBeenCalledTimes(loads)
  expect(isAllCheck.value).toBe(!loads)
})

it('asks for the last page that is left when the shown one has gone', () => {
  pages.applyDebtListPageMeta({ totalPage: 0 })
  expect(pages).toMatchObject({ debtPage: 1, debtTotalPage: 1, debtTotalNum: 0 })
  expect(reload).toHaveBeenCalledTimes(1)
  // Page 1 is now within the total, which 0 was raised to, so an empty list doesn't reload again
  // and again.
  pages.applyDebtListPageMeta({ totalPage: 0 })
  expect(reload).toHaveBeenCalledTimes(1)
})
