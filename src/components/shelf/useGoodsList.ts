import { computed, reactive, ref, toRaw, watch } from 'vue'
import { goodsApi } from '@/api/goods'
import { keepFresh } from '@/app/keepFresh'
import { usePagedList } from '@/app/usePagedList'
import { useRecord } from '@/app/useRecord'
import type { Category, Goods } from '@/records/goods'
import type { Item, Section } from '@/selection'
import { loadingOf } from '@/selection/usePagedItems'

export const noFilters = { hasStock: -1, flowerNum: 0 }

/** The categories as they last came, by the line that was asked for: the first one's goods needn't wait for them. */
const known = new Map<number | undefined, Category[]>()

/**
 * The storefront's goods as `ClassColumns` shows them: one category at a time, or what a search finds in all of them.
 * `flower` keeps to one line, 1 flowers or 0 plants; `status` 1 leaves out what the online shop hides.
 */
export function useGoodsList(only: { flower?: number; status?: number } = {}) {
  const currentTab = ref(0)
  const { record, failed, loading, load } = useRecord(
    () => goodsApi.categoryListInfo({ flower: only.flower }),
    (answer: Category[] | null) => {
      const rows = answer ?? []
      known.set(only.flower, rows)
      // Whoever has chosen a category, also while they were on their way, stays there.
      const current = categories.value[currentTab.value]?.id
      currentTab.value = Math.max(
        0,
        rows.findIndex(({ id }) => id === current),
      )
      return rows
    },
  )
  record.value = known.get(only.flower)
  const categories = computed(() => record.value ?? [])
  const searchText = ref('')
  /** 0 by name, 1 by number. */
  const searchType = ref(0)
  const priceType = ref(-1)
  const filters = ref(noFilters)
  const round = ref(0)

  // A search over all goods ends at the first category. Among the plants it ends where it began.
  watch(searchText, (text) => {
    if (text.trim() && only.flower === undefined) currentTab.value = 0
  })

  const category = computed(() => (searchText.value.trim() ? undefined : categories.value[currentTab.value]))
  const query = computed(() => ({
    searchText: searchText.value.trim(),
    searchType: searchType.value,
    catId: category.value?.id ?? 0,
    priceType: priceType.value,
    ...filters.value,
    requestType: 'goodsList',
    ...only,
  }))
  const asked = computed(() => JSON.stringify(query.value))

  const list = usePagedList<Goods>((page) => goodsApi.getCategoryToGoods({ ...query.value, page }), {
    followPage: false,
  })

  watch(asked, () => {
    round.value++
    void list.restart()
  })

  /** Categories and goods again; whoever has scrolled down stays there. */
  async function refresh() {
    // The first category, or another one, has its goods asked for by itself; a shop without categories has none to show.
    const listed = (category.value || query.value.searchText) && list.refresh()
    await load()
    return listed
  }
  keepFresh(refresh, [goodsApi.categoryListInfo, goodsApi.getCategoryToGoods])

  return reactive({
    category,
    searchText,
    searchType,
    priceType,
    filters,
    rows: computed(() => toRaw(list.data) as Goods[]),

    classes: categories,
    classIndex: computed(() => (searchText.value.trim() ? -1 : currentTab.value)),
    sections: computed<Section[]>(() => {
      const child = toRaw(list.data) as unknown as Item[]
      return child.length
        ? [{ classId: 0, className: category.value?.categoryName ?? (only.flower === 0 ? '绿植' : '花束'), child }]
        : []
    }),
    round,
    ...loadingOf(categories, { loading, failed }, list),
    reload: refresh,
    retry: list.refresh,
    more: list.more,
    pick(index: number) {
      searchText.value = ''
      currentTab.value = index
    },
  })
}

export type GoodsList = ReturnType<typeof useGoodsList>
